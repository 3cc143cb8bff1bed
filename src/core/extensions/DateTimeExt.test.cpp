/*
 * Checks DateTime's conversions to digits, Unix seconds and file-time texts, and month arithmetic,
 * at the edges of their ranges. Depending on the function, bad input gives a fallback or throws
 * std::out_of_range. Where the time zone matters, a virtual clock fixes it.
 */
#include "core/extensions/DateTimeExt.h"

#include "engine/TestHost.h"

namespace core
{

using engine::DateTime, engine::DateTimeKind;

TEST_CASE("DateTimeExt: dates as digits")
{
    engine::TestHost test;
    CHECK(ToSecondsPrecision(*DateTime::From({2024, 1, 5, 7, 8, 9})) == 20240105070809);
    CHECK(FromSecondsPrecision(20240229235959, {}) == *DateTime::From({2024, 2, 29, 23, 59, 59}));
    CHECK(test.TakeTexts().empty());
    // 2023 has no 29 February; like the numbers outside the range of dates, it gives the fallback
    // and logs one text.
    for (const std::int64_t wrong :
        {20230229000000, std::int64_t(0), std::int64_t(-20240105070809), INT64_MAX})
    {
        CHECK(FromSecondsPrecision(wrong, DateTime(7)) == DateTime(7));
        CHECK(test.TakeTexts().size() == 1);
    }
}

TEST_CASE("DateTimeExt: seconds since 1970")
{
    // Half a second before 1970 gives 0 and not -1, as the fraction is dropped towards zero. The
    // last case is 2^32 - 1, the largest 32-bit value.
    const std::pair<DateTime, std::int64_t> cases[] = {
        {*DateTime::From({1970}), 0},
        {*DateTime::From({1970}, DateTimeKind::Local), 0},
        {*DateTime::From({1969, 12, 31, 23, 59, 59}), -1},
        {DateTime(DateTime::UnixEpochTicks - DateTime::TicksPerSecond / 2), 0},
        {*DateTime::From({2106, 2, 7, 6, 28, 15}), 4294967295},
    };
    for (const auto& [dateTime, seconds] : cases)
    {
        CHECK(ToUnixTimestamp64(dateTime) == seconds);
        // In 32 bits, -1 wraps to 4294967295, the same number as in the 2106 case.
        CHECK(ToUnixTimestamp(dateTime) == std::uint32_t(seconds));
    }
    CHECK(FromUnixTimestamp(4294967295) == *DateTime::From({2106, 2, 7, 6, 28, 15}));
    // One second after the year 9999 ends.
    CHECK_THROWS_AS(FromUnixTimestamp64(253402300800), std::out_of_range);
    CHECK_THROWS_AS(FromUnixTimestamp64(INT64_MIN), std::out_of_range);
}

TEST_CASE("DateTimeExt: a day that the month doesn't have becomes its last one")
{
    const DateTime date = *DateTime::From({2024, 3, 31, 23, 59, 1}, DateTimeKind::Local);
    CHECK(AddMonths(date, -1) == *DateTime::From({2024, 2, 29, 23, 59, 1}));
    CHECK(AddMonths(date, 11) == *DateTime::From({2025, 2, 28, 23, 59, 1}));
    CHECK(AddMonths(date, -3) == *DateTime::From({2023, 12, 31, 23, 59, 1}));
    // The comparisons above match a Local date with one made without a kind, so equality can't
    // show that the kind is kept.
    CHECK(AddMonths(date, -3).Kind() == DateTimeKind::Local);
    CHECK(AddMonths(date, INT_MIN) == *DateTime::From({1, 1, 31, 23, 59, 1}));
    CHECK(AddMonths(date, INT_MAX) == *DateTime::From({9999, 12, 31, 23, 59, 1}));
}

TEST_CASE("DateTimeExt: file times")
{
    engine::VirtualClock clock(engine::VirtualClock::DefaultStart, 3600);
    engine::Host host(clock);
    std::string errors;
    host.Logging().SetSink([&](engine::LogType, std::string_view text) { errors += text; });

    const DateTime utc = *DateTime::From({2024, 1, 5, 7}, DateTimeKind::Utc);
    const DateTime local = *DateTime::From({2024, 1, 5, 8}, DateTimeKind::Local);
    const DateTime plain(local.Ticks());
    CHECK(ToFileTimeUtcString(utc) == "133489116000000000");
    CHECK(ToFileTimeUtcString(local) == ToFileTimeUtcString(utc));
    // A date without a kind counts as UTC here: 08:00 gives 3600 s * 10,000,000 ticks =
    // 36000000000 more than 07:00. ToFileTimeString takes it as local time instead.
    CHECK(ToFileTimeUtcString(plain) == "133489152000000000");
    CHECK(ToFileTimeString(plain) == ToFileTimeUtcString(utc));
    CHECK(FromFileTimeString(ToFileTimeString(utc), {}) == local);
    CHECK_THROWS_AS(ToFileTimeUtcString(DateTime(5)), std::out_of_range);

    CHECK(GetDateTimeFromFileUtc("133489116000000000") == utc);
    CHECK(GetDateTimeFromFileUtc("", utc) == utc);
    // Text that is no number counts as file time 0, the start of 1601, without an error; -1 logs
    // one and gives the fallback.
    CHECK(GetDateTimeFromFileUtc("abc", utc) == *DateTime::From({1601}));
    CHECK(errors.empty());
    CHECK(GetDateTimeFromFileUtc("-1", utc) == utc);
    CHECK(errors == "DateTime parsing error! Value: -1 Error: out of range");
}

} // namespace core
