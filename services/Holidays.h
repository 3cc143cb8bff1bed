#pragma once

#include "services/AwardIds.h"

#include <string_view>

namespace services
{

struct HolidayOfStandIn
{
    std::string_view Name;
    std::string_view Medal;
};

/// The holidays that the stand-in offers, a week each. A new one stands last, and needs
/// - the packages `NAME_banner`, `NAME_resources` and `NAME_levels` in `assets/packages`,
/// - its medal as an SVG in `assets/services/awards`, with a name in `titles.json` there.
///
/// The build says what is missing.
inline constexpr HolidayOfStandIn Holidays[] = {
    {"kite_day", "kite_medal"},
    {"lantern_night", "lantern_medal"},
};
inline constexpr std::uint32_t HolidayCount = std::size(Holidays);
static_assert(HolidayCount <= AwardPlaces / 2, "`tell` needs places for awards, too");

} // namespace services
