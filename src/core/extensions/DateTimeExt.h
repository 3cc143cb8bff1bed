#pragma once

#include "engine/DateTime.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace core
{

/// The digits yyyyMMddHHmmss as a number.
std::int64_t ToSecondsPrecision(engine::DateTime dateTime);
/// The default, and a line in the log, where the digits name no date and time.
engine::DateTime FromSecondsPrecision(std::int64_t id, engine::DateTime defaultTime);

/// The same day and time of another month; a day that it doesn't have becomes its last one. Ends at the first
/// or last month there is.
engine::DateTime AddMonths(engine::DateTime dateTime, int months);

// Whole seconds since 1970, on the same clock as the date and time: there is no change of the time zone.

std::int64_t ToUnixTimestamp64(engine::DateTime dateTime);
/// Throws beyond the year 9999.
engine::DateTime FromUnixTimestamp64(std::int64_t seconds);
inline std::uint32_t ToUnixTimestamp(engine::DateTime dateTime)
{
    return std::uint32_t(ToUnixTimestamp64(dateTime));
}
inline engine::DateTime FromUnixTimestamp(std::uint32_t seconds)
{
    return FromUnixTimestamp64(seconds);
}

// Texts that count 100-nanosecond steps since the year 1601 in UTC. Earlier moments throw.

/// Without a kind it counts as UTC.
std::string ToFileTimeUtcString(engine::DateTime dateTime);
/// Without a kind it counts as local time.
std::string ToFileTimeString(engine::DateTime dateTime);
/// The default for an empty text and for a count that is out of range; a text that is no number counts as 0.
engine::DateTime GetDateTimeFromFileUtc(std::string_view text, engine::DateTime defaultValue = {});
/// The same in local time.
engine::DateTime FromFileTimeString(std::string_view text, engine::DateTime defaultValue);

} // namespace core
