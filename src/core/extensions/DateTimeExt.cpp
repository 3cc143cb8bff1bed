/*
 * Steps dates by months and converts them to and from digit numbers, Unix seconds and file-time
 * texts. Digits and Unix seconds are taken from the date as it reads, while the file-time
 * functions count in UTC and ask the host's clock about local time. Both file-time readers share
 * ReadFileTime, which answers with nothing when it has no date, so that the caller's default
 * applies.
 */
#include "core/extensions/DateTimeExt.h"

#include "engine/Host.h"
#include "persistence/ParseValue.h"

#include <fmt/format.h>

#include <stdexcept>

namespace core
{

namespace
{

using engine::DateTime, engine::DateTimeKind;

// The start of 1601 in ticks: what separates a date's own count from the one in a text.
constexpr std::int64_t FileTimeEpochTicks = 504'911'232'000'000'000;

std::optional<DateTime> ReadFileTime(std::string_view text)
{
    if (text.empty()) return {};

    const std::int64_t count = persistence::ParseValue<std::int64_t>(text).value_or(0);
    // The limit is reduced instead of adding to the count, so a huge number can't overflow before
    // it is refused.
    if (count >= 0 && count <= DateTime::MaxTicks - FileTimeEpochTicks)
        return DateTime(FileTimeEpochTicks + count, DateTimeKind::Utc);

    engine::LogError(fmt::format("DateTime parsing error! Value: {} Error: out of range", text));
    return {};
}

} // namespace

DateTime AddMonths(DateTime dateTime, int months)
{
    // Months are counted from January of the year 1 as 0, which makes December 9999 number 119987.
    constexpr std::int64_t LastMonth = 9999 * 12 - 1;
    DateTime::Fields date = dateTime.Calendar();
    // Counted in 64 bits, so that no int of months can overflow. March 2024 is 24278; five months
    // less is 24273, which divides into 2022 and 9 and so gives October 2023.
    const std::int64_t month =
        std::clamp<std::int64_t>(std::int64_t(date.Year - 1) * 12 + date.Month - 1 + months, 0, LastMonth);
    date.Year = int(month / 12) + 1;
    date.Month = int(month % 12) + 1;

    std::optional<DateTime> day;
    // Steps back from a day that the month lacks: January 31 plus one month tries 31, 30 and 29 of
    // February before 28 in a common year. It ends because every month has 28 days.
    while (!(day = DateTime::From({date.Year, date.Month, date.Day}, dateTime.Kind())))
        --date.Day;
    // The day found is at midnight, so the time of day is added from the original.
    return DateTime(day->Ticks() + dateTime.Ticks() % DateTime::TicksPerDay, dateTime.Kind());
}

std::int64_t ToSecondsPrecision(DateTime dateTime)
{
    const DateTime::Fields f = dateTime.Calendar();
    std::int64_t id = f.Year;
    // Each part takes two digits: March 5, 2024, 07:08:09 becomes 20240305070809.
    for (const int part : {f.Month, f.Day, f.Hour, f.Minute, f.Second})
        id = id * 100 + part;
    return id;
}

DateTime FromSecondsPrecision(std::int64_t id, DateTime defaultTime)
{
    std::int64_t rest = id;
    // Cuts off the last two digits, so the parts come out backwards, seconds first, and the year
    // is what remains.
    const auto takePart = [&] { return int(std::exchange(rest, rest / 100) % 100); };
    DateTime::Fields fields;
    for (int* part : {&fields.Second, &fields.Minute, &fields.Hour, &fields.Day, &fields.Month})
        *part = takePart();
    fields.Year = int(rest);
    if (const auto dateTime = DateTime::From(fields)) return *dateTime;

    engine::LogInfo(fmt::format("[GE] Can't create DateTime from {}: there is no such date and time", id));
    return defaultTime;
}

std::int64_t ToUnixTimestamp64(DateTime dateTime)
{
    return (dateTime.Ticks() - DateTime::UnixEpochTicks) / DateTime::TicksPerSecond;
}

DateTime FromUnixTimestamp64(std::int64_t seconds)
{
    // The range is checked before the multiplication below, which could overflow for large counts.
    constexpr std::int64_t first = -DateTime::UnixEpochTicks / DateTime::TicksPerSecond;
    constexpr std::int64_t last = (DateTime::MaxTicks - DateTime::UnixEpochTicks) / DateTime::TicksPerSecond;
    if (seconds < first || seconds > last) throw std::out_of_range("seconds");
    return DateTime(seconds * DateTime::TicksPerSecond + DateTime::UnixEpochTicks);
}

std::string ToFileTimeUtcString(DateTime dateTime)
{
    // Only local dates are converted; the ticks of the other kinds are taken as UTC already.
    if (dateTime.Kind() == DateTimeKind::Local)
        dateTime = engine::Host::Current().WorldClock().ToUtc(dateTime);
    if (dateTime.Ticks() < FileTimeEpochTicks) throw std::out_of_range("dateTime");
    return std::to_string(dateTime.Ticks() - FileTimeEpochTicks);
}

std::string ToFileTimeString(DateTime dateTime)
{
    const bool isUtc = dateTime.Kind() == DateTimeKind::Utc;
    // Marks a date without a kind as local, so that the call converts it like one.
    return ToFileTimeUtcString(DateTime(dateTime.Ticks(), isUtc ? DateTimeKind::Utc : DateTimeKind::Local));
}

DateTime GetDateTimeFromFileUtc(std::string_view text, DateTime defaultValue)
{
    return ReadFileTime(text).value_or(defaultValue);
}

DateTime FromFileTimeString(std::string_view text, DateTime defaultValue)
{
    const auto utc = ReadFileTime(text);
    // Only a date that was read is converted; the default is returned as given.
    return utc ? engine::Host::Current().WorldClock().ToLocal(*utc) : defaultValue;
}

} // namespace core
