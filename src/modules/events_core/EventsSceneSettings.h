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

    Name GetViewController(const ui::TemplateType& type, bool isTablet) override
    {
        return m_chosen->GetViewController(type, isTablet);
    }
    Name GetPrefab(const ui::TemplateType& type, bool isTablet) override
    {
        return m_chosen->GetPrefab(type, isTablet);
    }
    Name GetView(const ui::TemplateType& type, bool isTablet, ui::VellScreenOrientation orientation) override
    {
        return m_chosen->GetView(type, isTablet, orientation);
    }
    // Nobody else changes them.
    bool ReplacePrefab(const ui::TemplateType&, const Name&, bool) override { return false; }
    bool ReplaceViewController(const ui::TemplateType&, const Name&, bool) override { return false; }
    bool ReplaceView(const ui::TemplateType&, const Name&, bool) override { return false; }
    std::vector<Name> GetAllVc(bool) override { return {}; }
    std::vector<Name> GetAllView(bool) override { return {}; }
    std::vector<Name> GetAllPrefabs(bool) override { return {}; }

private:
    void Choose();

    EventKey m_current;
    std::map<EventKey, Settings> m_settings;
    Settings m_chosen = std::make_shared<ui::UiSceneSettingsAggregate>(std::vector<Settings>());
};

} // namespace modules::events_core
