#include "modules/events_core/EventsSceneSettings.h"

namespace modules::events_core
{

void EventsSceneSettings::SetCurrent(const EventKey& event)
{
    m_current = event;
    Choose();
}

void EventsSceneSettings::SetSettings(const EventKey& event, Settings settings)
{
    if (settings)
        m_settings[event] = std::move(settings);
    else
        m_settings.erase(event);
    Choose();
}

void EventsSceneSettings::Choose()
{
    std::vector<Settings> chosen;
    for (const EventKey& event : {m_current, EventKey{m_current.EventType}})
        if (const auto found = m_settings.find(event); found != m_settings.end())
            chosen.push_back(found->second);
    m_chosen = std::make_shared<ui::UiSceneSettingsAggregate>(std::move(chosen));
}

} // namespace modules::events_core
