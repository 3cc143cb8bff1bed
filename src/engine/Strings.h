#pragma once

#include "engine/Math.h"

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine
{

/// Without blanks and line breaks at either end.
std::string_view Trim(std::string_view text);

/// Parts between commas, trimmed.
std::vector<std::string_view> SplitList(std::string_view text);

/// English letters alone, whatever the device's language.
std::string ToLowerCase(std::string_view text);
/// Like `ToLowerCase` of both.
bool EqualsIgnoringCase(std::string_view first, std::string_view second);

/// The whole text as a number, whatever the device's language. A base is for whole numbers only.
template <class Number>
    requires std::is_arithmetic_v<Number>
std::optional<Number> TryParseNumber(std::string_view text, std::same_as<int> auto... base)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

/// "#RRGGBB" or "#RRGGBBAA".
std::optional<Colour> TryParseColour(std::string_view text);

} // namespace engine
