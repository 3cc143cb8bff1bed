#pragma once

#include "services/AwardIds.h"

#include <string_view>

namespace services
{

struct HolidayOfStandIn
{
    std::string_view Name;
    std::string_view Medal;
    /// Counted as by `WeekOf`: 2928 began on 16 February 2026. It takes its turn from then on.
    std::uint32_t FirstWeek;
};

/// The holidays that the stand-in offers, a week each. A new one stands last, and needs
/// - the packages `NAME_banner`, `NAME_resources` and `NAME_levels` in `assets/packages`,
/// - its medal as an SVG in `assets/services/awards`, with a name in `titles.json` there.
///
/// The build says what is missing.
inline constexpr HolidayOfStandIn Holidays[] = {
    {"kite_day", "kite_medal", 2928},
    {"lantern_night", "lantern_medal", 2929},
};
inline constexpr std::uint32_t HolidayCount = std::size(Holidays);
static_assert(HolidayCount <= AwardPlaces / 2, "`tell` needs places for awards, too");

} // namespace services
