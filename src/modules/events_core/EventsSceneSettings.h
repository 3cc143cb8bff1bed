#pragma once

#include "modules/events_core/EventPlay.h"
#include "ui/windows/UiSceneSettings.h"

#include <map>

namespace modules::events_core
{

/// The templates of events' windows. The event on the screen may choose others than its type.
class EventsSceneSettings final : public ui::UiSceneSettingsBase
{
public:
    using Settings = std::shared_ptr<ui::UiSceneSettingsBase>;

    /// Whose templates count from now on; none for an empty key.
    void SetCurrent(const EventKey& event);
    /// Of an event, or, when its id is 0, of all events of a type. Null takes them away.
    void SetSettings(const EventKey& event, Settings settings);

    Name Find(const ui::TemplateQuery& query) override { return m_chosen->Find(query); }
    // Nobody else changes them.
    bool Replace(const ui::TemplateQuery&, const Name&) override { return false; }
    std::vector<Name> All(ui::TemplateKind, bool) override { return {}; }

private:
    void Choose();

    EventKey m_current;
    std::map<EventKey, Settings> m_settings;
    Settings m_chosen = std::make_shared<ui::UiSceneSettingsAggregate>(std::vector<Settings>());
};

} // namespace modules::events_core
