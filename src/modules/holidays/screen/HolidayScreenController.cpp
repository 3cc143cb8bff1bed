#include "modules/holidays/screen/HolidayScreenController.h"

#include "modules/holidays/HolidayController.h"
#include "modules/holidays/screen/HolidayScreenAnimationNewItems.h"

namespace modules::holidays
{

using events_core::EventsCoreAnalytics, events_core::ScreenActionType;

namespace
{

constexpr const char* GeScreen = "ge_screen";

HolidayController& Module()
{
    return *HolidayController::Instance();
}

} // namespace

void HolidayScreenController::Open(const HolidayScreenUiSettings& settings)
{
    m_settings = settings;
    Holiday& event = Event();
    m_isCompletedState = event.State() != HolidayState::Active &&
                         (event.Data().IsFinishScreenShown || event.Has(HolidayFlags::IsWin));
    event.Onboarding.OpenEventScreen();
    event.SetEventScreenShown();
    event.SetFlag(HolidayFlags::NeedBadgeOnWidget, false);
    EventsCoreAnalytics::Screen(
        event.AnalyticsMeta(), GeScreen, settings.Placement, event.Data().ContentSegment);
}

void HolidayScreenController::OnShow(bool playAnimation, ui::Action onComplete)
{
    HolidayScreenView& view = GetViewAs();
    const char* actionKey = m_isCompletedState ? "um_holiday_main" : "um_holiday_play";
    view.Configure(m_settings, Module().Core().Localization.GetTranslation(actionKey, Event().Key()));
    const auto shownItems = HolidayScreenHelper::GetOpenedItemIds(Event());
    UpdateData();
    m_animation->InitLevelsPanel();
    view.Cover().Prepare(m_settings.Pictures,
        [this, shownItems]
        {
            const auto pictures = m_settings.Pictures.Bundle();
            m_arePicturesThere = pictures && GetViewAs().ShowPictures(pictures, m_settings, shownItems);
            return m_arePicturesThere;
        });
    AbstractWindowController::OnShow(playAnimation || !m_settings.Pictures.IsDone(), std::move(onComplete));
    m_stateChanged = Event().StateChanged().Subscribe([this](HolidayState state) { OnStateChanged(state); });
}

void HolidayScreenController::UpdateData()
{
    HolidayScreenView& view = GetViewAs();
    auto awarded = HolidayScreenHelper::GetNewAwardedLevels(Event());
    if (!awarded.empty())
        m_animation =
            std::make_unique<HolidayScreenAnimationNewItems>(view, Event(), Module(), std::move(awarded));
    else if (m_isCompletedState)
        m_animation = std::make_unique<HolidayScreenAnimationCompleted>(view);
    else
        m_animation = std::make_unique<HolidayScreenAnimationNoNewItems>(view, Event());
}

void HolidayScreenController::OnSubscribe()
{
    m_beginning = GetViewAs().StartRoutine(Begin());
}

/// Anew whenever nothing covers the screen any more.
engine::Routine HolidayScreenController::Begin()
{
    co_await engine::NextFrame();
    co_await engine::Until([this] { return GetViewAs().Cover().IsLoaded(); });
    if (!m_arePicturesThere)
    {
        Module().Ui.OnPicturesMissing(Event());
        co_return;
    }
    if (!Module().Processor.IsTutorialPopUpShown())
    {
        Module().Processor.SetTutorialPopUpShown();
        if (Module().Ui.OpenTutorialPopup(m_settings)) co_return;
    }

    HolidayScreenView& view = GetViewAs();
    m_buttons.Listen(view.BackButton().Clicked, [this] { OnBackButton(); });
    m_buttons.Listen(view.HelpButton().Clicked, [this] { OnInfoButton(); });
    m_buttons.Listen(
        view.ActionButton().Clicked, [this] { m_isCompletedState ? OnMainButton() : OnPlayButton(); });
    Manager().SetOnEscape([this] { OnBackButton(); });
    if (!Module().Processor.IsPlayButtonPressed() && Event().CurrentLevelIndex() == 0)
        view.TutorialHand().StartAnimation();
    if (m_animation->IsRunning()) co_return;
    if (m_needUpdateDataBeforeAnimation) UpdateData();
    m_animation->StartAnimation();
}

void HolidayScreenController::OnUnsubscribe()
{
    m_buttons.clear();
    m_needUpdateDataBeforeAnimation = true;
    m_beginning.Stop();
    if (TryGetViewAs()) GetViewAs().TutorialHand().StopAnimation();
}

void HolidayScreenController::OnHide(bool playAnimation, ui::Action onComplete)
{
    if (m_animation) m_animation->OnHide();
    m_stateChanged = {};
    AbstractWindowController::OnHide(playAnimation,
        [pictures = m_settings.Pictures.Bundle(), onComplete = std::move(onComplete)]
        {
            if (pictures) pictures->PutPicturesAside();
            if (onComplete) onComplete();
        });
}

void HolidayScreenController::OnUnload()
{
    if (const ui::Action onUnload = std::exchange(m_settings.OnUnload, nullptr)) onUnload();
}

void HolidayScreenController::Report(ScreenActionType action) const
{
    EventsCoreAnalytics::ScreenAction(
        Event().AnalyticsMeta(), GeScreen, action, Event().Data().ContentSegment);
}

void HolidayScreenController::OnInfoButton()
{
    Report(ScreenActionType::tutorial);
    Module().Sounds.PlayClickSound(Event().EventId());
    Module().Ui.OpenTutorialPopup(m_settings);
}

void HolidayScreenController::OnBackButton()
{
    Report(ScreenActionType::back);
    Module().Sounds.StopAllSounds();
    Module().Sounds.PlayClickSound(Event().EventId());
    if (m_settings.ReturnToWinScreen)
        Module().Core().Ui.ReturnToWinScreen();
    else
        Module().Core().Ui.OpenStartScreen();
}

void HolidayScreenController::OnPlayButton()
{
    Module().Processor.SetPlayButtonPressed();
    Module().Sounds.PlayClickSound(Event().EventId());
    Report(ScreenActionType::play);
    Event().RequestLevel(GetViewAs().ActionButton().Owner());
}

void HolidayScreenController::OnMainButton()
{
    Module().Sounds.PlayClickSound(Event().EventId());
    EventsCoreAnalytics::ScreenAction(Event().AnalyticsMeta(), GeScreen, "main");
    Module().Core().Ui.OpenStartScreen();
}

void HolidayScreenController::OnStateChanged(HolidayState state)
{
    if (state == HolidayState::Finished) GetViewAs().Timer().Hide();
    if (IsGone(state)) Module().Core().Ui.OpenStartScreen(); // with all that lies over the screen
}

} // namespace modules::holidays
