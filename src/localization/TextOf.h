#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <vector>

namespace localization
{

/// Puts the arguments where `{0}`, `{1}` and so on stand. What has no argument stays, since texts come from
/// files.
std::string FillText(std::string_view text, const std::vector<std::string>& arguments);

/// The text of a key in the game's language.
std::string TextOf(std::string_view key);
/// The same, with places filled in.
template <class... Args>
    requires(sizeof...(Args) > 0)
std::string TextOf(std::string_view key, const Args&... arguments)
{
    return FillText(TextOf(key), {fmt::format("{}", arguments)...});
}

} // namespace localization
