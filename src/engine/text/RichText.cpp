#include "engine/text/RichText.h"

#include "engine/text/Utf8.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <utility>

namespace engine
{

namespace
{

std::string_view NameOfTag(std::string_view tag)
{
    // "<#FF0000>" is short for "<color=#FF0000>".
    return tag.starts_with('#') ? "color" : tag.substr(0, tag.find('='));
}

/// What stands between the brackets at `place`; empty when that is just text.
std::string_view TagAt(std::string_view text, std::size_t place)
{
    const std::size_t end = text.find_first_of("<>\n", place + 1);
    if (end == text.npos || text[end] != '>') return {};

    const std::string_view tag = text.substr(place + 1, end - place - 1);
    const std::string_view name = NameOfTag(tag.starts_with('/') ? tag.substr(1) : tag);
    const bool isName =
        !name.empty() && std::ranges::all_of(name,
                             [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; });
    return isName ? tag : std::string_view();
}

bool IsAlwaysTag(std::string_view name)
{
    return name == "color" || name == "alpha" || name == "size";
}

class TagReader
{
public:
    TagReader(std::string_view text, RichText& into) : m_into(into)
    {
        for (std::size_t i = text.find("</"); i != text.npos; i = text.find("</", i + 1))
            if (const std::string_view tag = TagAt(text, i); !tag.empty()) m_lastClosed[tag.substr(1)] = i;
    }

    /// True when the tag was taken, and so is no text.
    bool Take(std::string_view tag, std::size_t place)
    {
        if (tag.starts_with('/')) return Close(tag.substr(1));

        const std::string_view name = NameOfTag(tag);
        const auto closed = m_lastClosed.find(name);
        const bool isClosed = closed != m_lastClosed.end() && closed->second > place;
        if (m_open.size() == MaximumDepth || (!IsAlwaysTag(name) && !isClosed)) return false;

        // An alpha is not closed: it holds up to the next.
        if (name == "alpha" && !m_open.empty() && NameOfTag(m_open.back()) == name) m_open.pop_back();
        m_open.emplace_back(tag);
        m_isChanged = true;
        return true;
    }

    std::uint32_t OpenSet()
    {
        if (std::exchange(m_isChanged, false))
        {
            const auto known = std::ranges::find(m_into.TagSets, m_open);
            m_set = std::uint32_t(known - m_into.TagSets.begin());
            if (known == m_into.TagSets.end()) m_into.TagSets.push_back(m_open);
        }
        return m_set;
    }

private:
    static constexpr std::size_t MaximumDepth = 16;

    bool Close(std::string_view name)
    {
        const auto opened = std::find_if(
            m_open.rbegin(), m_open.rend(), [&](const std::string& tag) { return NameOfTag(tag) == name; });
        if (opened == m_open.rend()) return IsAlwaysTag(name);

        m_open.erase(opened.base() - 1);
        m_isChanged = true;
        return true;
    }

    std::map<std::string_view, std::size_t> m_lastClosed; ///< by the tags' names
    RichText& m_into;
    RichText::Tags m_open;
    std::uint32_t m_set = 0;
    bool m_isChanged = false;
};

} // namespace

RichText::RichText(std::string_view text)
{
    TagReader reader(text, *this);
    std::size_t begin = 0;
    const auto addLetters = [&](std::size_t end)
    {
        Letters += FromUtf8(text.substr(begin, end - begin));
        if (Letters.size() > TagsOf.size()) TagsOf.resize(Letters.size(), reader.OpenSet());
    };
    for (std::size_t i = text.find('<'); i != text.npos; i = text.find('<', i + 1))
    {
        const std::string_view tag = TagAt(text, i);
        if (tag.empty()) continue;

        addLetters(i);
        begin = i;
        if (reader.Take(tag, i)) begin = i + tag.size() + 2;
    }
    addLetters(text.size());
}

RichText RichText::Plain(std::string_view text)
{
    RichText plain;
    plain.Letters = FromUtf8(text);
    plain.TagsOf.resize(plain.Letters.size());
    return plain;
}

std::vector<RichText::Line> RichText::Lines() const
{
    std::vector<Line> lines;
    for (std::size_t first = 0; first <= Letters.size(); first = lines.back().End + 1)
        lines.push_back({first, std::min(Letters.find(U'\n', first), Letters.size())});
    return lines;
}

std::string RichText::Part(std::size_t first, std::size_t count) const
{
    std::string part;
    const Tags* open = &TagSets.front();
    const auto change = [&](const Tags& next)
    {
        const auto [from, to] = std::ranges::mismatch(*open, next);
        for (auto tag = open->end(); tag != from;)
            part.append("</").append(NameOfTag(*--tag)).append(">");
        for (auto tag = to; tag != next.end(); ++tag)
            part.append("<").append(*tag).append(">");
        open = &next;
    };
    const std::size_t end = std::min(Letters.size(), first + count);
    for (std::size_t i = first; i < end; ++i)
    {
        if (i == first || TagsOf[i] != TagsOf[i - 1]) change(TagSets[TagsOf[i]]);
        AppendUtf8(part, Letters[i]);
    }
    change(TagSets.front());
    return part;
}

} // namespace engine
