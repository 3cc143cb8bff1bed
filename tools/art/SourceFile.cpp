/*
 * Keeps a file's path and text together, so that a fault can be thrown as "path:line: fault".
 */
#include "SourceFile.h"

#include "engine/Assets.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace art
{

// The text is read through m_path, which therefore has to be declared before m_text.
SourceFile::SourceFile(std::filesystem::path path) : m_path(std::move(path)), m_text(engine::ReadFile(m_path))
{
}

nlohmann::ordered_json SourceFile::ReadJson() const
{
    try
    {
        return nlohmann::ordered_json::parse(m_text);
    }
    catch (const nlohmann::ordered_json::parse_error& error)
    {
        Fail(error.byte, error.what());
    }
}

void SourceFile::Fail(std::size_t place, std::string_view fault) const
{
    // Cut to the text's length, so a word that FailAt doesn't find (npos) gives the last line.
    const auto end = m_text.begin() + std::ptrdiff_t(std::min(place, m_text.size()));
    const auto line = std::count(m_text.begin(), end, '\n') + 1;
    throw std::runtime_error(fmt::format("{}:{}: {}", m_path.string(), line, fault));
}

void SourceFile::FailAt(std::string_view word, std::string_view fault) const
{
    Fail(m_text.find(fmt::format("\"{}\"", word)), fault);
}

} // namespace art
