#include "services/HolidayPlan.h"

#include "core/extensions/DateTimeExt.h"
#include "engine/Assets.h"
#include "modules/events_core/SubControllerStartConditions.h"
#include "persistence/crypto/CrcCalculator.h"
#include "services/Holidays.h"
#include "services/Records.h"
#include "services/WeeklyPlan.h"

#include <fmt/format.h>

namespace services
{

using namespace modules::events_core;

namespace
{

constexpr std::uint32_t HolidayEventType = 101;
constexpr double DaysListedBefore = 1, DaysListedAfter = 4;

constexpr std::pair<EventPackageType, const char*> HolidayPackages[] = {
    {EventPackageType::Banner, "banner.bundle"},
    {EventPackageType::Resources, "resources.bundle"},
    {EventPackageType::Levels, "levels.qpx"},
};

/// They take turns. A new one leaves the weeks before its first as they were: a player may be in one of them.
std::uint32_t PlaceInWeek(std::uint32_t week)
{
    const auto next = std::ranges::upper_bound(Holidays, week, {}, &HolidayOfStandIn::FirstWeek);
    const auto count = std::uint32_t(next - std::begin(Holidays));
    return count == 0 ? 0 : (count - 1 + week - Holidays[count - 1].FirstWeek) % count;
}

/// An event that ends takes its packages with it, so that each has numbers of its own.
MasterConfigEvent HolidayEvent(
    std::uint32_t id, std::uint32_t place, std::uint32_t seconds, std::uint32_t week)
{
    const std::string_view holiday = Holidays[place % HolidayCount].Name;
    MasterConfigEvent event{.Meta = {.EventType = HolidayEventType,
                                .EventId = id,
                                .UpdatedAtUnix = 1,
                                .AnalyticsId = fmt::format("{}_{}", holiday, id),
                                .DurationSec = seconds},
        .Awards = {{AwardId(AwardGiver::Events, week, place), 1}}};
    for (const auto& [type, ending] : HolidayPackages)
    {
        const std::string url = fmt::format("{}_{}", holiday, ending);
        const std::string content = *HolidayPlan::ReadPackage(url);
        const std::uint32_t sum = persistence::CrcCalculator::GetCrc(BytesOf(content));
        event.Packages.push_back({type, id, sum, std::uint32_t(content.size()), url, sum});
    }
    return event;
}

} // namespace

std::vector<MasterConfigEvent> HolidayPlan::EventsAt(engine::DateTime time) const
{
    std::vector<MasterConfigEvent> events;
    constexpr std::uint32_t SecondsAWeek = 7 * 86'400;
    const engine::DateTime inWeek = time.AddDays(-DaysAfterMonday::Holidays);
    for (std::uint32_t week = WeekOf(inWeek.AddDays(-DaysListedAfter));
         week <= WeekOf(inWeek.AddDays(DaysListedBefore)); ++week)
    {
        events.push_back(HolidayEvent(week, PlaceInWeek(week), SecondsAWeek, week));
        events.back().Meta.StartConditions.Add(std::uint32_t(EventConditionType::DateLocal),
            core::ToUnixTimestamp(StartOfWeek(week).AddDays(DaysAfterMonday::Holidays)));
    }
    for (const Started& started : m_started)
        if (time < started.ListedUntil) events.push_back(started.Event);
    return events;
}

bool HolidayPlan::Start(const std::string& holiday, std::uint32_t seconds, engine::DateTime time)
{
    const auto found = std::ranges::find(Holidays, holiday, &HolidayOfStandIn::Name);
    if (found == std::end(Holidays)) return false;

    const auto count = std::uint32_t(m_started.size());
    constexpr std::uint32_t Rounds = AwardPlaces / HolidayCount; // the first is that of the calendar
    const auto place =
        std::uint32_t(found - std::begin(Holidays)) + HolidayCount * (1 + count % (Rounds - 1));
    const std::uint32_t id = core::ToUnixTimestamp(time) + count; // no earlier run has had it
    m_started.push_back(
        {HolidayEvent(id, place, seconds, WeekOf(time)), time.AddSeconds(seconds).AddDays(DaysListedAfter)});
    return true;
}

std::optional<std::string> HolidayPlan::ReadPackage(const std::string& url)
{
    for (const HolidayOfStandIn& holiday : Holidays)
        for (const auto& [type, ending] : HolidayPackages)
            if (url == fmt::format("{}_{}", holiday.Name, ending))
                return engine::ReadAsset("packages/" + url);
    return {};
}

} // namespace services
