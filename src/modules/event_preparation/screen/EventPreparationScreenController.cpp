#include "modules/event_preparation/screen/EventPreparationScreenController.h"

#include "modules/event_preparation/EventPreparationController.h"
#include "modules/event_preparation/screen/EventPreparationScreenAnimationNewItems.h"

namespace modules::event_preparation
{

using events_core::EventsCoreAnalytics, events_core::ScreenActionType;

namespace
{

constexpr const char* GeScreen = "ge_screen";

EventPreparationController& Module()
{
    return *EventPreparationController::Instance();
}

} // namespace

void EventPreparationScreenController::Open(const EventPreparationScreenUiSettings& settings)
{
    m_settings = settings;
    PreparationEvent& event = Event();
    m_isCompletedState = event.State() != PreparationEventState::Active &&
                         (event.Data().IsFinishScreenShown || event.Has(PreparationEventFlags::IsWin));
    event.Onboarding.OpenEventScreen();
    event.SetEventScreenShown();
    event.SetFlag(PreparationEventFlags::NeedBadgeOnWidget, false);
    EventsCoreAnalytics::Screen(
        event.AnalyticsMeta(), GeScreen, settings.Placement, event.Data().ContentSegment);
}

void EventPreparationScreenController::OnShow(bool playAnimation, ui::Action onComplete)
{
    EventPreparationScreenView& view = GetViewAs();
    const char* actionKey = m_isCompletedState ? "um_holiday_main" : "um_holiday_play";
    view.Configure(m_settings, Module().Core().Localization.GetTranslation(actionKey, Event().Key()));
    const auto shownItems = EventPreparationScreenHelper::GetOpenedItemIds(Event());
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
    m_stateChanged =
        Event().StateChanged().Subscribe([this](PreparationEventState state) { OnStateChanged(state); });
}

void EventPreparationScreenController::UpdateData()
{
    EventPreparationScreenView& view = GetViewAs();
    auto awarded = EventPreparationScreenHelper::GetNewAwardedLevels(Event());
    if (!awarded.empty())
        m_animation = std::make_unique<EventPreparationScreenAnimationNewItems>(
            view, Event(), Module(), std::move(awarded));
    else if (m_isCompletedState)
        m_animation = std::make_unique<EventPreparationScreenAnimationCompleted>(view);
    else
        m_animation = std::make_unique<EventPreparationScreenAnimationNoNewItems>(view, Event());
}

void EventPreparationScreenController::OnSubscribe()
{
    m_beginning = GetViewAs().StartRoutine(Begin());
}

/// Anew whenever nothing covers the screen any more.
engine::Routine EventPreparationScreenController::Begin()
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

    EventPreparationScreenView& view = GetViewAs();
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

void EventPreparationScreenController::OnUnsubscribe()
{
    m_buttons.clear();
    m_needUpdateDataBeforeAnimation = true;
    m_beginning.Stop();
    if (TryGetViewAs()) GetViewAs().TutorialHand().StopAnimation();
}

void EventPreparationScreenController::OnHide(bool playAnimation, ui::Action onComplete)
{
    if (m_animation) m_animation->OnHide();
    m_stateChanged = {};
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
}

void EventPreparationScreenController::OnUnload()
{
    if (const ui::Action onUnload = std::exchange(m_settings.OnUnload, nullptr)) onUnload();
}

void EventPreparationScreenController::Report(ScreenActionType action) const
{
    EventsCoreAnalytics::ScreenAction(
        Event().AnalyticsMeta(), GeScreen, action, Event().Data().ContentSegment);
}

void EventPreparationScreenController::OnInfoButton()
{
    Report(ScreenActionType::tutorial);
    Module().Sounds.PlayClickSound(Event().EventId());
    Module().Ui.OpenTutorialPopup(m_settings);
}

void EventPreparationScreenController::OnBackButton()
{
    Report(ScreenActionType::back);
    Module().Sounds.StopAllSounds();
    Module().Sounds.PlayClickSound(Event().EventId());
    if (m_settings.ReturnToWinScreen)
        Module().Core().Ui.ReturnToWinScreen();
    else
        Module().Core().Ui.OpenStartScreen();
}

void EventPreparationScreenController::OnPlayButton()
{
    Module().Processor.SetPlayButtonPressed();
    Module().Sounds.PlayClickSound(Event().EventId());
    Report(ScreenActionType::play);
    Event().RequestLevel(GetViewAs().ActionButton().Owner());
}

void EventPreparationScreenController::OnMainButton()
{
    Module().Sounds.PlayClickSound(Event().EventId());
    EventsCoreAnalytics::ScreenAction(Event().AnalyticsMeta(), GeScreen, "main");
    Module().Core().Ui.OpenStartScreen();
}

void EventPreparationScreenController::OnStateChanged(PreparationEventState state)
{
    if (state == PreparationEventState::Finished) GetViewAs().Timer().Hide();
    if (IsGone(state)) Module().Core().Ui.OpenStartScreen(); // with all that lies over the screen
}

} // namespace modules::event_preparation
