#pragma once

#include "engine/Strings.h"

namespace persistence
{

/// Numbers and flags as text: with blanks around them, a leading "+" and "true" in any letters. The same on
/// every device, whatever its language.
template <class T>
    requires std::is_arithmetic_v<T>
std::optional<T> ParseValue(std::string_view text)
{
    text = engine::Trim(text);
    if constexpr (std::is_same_v<T, bool>)
    {
        const bool isTrue = engine::EqualsIgnoringCase(text, "true");
        return isTrue || engine::EqualsIgnoringCase(text, "false") ? std::optional(isTrue) : std::nullopt;
    }
    else
    {
        if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
        return engine::TryParseNumber<T>(text);
    }
}

} // namespace persistence
