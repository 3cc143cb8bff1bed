#include "modules/events_core/SubControllerEventsProcessor.h"

#include "engine/Host.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "modules/events_core/SubControllerStartConditions.h"

namespace modules::events_core
{

SubControllerEventsProcessor::SubControllerEventsProcessor(
    Types types, std::set<std::uint32_t> disabledNewEvents)
    : m_types(std::move(types)), m_disabledNewEvents(std::move(disabledNewEvents))
{
}

SubControllerEventsProcessor::Types SubControllerEventsProcessor::EnabledTypes() const
{
    Types enabled = m_types;
    std::erase_if(enabled, [](const auto* type) { return !type->IsEnabled(); });
    return enabled;
}

EventTypeControllerBase* SubControllerEventsProcessor::FindEnabled(std::uint32_t eventType) const
{
    for (EventTypeControllerBase* type : m_types)
        if (type->IsEnabled() && type->EventTypeId() == eventType) return type;
    return nullptr;
}

void SubControllerEventsProcessor::SetEvents(const MasterConfig& config)
{
    for (const MasterConfigEvent& event : config.Content)
        if (event.Meta.EventType == 0)
            EventsCoreAnalytics::GameHandledExceptionInternal("config",
                EventsCoreAnalytics::Reason::invalid_value,
                event.Meta.EventId == 0 ? std::string() : std::to_string(event.Meta.EventId),
                "event's meta is null");
    for (EventTypeControllerBase* type : EnabledTypes()) // what one of them throws doesn't hold up the others
        engine::Host::Current().Guard([&] { type->SetEvents(EventsOf(type->EventTypeId(), config)); });
}

std::vector<MasterConfigEvent> SubControllerEventsProcessor::EventsOf(
    std::uint32_t eventType, const MasterConfig& config) const
{
    std::vector<MasterConfigEvent> events;
    for (const MasterConfigEvent& event : config.Content)
        if (event.Meta.EventType == eventType) events.push_back(event);
    if (m_disabledNewEvents.contains(eventType))
        for (MasterConfigEvent& event : events)
            event.Meta.StartConditions[std::uint32_t(EventConditionType::ImpossibleToLaunch)] = 0;
    return events;
}

void SubControllerEventsProcessor::SetNewEvents(
    std::uint32_t eventType, bool areEnabled, const MasterConfig& config)
{
    const bool isChanged =
        areEnabled ? m_disabledNewEvents.erase(eventType) > 0 : m_disabledNewEvents.insert(eventType).second;
    if (!isChanged) return;

    for (EventTypeControllerBase* type : m_types)
    {
        if (type->EventTypeId() != eventType) continue;
        SendAvailability(*type);
        const auto events = EventsOf(eventType, config);
        if (type->IsEnabled() && !events.empty()) type->SetEvents(events);
    }
}

void SubControllerEventsProcessor::OnSessionStateChanged(native_bridge::VellSessionState state)
{
    for (EventTypeControllerBase* type : m_types)
        type->OnSessionStateChanged(state);
}

void SubControllerEventsProcessor::SendAvailability(const EventTypeControllerBase& type) const
{
    EventsCoreAnalytics::AvailabilityChanged(type.EventTypeName(), type.Version(), type.IsEnabled(),
        !m_disabledNewEvents.contains(type.EventTypeId()));
}

} // namespace modules::events_core
