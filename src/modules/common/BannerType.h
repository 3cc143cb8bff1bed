#pragma once

#include <string_view>

namespace modules::common
{

/// The kind of banner that this game's menu shows. The services offer what fits it.
inline constexpr std::string_view BannerType = "standard";

} // namespace modules::common
