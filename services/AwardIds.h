#pragma once

#include "engine/DateTime.h"

#include <cstdint>

namespace services
{

/// Who gives awards: cups for the months of the daily challenge, medals for all else.
enum class AwardGiver
{
    Events = 1,
    LiveOps = 2,
    DailyChallenge = 3,
    Tournaments = 4,
};

/// How many awards an occasion has room for.
inline constexpr std::uint32_t AwardPlaces = 16;

/// An award is won once: what comes again needs new ones each time. So a giver numbers its occasions, by the
/// week, the month or whatever never comes again, up to 16 million. Throws beyond that.
std::uint32_t AwardId(AwardGiver giver, std::uint32_t occasion, std::uint32_t place = 0);

// What an id is made of.

AwardGiver GiverOf(std::uint32_t id);
std::uint32_t OccasionOf(std::uint32_t id);
std::uint32_t PlaceOf(std::uint32_t id);

// Occasions by the calendar, in UTC.

/// The first one began on Monday, 5 January 1970.
std::uint32_t WeekOf(engine::DateTime time);
engine::DateTime StartOfWeek(std::uint32_t week);
/// Since the year 0.
std::uint32_t MonthOf(engine::DateTime time);

} // namespace services
