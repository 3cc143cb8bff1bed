#pragma once

#include "core/bundles/ContentBundle.h"
#include "modules/holidays/screen/HolidayItem.h"

namespace modules::holidays
{

/// All decorations of a picture, and the moods that colour it. Each is made when it is shown first.
class HolidayItemsContainer final : public engine::Component, public engine::ISizeChanged
{
public:
    using Ids = std::vector<std::string>;
    using Items = std::vector<engine::ObjectRef<HolidayItem>>;

    static void Describe(auto& type)
    {
        type("Field", &HolidayItemsContainer::m_field);
        type("Item", &HolidayItemsContainer::m_template);
    }

    /// Shows these, and nothing else.
    void Configure(
        const HolidayFieldSettings& settings, std::shared_ptr<core::ContentBundle> pictures, const Ids& ids);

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
    using Mood = HolidayLightingSettings;

    HolidayItem* ShowItem(const std::string& id);
    HolidayItem* FindItem(const std::string& id) const;
    /// False when none of them is a mood.
    bool ChangeMoods(const Ids& ids, bool areOn);
    /// The highest one that is on; null for plain daylight.
    const Mood* CurrentMood() const;
    bool IsLit(const HolidayItem& item) const;
    void ShowLighting();
    void ApplyMaterials();
    engine::Tween GetLightingTween();

    engine::ObjectRef<HolidayField> m_field;
    engine::ObjectRef<HolidayItem> m_template;
    HolidayFieldSettings m_settings;
    std::shared_ptr<core::ContentBundle> m_pictures;
    Items m_items; ///< shown or not
    std::vector<const Mood*> m_moods;
    std::shared_ptr<engine::Material> m_light;
};

} // namespace modules::holidays
