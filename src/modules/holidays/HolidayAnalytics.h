#pragma once

#include "modules/events_core/CommonEventDataProvider.h"
#include "modules/holidays/Constants.h"

namespace modules::holidays
{

class Holiday;

/// What only this module tells the statistics; the rest goes through `EventsCoreAnalytics`.
class HolidayAnalytics
{
public:
    using Reason = events_core::EventsCoreAnalytics::Reason;

    static events_core::AnalyticsModule Module()
    {
        return {Constants::EventTypeName, Constants::Version, Reason::no_data};
    }

    static void GameHandledException(const std::string& source, Reason reason, const std::string& subject,
        const std::string& message = {});
    /// Its state, or which packages it lacks for that.
    static void EventStateChanged(const Holiday& event, bool isAutoFinishedByTime = false);
    static void StageFinish(const Holiday& event, std::uint32_t stage, int levelNumber);
    /// Null when nothing was opened.
    static void Deeplink(const Holiday* event, const std::string& url);

    static std::uint32_t SecondsSinceStart(const Holiday& event);
};

} // namespace modules::holidays
