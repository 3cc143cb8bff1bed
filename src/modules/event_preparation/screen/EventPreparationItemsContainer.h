#pragma once

#include "core/bundles/ContentBundle.h"
#include "modules/event_preparation/screen/EventPreparationItem.h"

namespace modules::event_preparation
{

/// All decorations of a picture, and the moods that colour it. Each is made when it is shown first.
class EventPreparationItemsContainer final : public engine::Component, public engine::ISizeChanged
{
public:
    using Ids = std::vector<std::string>;
    using Items = std::vector<engine::ObjectRef<EventPreparationItem>>;

    static void Describe(auto& type)
    {
        type("Field", &EventPreparationItemsContainer::m_field);
        type("Item", &EventPreparationItemsContainer::m_template);
    }

    /// Shows these, and nothing else.
    void Configure(const EventPreparationFieldSettings& settings,
        std::shared_ptr<core::ContentBundle> pictures, const Ids& ids);

    /// Those that the picture doesn't have are left out.
    Items ShowItems(const Ids& ids);
    void HideItems(const Ids& ids);
    /// In the order of their indices.
    void FixSortingOrder();

    /// The moods among these come or go in a second, after another one. None when there is no mood among
    /// them.
    engine::Tween GetShowLightingTween(const Ids& ids);
    engine::Tween GetHideLightingTween(const Ids& ids);
    void HideLighting(const Ids& ids);

    void OnSizeChanged() override;

protected:
    void OnCreated() override { m_template->Owner().SetActive(false); }

private:
    using Mood = EventPreparationLightingSettings;

    EventPreparationItem* ShowItem(const std::string& id);
    EventPreparationItem* FindItem(const std::string& id) const;
    /// False when none of them is a mood.
    bool ChangeMoods(const Ids& ids, bool areOn);
    /// The highest one that is on; null for plain daylight.
    const Mood* CurrentMood() const;
    bool IsLit(const EventPreparationItem& item) const;
    void ShowLighting();
    void ApplyMaterials();
    engine::Tween GetLightingTween();

    engine::ObjectRef<EventPreparationField> m_field;
    engine::ObjectRef<EventPreparationItem> m_template;
    EventPreparationFieldSettings m_settings;
    std::shared_ptr<core::ContentBundle> m_pictures;
    Items m_items; ///< shown or not
    std::vector<const Mood*> m_moods;
    std::shared_ptr<engine::Material> m_light;
};

} // namespace modules::event_preparation
