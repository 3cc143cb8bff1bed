#include "core/extensions/DateTimeExt.h"
#include "engine/Clock.h"
#include "services/GivenAwards.h"
#include "services/Tournament.h"

#include <doctest/doctest.h>

#include <algorithm>
#include <set>

namespace services
{

TEST_CASE("AwardIds: no two awards ever share an id")
{
    std::set<std::uint32_t> ids{0}; // which stands for none
    int count = 1;
    for (const auto giver :
        {AwardGiver::Events, AwardGiver::LiveOps, AwardGiver::DailyChallenge, AwardGiver::Tournaments})
        for (const std::uint32_t occasion : {0u, 1u, 2973u, 24315u, (1u << 24) - 1})
            for (std::uint32_t place = 0; place < 16; ++place, ++count)
            {
                const std::uint32_t id = AwardId(giver, occasion, place);
                ids.insert(id);
                CHECK(std::tuple(GiverOf(id), OccasionOf(id), PlaceOf(id)) ==
                      std::tuple(giver, occasion, place));
            }
    CHECK(int(ids.size()) == count);
    CHECK_THROWS(AwardId(AwardGiver::Events, 1u << 24));
    CHECK_THROWS(AwardId(AwardGiver::Events, 1, 16));
}

TEST_CASE("AwardIds: a week begins on Monday, in UTC")
{
    const auto at = [](int day, int hour) {
        return *engine::DateTime::From({2026, 3, day, hour}, engine::DateTimeKind::Utc);
    };
    const std::uint32_t week = WeekOf(at(2, 0));
    CHECK(WeekOf(at(1, 23)) == week - 1);
    CHECK(WeekOf(at(8, 23)) == week);
    CHECK(StartOfWeek(week) == at(2, 0));
    CHECK(MonthOf(at(1, 0)) == MonthOf(StartOfWeek(week - 1)) + 1);
}

TEST_CASE("AwardIds: tournaments of half an hour give medals of their own for two days")
{
    std::set<std::string> known, given;
    for (const GivenAward& award : AwardsAround(engine::VirtualClock::DefaultStart))
        known.insert(std::to_string(award.Id));
    constexpr int HalfHour = 1800;
    const UnixTime now = core::ToUnixTimestamp64(engine::VirtualClock::DefaultStart);
    for (int i = 0; i < 96; ++i)
    {
        const std::string medal = Tournament::At(now + i * HalfHour, HalfHour, 1, 0).AwardFor(0, 0);
        CHECK(given.insert(medal).second);
        CHECK(known.contains(medal));
    }
}

TEST_CASE("AwardIds: what was won is known for ever")
{
    const engine::DateTime won = engine::VirtualClock::DefaultStart;
    std::set<std::uint32_t> known;
    for (const GivenAward& award : AwardsAround(won.AddDays(5 * 365)))
        known.insert(award.Id);
    const std::uint32_t week = WeekOf(won);
    for (const std::uint32_t medal :
        {AwardId(AwardGiver::Events, week, 1), AwardId(AwardGiver::LiveOps, week, 5),
            AwardId(AwardGiver::Tournaments, week, 3), AwardId(AwardGiver::DailyChallenge, MonthOf(won))})
        CHECK(known.contains(medal));
}

TEST_CASE("AwardIds: under any clock the month's cup is known, and what is known can be sent")
{
    for (const int year : {1971, 2024, 9999})
    {
        const engine::DateTime now = *engine::DateTime::From({year, 12, 30}, engine::DateTimeKind::Utc);
        const auto awards = AwardsAround(now);
        CHECK(std::ranges::count(
                  awards, AwardId(AwardGiver::DailyChallenge, MonthOf(now)), &GivenAward::Id) == 1);
        CHECK(awards.size() <= std::numeric_limits<std::uint16_t>::max());
    }
}

} // namespace services
