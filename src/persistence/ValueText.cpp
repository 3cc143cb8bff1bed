#include "persistence/ValueText.h"

#include <algorithm>
#include <cctype>

namespace persistence::detail
{

std::string_view TrimValue(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\n\v\f\r";
    const std::size_t start = std::min(text.find_first_not_of(Blanks), text.size());
    return text.substr(start, text.find_last_not_of(Blanks) + 1 - start);
}

std::optional<bool> ParseFlag(std::string_view text)
{
    const auto is = [&](std::string_view word)
    { return std::ranges::equal(text, word, {}, [](unsigned char letter) { return std::tolower(letter); }); };
    if (is("true")) return true;
    if (is("false")) return false;
    return {};
}

} // namespace persistence::detail
