#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace persistence
{

namespace detail
{

std::string_view TrimValue(std::string_view text);
std::optional<bool> ParseFlag(std::string_view text);

} // namespace detail

/// Numbers and flags as text: with blanks around them, a leading "+" and "true" in any letters. The same on
/// every device, whatever its language.
template <class T>
    requires std::is_arithmetic_v<T>
std::optional<T> ParseValue(std::string_view text)
{
    text = detail::TrimValue(text);
    if constexpr (std::is_same_v<T, bool>)
        return detail::ParseFlag(text);
    else
    {
        if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
        T value;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (error != std::errc() || end != text.data() + text.size()) return {};
        return value;
    }
}

} // namespace persistence
