#pragma once

#include "modules/event_preparation/Constants.h"
#include "modules/events_core/CommonEventDataProvider.h"

namespace modules::event_preparation
{

class PreparationEvent;

/// What only this module tells the statistics; the rest goes through `EventsCoreAnalytics`.
class EventPreparationAnalytics
{
public:
    using Reason = events_core::EventsCoreAnalytics::Reason;

    static events_core::AnalyticsModule Module() { return {Constants::EventTypeName, Constants::Version}; }

    static void GameHandledException(const std::string& source, Reason reason, const std::string& subject,
        const std::string& message = {});
    /// Its state, or which packages it lacks for that.
    static void EventStateChanged(const PreparationEvent& event, bool isAutoFinishedByTime = false);
    static void StageFinish(const PreparationEvent& event, std::uint32_t stage, int levelNumber);
    /// Null when nothing was opened.
    static void Deeplink(const PreparationEvent* event, const std::string& url);

    static std::uint32_t SecondsSinceStart(const PreparationEvent& event);
};

} // namespace modules::event_preparation
