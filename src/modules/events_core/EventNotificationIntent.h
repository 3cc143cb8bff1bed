#pragma once

#include "modules/events_core/EventPlay.h"

namespace modules::events_core
{

/// What a reminder carries, and its tap brings back: "events_core:101:7", in any letters.
struct EventNotificationIntent
{
    std::uint32_t EventTypeId = 0;
    std::string Data; ///< in small letters
    /// When the data is the number of an event.
    std::optional<std::uint32_t> EventId;

    static std::optional<EventNotificationIntent> Parse(std::string_view intent);
    static std::string GetIntentString(std::uint32_t eventType, std::string_view customData);
    static std::string GetIntentString(const EventKey& event)
    {
        return GetIntentString(event.EventType, std::to_string(event.EventId));
    }
};

} // namespace modules::events_core
