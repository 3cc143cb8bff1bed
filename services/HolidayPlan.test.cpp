#include "services/HolidayPlan.h"

#include "engine/TestHost.h"
#include "services/GivenAwards.h"
#include "services/Holidays.h"
#include "services/WeeklyPlan.h"

namespace services
{

TEST_CASE("HolidayPlan: every holiday gives its own medal, in its week and whenever it is told")
{
    engine::TestHost host;
    const engine::DateTime now = engine::VirtualClock::DefaultStart;
    const auto medalOf = [](std::uint32_t week)
    {
        const auto events = HolidayPlan().EventsAt(StartOfWeek(week).AddDays(DaysAfterMonday::Holidays + 5));
        REQUIRE(events.size() == 1);
        return FindAward(events[0].Awards.at(0).AwardId).Picture;
    };
    CHECK(medalOf(2972) == "kite_medal"); // however many have come since
    std::set<std::uint32_t> ids;
    for (const HolidayOfStandIn& holiday : Holidays)
    {
        CAPTURE(holiday.Name);
        CHECK(medalOf(holiday.FirstWeek) == holiday.Medal);
        HolidayPlan plan;
        constexpr std::size_t Often = 2 * AwardPlaces;
        for (std::size_t i = 0; i < Often; ++i)
            REQUIRE(plan.Start(std::string(holiday.Name), 600, now));
        const auto events = plan.EventsAt(now);
        REQUIRE(events.size() > Often);
        for (std::size_t i = events.size() - Often; i < events.size(); ++i)
        {
            const std::uint32_t id = events[i].Awards.at(0).AwardId;
            CHECK(FindAward(id).Picture == holiday.Medal);
            ids.insert(id);
        }
    }
    CHECK(ids.size() == HolidayCount * (AwardPlaces / HolidayCount - 1)); // beside those of the calendar
}

} // namespace services
