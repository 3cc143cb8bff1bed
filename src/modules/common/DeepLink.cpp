#include "modules/common/DeepLink.h"

#include <fmt/format.h>

#include <algorithm>

namespace modules::common
{

namespace
{

constexpr std::string_view Separator = "://";

bool IsWordLetter(char letter)
{
    return (letter >= 'a' && letter <= 'z') || (letter >= '0' && letter <= '9') || letter == '_';
}

/// "://" behind a word that isn't made of the letters of "http" and "https" alone. It may stand anywhere.
bool IsDeepLink(std::string_view link)
{
    for (auto at = link.find(Separator); at != link.npos; at = link.find(Separator, at + 1))
    {
        const auto rest = link.substr(at + Separator.size());
        if (rest.empty() || rest.front() == '\n') continue;

        const std::string_view before = link.substr(0, at);
        const auto word = std::find_if_not(before.rbegin(), before.rend(), IsWordLetter).base();
        if (std::string_view(word, before.end()).find_first_not_of("htps") != before.npos) return true;
    }
    return false;
}

std::map<std::string, std::string, std::less<>> ReadParameters(std::string_view text)
{
    std::map<std::string, std::string, std::less<>> parameters;
    while (!text.empty())
    {
        const std::string_view entry = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(entry.size() + 1, text.size()));
        const std::string_view name = entry.substr(0, entry.find('='));
        if (name.empty()) continue;
        parameters.emplace(name, entry.substr(std::min(name.size() + 1, entry.size())));
    }
    return parameters;
}

} // namespace

std::optional<DeepLink> DeepLink::Parse(std::string_view text)
{
    const std::string link = engine::ToLowerCase(text);
    if (!IsDeepLink(link)) return {};

    DeepLink parsed{std::string(text)};
    parsed.Scheme = link.substr(0, link.find(':'));
    const std::string rest = link.substr(parsed.Scheme.size() + Separator.size());
    parsed.Target = rest.substr(0, rest.find('?'));
    if (parsed.Target.size() < rest.size())
        parsed.Parameters = ReadParameters(std::string_view(rest).substr(parsed.Target.size() + 1));
    return parsed;
}

std::optional<std::string> DeepLink::Parameter(std::string_view name) const
{
    const auto found = Parameters.find(name);
    return found == Parameters.end() ? std::nullopt : std::optional(found->second);
}

std::string DeepLink::ToString() const
{
    std::string text = Scheme + "://" + Target;
    char before = '?';
    for (const auto& [name, value] : Parameters)
        text += fmt::format("{}{}={}", std::exchange(before, '&'), name, value);
    return text;
}

} // namespace modules::common
