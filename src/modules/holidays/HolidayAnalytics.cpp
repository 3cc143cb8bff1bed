#include "modules/holidays/HolidayAnalytics.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/holidays/Holiday.h"

namespace modules::holidays
{

using events_core::EventsCoreAnalytics;

namespace
{

std::string MissingPackages(const Holiday& event, std::string message)
{
    using enum EventPackageType;
    for (const auto& [type, name] : {std::pair(Banner, "download_banner"),
             std::pair(Resources, "download_packs"), std::pair(Levels, "download_levels")})
        if (!event.Packages.IsPackageDownloaded(type))
            message += (message.empty() ? "" : ",") + std::string(name);
    return message;
}

} // namespace

void HolidayAnalytics::GameHandledException(
    const std::string& source, Reason reason, const std::string& subject, const std::string& message)
{
    EventsCoreAnalytics::GameHandledException(
        Constants::EventTypeName, Constants::Version, source, reason, subject, message);
}

void HolidayAnalytics::EventStateChanged(const Holiday& event, bool isAutoFinishedByTime)
{
    const auto send = [&](std::string_view state, std::string_view message = {})
    {
        EventsCoreAnalytics::EventStateChanged(
            state, event.AnalyticsMeta(), event.Data().ContentSegment, message);
    };
    const std::string_view skipped = event.IsSkipped() ? "skipped" : "";
    using enum HolidayState;
    switch (event.State())
    {
    case New:
        return send("new");
    case Wait:
        return send("wait", MissingPackages(event, "wait_condition"));
    case Active:
        if (event.IsSkipped()) return;
        if (const std::string missing = MissingPackages(event, {}); !missing.empty())
            return send("wait", missing);
        return send("active");
    case Completed:
        return send("completed");
    case Finished:
        return send("finished", skipped);
    case Disappeared:
        if (isAutoFinishedByTime) send("finished", skipped);
        return;
    case DisappearedFromConfig:
        return send("disappeared");
    }
}

void HolidayAnalytics::StageFinish(const Holiday& event, std::uint32_t stage, int levelNumber)
{
    EventsCoreAnalytics::StageFinish(event.AnalyticsMeta(), event.Data().ContentSegment, stage,
        SecondsSinceStart(event), {{"level_num", levelNumber}});
}

void HolidayAnalytics::Deeplink(const Holiday* event, const std::string& url)
{
    EventsCoreAnalytics::Deeplink(
        event ? event->AnalyticsMeta()
              : events_core::AnalyticsEventMeta{{}, 0, Constants::EventTypeName, Constants::Version},
        url, event != nullptr);
}

std::uint32_t HolidayAnalytics::SecondsSinceStart(const Holiday& event)
{
    const auto seconds = core::ToUnixTimestamp64(core::VTime::Now()) - std::int64_t(event.Data().StartTime);
    return std::uint32_t(std::max<std::int64_t>(seconds, 0));
}

} // namespace modules::holidays
