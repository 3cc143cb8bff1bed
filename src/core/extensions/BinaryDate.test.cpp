/*
 * Checks the stored numbers and the way back for each kind, under a virtual clock two hours ahead
 * of UTC.
 */
#include "core/extensions/BinaryDate.h"

#include "engine/Host.h"

#include <doctest/doctest.h>

namespace core
{

TEST_CASE("BinaryDate: keeps the kind, and the moment of local time")
{
    using engine::DateTime, engine::DateTimeKind;
    const std::int64_t ticks = engine::VirtualClock::DefaultStart.Ticks();
    // The kind adds bit 62 for UTC and bit 63 for local time. The local number is also 7200
    // seconds of ticks smaller, because the moment in UTC is stored.
    const std::pair<DateTimeKind, std::int64_t> cases[] = {
        {DateTimeKind::Unspecified, ticks},
        {DateTimeKind::Utc, ticks + 0x4000'0000'0000'0000},
        {DateTimeKind::Local,
            std::int64_t(0x8000'0000'0000'0000) + ticks - 2 * 3600 * DateTime::TicksPerSecond},
    };
    engine::VirtualClock clock(engine::VirtualClock::DefaultStart, 2 * 3600);
    engine::Host host(clock);
    for (const auto& [kind, number] : cases)
    {
        CAPTURE(int(kind));
        CHECK(ToBinaryDate(DateTime(ticks, kind)) == number);
        const auto date = FromBinaryDate(number);
        REQUIRE(date);
        // Equality leaves the kind out, hence the separate check below.
        CHECK(*date == DateTime(ticks));
        CHECK(date->Kind() == kind);
    }
    CHECK_FALSE(FromBinaryDate(DateTime::MaxTicks + 1));
}

} // namespace core
