#include "bindings/events_core/EventsCoreWrapper.h"
#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/extensions/DateTimeExt.h"
#include "engine/TestHost.h"
#include "modules/events_core/SubControllerStartConditions.h"
#include "modules/liveops/LiveOpsSubControllerNotifier.h"
#include "run/MenuRun.h"
#include "services/AwardIds.h"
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

TEST_CASE("Services: no day reminds of both a holiday and a live event")
{
    using modules::liveops::LiveOpsEventProgress;
    run::MenuRun game;
    std::set<engine::DateTime> holidays, liveEvents;
    for (int day = 0; day < 8; ++day)
    {
        CAPTURE(day);
        for (const auto& reminder :
            game.Get<bindings::EventsCoreWrapper>().Events().PublicApi.Events.GetNotifications())
            holidays.insert(core::FromUnixTimestamp(reminder.TimeUnixSec).Date());

        auto* event = game.Get<bindings::LiveOpsWrapper>().Controller().CurrentEvent();
        REQUIRE(event);
        event->SetCustomValue(LiveOpsEventProgress::HasDoneLevels);
        for (const auto& reminder : modules::liveops::GetNotifications(event))
            liveEvents.insert(reminder.TimeToShow.Date());
        game.LeaveFor(86'400);
        game.Run(2);
        if (game.TopWindow() == "main_screen") continue;
        game.Press(engine::Key::Back); // an event has taken leave, and the next one can begin
        game.Run(1);
    }
    CHECK(holidays.size() > 3);
    CHECK(liveEvents.size() > 1);
    for (const engine::DateTime day : liveEvents)
        CHECK_FALSE(holidays.contains(day));
}

TEST_CASE("Services: who began an event under an earlier plan stays in it until its end")
{
    constexpr int Week = 7 * 86'400, HolidaysBegan = 2, LiveOpsBegan = 4; // days after Monday
    engine::TestHost host;
    const std::uint32_t week = WeekOf(engine::VirtualClock::DefaultStart);
    for (double day = 0; day < 9; day += 0.5) // two more, to hear that its time is up
    {
        CAPTURE(day);
        const auto holidays = HolidayPlan().EventsAt(StartOfWeek(week).AddDays(HolidaysBegan + day));
        CHECK(
            std::ranges::any_of(holidays, [&](const auto& holiday) { return holiday.Meta.EventId == week; }));

        modules::liveops::LiveOpsConfig live;
        const Reply reply = LiveOpsService().Answer({.Path = "/liveops/api/v1/event",
            .Query = {{"cached", std::to_string(week)}},
            .Time = StartOfWeek(week).AddDays(LiveOpsBegan + day)});
        REQUIRE(persistence::FromJson(reply.Body, live));
        CHECK(live.Find(int(week)));
    }

    const Tournament earlier{core::ToUnixTimestamp64(StartOfWeek(week)) + 60, Week - 60, 1, 0};
    CHECK(earlier.AwardFor(0, 0) == std::to_string(AwardId(AwardGiver::Tournaments, week)));
    CHECK(earlier.AwardFor(0, 0) != Tournament::At(earlier.End(), Week, 1, 0).AwardFor(0, 0));
}

} // namespace services
