#include "modules/events_core/EventNotificationIntent.h"

#include "persistence/ParseValue.h"

#include <fmt/format.h>

namespace modules::events_core
{

namespace
{

constexpr std::string_view IntentMarker = "events_core:";

} // namespace

std::optional<EventNotificationIntent> EventNotificationIntent::Parse(std::string_view intent)
{
    const std::string text = engine::ToLowerCase(intent);
    if (!text.starts_with(IntentMarker)) return {};

    const std::string rest = text.substr(IntentMarker.size());
    const std::string type = rest.substr(0, rest.find(':'));
    const auto typeId = persistence::ParseValue<std::uint32_t>(type);
    if (!typeId) return {};

    EventNotificationIntent parsed{*typeId};
    if (type.size() < rest.size()) parsed.Data = rest.substr(type.size() + 1);
    parsed.EventId = persistence::ParseValue<std::uint32_t>(parsed.Data);
    return parsed;
}

std::string EventNotificationIntent::GetIntentString(std::uint32_t eventType, std::string_view customData)
{
    return fmt::format("{}{}:{}", IntentMarker, eventType, customData);
}

} // namespace modules::events_core
