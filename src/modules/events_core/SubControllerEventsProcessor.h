#pragma once

#include "modules/events_core/EventTypeControllerBase.h"

#include <set>

namespace modules::events_core
{

/// Knows the event types, and hands each the events of its kind.
class SubControllerEventsProcessor
{
public:
    using Types = std::vector<EventTypeControllerBase*>;

    /// New events of the types in `disabledNewEvents` never start.
    SubControllerEventsProcessor(Types types, std::set<std::uint32_t> disabledNewEvents);

    const Types& AllTypes() const { return m_types; }
    Types EnabledTypes() const;
    /// Null when there is none, or when it isn't enabled.
    EventTypeControllerBase* FindEnabled(std::uint32_t eventType) const;

    void SetEvents(const MasterConfig& config);
    /// Whether new events of a type may start from now on.
    void SetNewEvents(std::uint32_t eventType, bool areEnabled, const MasterConfig& config);
    void OnSessionStateChanged(native_bridge::VellSessionState state);

    void SendAvailability(const EventTypeControllerBase& type) const;

private:
    std::vector<MasterConfigEvent> EventsOf(std::uint32_t eventType, const MasterConfig& config) const;

    Types m_types;
    std::set<std::uint32_t> m_disabledNewEvents;
};

} // namespace modules::events_core
