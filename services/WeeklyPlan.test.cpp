#include "core/extensions/DateTimeExt.h"
#include "engine/TestHost.h"
#include "modules/events_core/SubControllerStartConditions.h"
#include "services/HolidayPlan.h"
#include "services/LiveOpsService.h"
#include "services/Tournament.h"

namespace services
{

TEST_CASE("Services: tournament, holiday and live event end on days of their own")
{
    constexpr int Week = 7 * 86'400;
    constexpr auto DateLocal = std::uint32_t(modules::events_core::EventConditionType::DateLocal);
    engine::TestHost host;
    for (int day = 0; day < 14; ++day)
    {
        CAPTURE(day);
        const engine::DateTime now = engine::VirtualClock::DefaultStart.AddDays(day);
        std::vector<engine::DateTime> ends;
        ends.push_back(core::FromUnixTimestamp(
            std::uint32_t(Tournament::At(core::ToUnixTimestamp(now), Week, 1, 0).End())));

        modules::liveops::LiveOpsConfig live;
        const Reply reply = LiveOpsService().Answer({.Path = "/liveops/api/v1/event", .Time = now});
        REQUIRE(persistence::FromJson(reply.Body, live));
        ends.push_back(live.content.at(0).GetStartDate().value().AddSeconds(live.content.at(0).duration));

        for (const auto& holiday : HolidayPlan().EventsAt(now))
        {
            const auto end = core::FromUnixTimestamp(
                *holiday.Meta.StartConditions.Find(DateLocal) + holiday.Meta.DurationSec);
            if (end > now && end <= now.AddSeconds(Week))
                ends.push_back(end); // the others are over, or to come
        }
        std::set<int> days;
        for (const engine::DateTime end : ends)
        {
            CHECK((end > now && end <= now.AddSeconds(Week)));
            days.insert(end.DayOfWeek());
        }
        CHECK(days.size() == 3);
    }
}

} // namespace services
