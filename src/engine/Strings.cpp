/*
 * Small text helpers that change and compare ASCII letters alone. The views from Trim and
 * SplitList point into the caller's text, which must outlive them.
 */
#include "engine/Strings.h"

#include <algorithm>
#include <cstdint>

namespace engine
{

namespace
{

char LowerCaseOf(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
}

} // namespace

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\n\v\f\r";
    const std::size_t start = std::min(text.find_first_not_of(Blanks), text.size());
    // For blanks alone, start is the size and npos + 1 wraps to 0. The count then wraps too, but
    // substr cuts it to the empty rest.
    return text.substr(start, text.find_last_not_of(Blanks) + 1 - start);
}

std::vector<std::string_view> SplitList(std::string_view text)
{
    std::vector<std::string_view> parts;
    if (Trim(text).empty()) return parts;

    // With <= a comma at the end still gives its empty part: "a," becomes "a" and "".
    for (std::size_t begin = 0; begin <= text.size();)
    {
        const std::size_t end = std::min(text.find(',', begin), text.size());
        parts.push_back(Trim(text.substr(begin, end - begin)));
        begin = end + 1;
    }
    return parts;
}

std::string ToLowerCase(std::string_view text)
{
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), LowerCaseOf);
    return lower;
}

bool EqualsIgnoringCase(std::string_view first, std::string_view second)
{
    return std::ranges::equal(first, second, {}, LowerCaseOf, LowerCaseOf);
}

std::optional<Colour> TryParseColour(std::string_view text)
{
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    const auto rgb = TryParseNumber<std::uint32_t>(text.substr(1, 6), 16);
    // Without its last two digits a colour is opaque; "80" gives 128 / 255, about 0.502.
    const auto alpha = text.size() == 9 ? TryParseNumber<std::uint32_t>(text.substr(7), 16) : 255;
    if (!rgb || !alpha) return {};
    return Colour::FromHex(*rgb, float(*alpha) / 255);
}

} // namespace engine
