#include "modules/holidays/screen/HolidayItemsContainer.h"

#include "engine/Sequence.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "modules/holidays/screen/HolidayLightingHelper.h"

namespace modules::holidays
{

namespace
{

constexpr float LightingDelay = 1; // seconds
constexpr float LightingDuration = 1;

} // namespace

void HolidayItemsContainer::Configure(
    const HolidayFieldSettings& settings, std::shared_ptr<core::ContentBundle> pictures, const Ids& ids)
{
    m_moods.clear();
    m_settings = settings;
    m_pictures = std::move(pictures);
    for (const auto& item : m_items)
        item->Owner().SetActive(false);
    ShowItems(ids);
    ChangeMoods(ids, true);
    ShowLighting();
}

HolidayItem* HolidayItemsContainer::FindItem(const std::string& id) const
{
    for (const auto& item : m_items)
        if (item->Settings().Id == id) return item.Get();
    return nullptr;
}

HolidayItem* HolidayItemsContainer::ShowItem(const std::string& id)
{
    HolidayItem* item = FindItem(id);
    if (!item)
    {
        const auto settings = std::ranges::find(m_settings.Items, id, &HolidayItemSettings::Id);
        if (settings == m_settings.Items.end()) return nullptr;

        item = engine::Copy(m_template->Owner(), Owner()).Find<HolidayItem>();
        item->Init(*settings, m_pictures->Load<engine::Sprite>(settings->Sprite).value_or(engine::Sprite()),
            *m_field);
        item->Picture().SetMaterial(IsLit(*item) ? m_light : nullptr);
        m_items.emplace_back(*item);
    }
    item->Owner().SetActive(true);
    item->ResetColor();
    return item;
}

HolidayItemsContainer::Items HolidayItemsContainer::ShowItems(const Ids& ids)
{
    Items shown;
    for (const std::string& id : ids)
        if (HolidayItem* item = ShowItem(id)) shown.emplace_back(*item);
    FixSortingOrder();
    return shown;
}

void HolidayItemsContainer::HideItems(const Ids& ids)
{
    for (const std::string& id : ids)
        if (HolidayItem* item = FindItem(id)) item->Owner().SetActive(false);
}

void HolidayItemsContainer::FixSortingOrder()
{
    std::ranges::stable_sort(m_items, {}, [](const auto& item) { return item->Settings().SortingIndex; });
    for (const auto& item : m_items)
        item->Owner().SetAsLastSibling();
}

void HolidayItemsContainer::OnSizeChanged()
{
    for (const auto& item : m_items)
        item->CalculateSizeDelta();
}

bool HolidayItemsContainer::ChangeMoods(const Ids& ids, bool areOn)
{
    bool isAny = false;
    for (const Mood& mood : m_settings.Lighting)
    {
        if (std::ranges::find(ids, mood.Id) == ids.end()) continue;

        isAny = true;
        std::erase(m_moods, &mood);
        if (areOn) m_moods.push_back(&mood);
    }
    return isAny;
}

const HolidayItemsContainer::Mood* HolidayItemsContainer::CurrentMood() const
{
    const auto highest =
        std::ranges::max_element(m_moods, {}, [](const Mood* mood) { return mood->SortingIndex; });
    return highest == m_moods.end() ? nullptr : *highest;
}

bool HolidayItemsContainer::IsLit(const HolidayItem& item) const
{
    const Mood* mood = CurrentMood();
    return mood && item.Settings().SortingIndex < mood->SortingIndex;
}

void HolidayItemsContainer::ShowLighting()
{
    m_light = HolidayLightingHelper::MakeMaterial();
    if (const Mood* mood = CurrentMood()) HolidayLightingHelper::ShowLighting(*m_light, *mood);
    ApplyMaterials();
}

void HolidayItemsContainer::ApplyMaterials()
{
    m_field->SetMaterial(CurrentMood() ? m_light : nullptr);
    for (const auto& item : m_items)
        item->Picture().SetMaterial(IsLit(*item) ? m_light : nullptr);
}

engine::Tween HolidayItemsContainer::GetShowLightingTween(const Ids& ids)
{
    return ChangeMoods(ids, true) ? GetLightingTween() : engine::Tween();
}

engine::Tween HolidayItemsContainer::GetHideLightingTween(const Ids& ids)
{
    return ChangeMoods(ids, false) ? GetLightingTween() : engine::Tween();
}

void HolidayItemsContainer::HideLighting(const Ids& ids)
{
    if (ChangeMoods(ids, false)) ShowLighting();
}

/// What enters the light or leaves it has a light of its own on the way.
engine::Tween HolidayItemsContainer::GetLightingTween()
{
    using Lighting = HolidayLightingHelper;
    const Mood* mood = CurrentMood();
    const auto leaving = std::make_shared<engine::Material>(*m_light), entering = Lighting::MakeMaterial();
    if (mood)
    {
        m_field->SetMaterial(m_light);
        for (const auto& item : m_items)
        {
            const bool wasLit = item->Picture().Material() == m_light;
            if (wasLit != IsLit(*item)) item->Picture().SetMaterial(wasLit ? leaving : entering);
        }
    }
    return engine::Sequence(*this)
        .Append(Lighting::GetLightingTween(m_light, mood, LightingDuration))
        .Join(Lighting::GetLightingTween(leaving, nullptr, LightingDuration))
        .Join(Lighting::GetLightingTween(entering, mood, LightingDuration))
        .OnComplete([this] { ApplyMaterials(); })
        .After(LightingDelay);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayItemsContainer>;
