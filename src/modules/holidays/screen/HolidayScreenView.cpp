#include "modules/holidays/screen/HolidayScreenView.h"

#include "core/VTime.h"
#include "core/bundles/BundleText.h"
#include "engine/Type.h"
#include "modules/events_core/EventParts.h"
#include "modules/events_core/SubControllerLocalization.h"
#include "modules/holidays/ItemShapes.h"

namespace modules::holidays
{

void HolidayScreenView::Configure(const HolidayScreenUiSettings& settings, const std::string& actionText)
{
    if (settings.SortingOrder) Owner().Find<engine::Canvas>()->SetOrder(*settings.SortingOrder);
    const Holiday& event = *settings.Event;
    events_core::SetEventOf(Owner(), event.Key());
    m_levelsPanel->SetEvent(event.Key());
    m_actionButtonText->SetText(actionText);

    const bool isRunning = event.State() == HolidayState::Active || event.State() == HolidayState::Completed;
    m_timer->SetWords(
        "um_holiday_timer", events_core::SubControllerLocalization::GetProviderName(event.Key()));
    if (isRunning && core::VTime::Now() < event.FinishDate())
        m_timer->Start(event.FinishDate());
    else
        m_timer->Hide();
}

bool HolidayScreenView::ShowPictures(const std::shared_ptr<core::ContentBundle>& pictures,
    const HolidayScreenUiSettings& settings, const std::vector<std::string>& itemIds)
{
    bool areThere = true;
    const auto load = [&](const std::string& name)
    {
        auto picture = name.empty() ? engine::Sprite() : pictures->Load<engine::Sprite>(name);
        areThere &= picture.has_value();
        return picture.value_or(engine::Sprite());
    };
    const HolidayFieldSettings& field = settings.Data->FieldSettings;
    m_field->Init(load(field.Background), load(settings.TabletSettings.LeftSide),
        load(settings.TabletSettings.RightSide), field.LandscapeSize);
    m_levelsPanel->SetGift(load(settings.Data->GiftPicture));
    m_items->Configure(field, pictures, itemIds);
    m_effects->SetShapes(
        core::LoadBundleRecord<ItemShapes>(*pictures, ItemShapes::Name).value_or(ItemShapes()).Places());
    return areThere;
}

void HolidayScreenView::SetButtonsInteractable(bool areInteractable)
{
    m_helpButton->SetIsInteractable(areInteractable);
    m_actionButton->SetIsInteractable(areInteractable);
}

void HolidayScreenView::HideLogic(const ui::Action& onComplete)
{
    m_levelsPanel->StopAnimations();
    m_tutorialHand->StopAnimation();
    AbstractWindowView::HideLogic(onComplete);
}

} // namespace modules::holidays

template struct engine::Registered<modules::holidays::HolidayScreenView>;
