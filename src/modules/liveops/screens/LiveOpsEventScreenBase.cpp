#include "modules/liveops/screens/LiveOpsEventScreenBase.h"

#include "core/VTime.h"
#include "modules/liveops/LiveOpsConstants.h"

namespace modules::liveops
{

namespace
{

using Analytics = LiveOpsAnalytics;
using Step = LiveOpsConstants::OnBoardingStep;

engine::Routine DoAfterFrame(std::function<void()> action)
{
    co_await engine::NextFrame();
    action();
}

bool ComesFromEvent(LiveOpsScreenPlacement placement)
{
    return (int(placement) & ~int(LiveOpsScreenPlacement::LosePlacements)) == 0;
}

} // namespace

void LiveOpsEventScreenBase::Open(const EventScreenSettings& settings)
{
    m_settings = settings;
    m_event = Controller().CurrentEvent()->shared_from_this();
    if (settings.Placement != Analytics::OpenPlacement::none)
        Analytics::LiveopsPopupOpen(
            Event().AnalyticsMeta(), Analytics::PopupType::ge_screen, settings.Placement);
    Event().SetCustomValue(LiveOpsEventProgress::GeScreen);
    Event().CompleteOnBoardingStep(Step::GeScreen);
    if (std::ranges::count(Event().Progress().CompletedOnBoardingSteps, std::string_view(Step::GameFinish)))
        Event().CompleteOnBoardingStep(Step::GeScreenAgain);
}

void LiveOpsEventScreenBase::ShowLogic(const ui::Action& onComplete)
{
    AbstractWindowViewController::ShowLogic(onComplete);
    CheckEventLost(LostCheck::WhenShown);
    if (!IsLost()) ShowTimer();
}

void LiveOpsEventScreenBase::ShowTimer()
{
    m_timer->SetWords("liveops_active_timer", "liveops");
    m_timerFinished = m_timer->Finished.Subscribe([this] { OnFinishTimer(); });
    if (Event().State() == LiveOpsEventState::Won)
        m_timer->Hide();
    else
        m_timer->Start(Event().FinishDate());
}

/// Whoever sees that time is up has no last chance any more.
void LiveOpsEventScreenBase::OnFinishTimer()
{
    m_timer->Hide();
    if (IsSubscribed()) DoInNextFrame([this] { Event().SetCustomValue(LiveOpsEventProgress::LastLevel); });
}

void LiveOpsEventScreenBase::OnSubscribe()
{
    m_subscriptions.Listen(m_infoButton->Clicked, [this] { OnInfoButtonPressed(); });
    m_subscriptions.Listen(m_backButton->Clicked, [this] { OnBackButton(); });
    Manager().SetOnEscape([this] { OnBackButton(); });
    m_subscriptions.Listen(Controller().Events.EventStateChanged,
        [this](const LiveOpsEvent&) { CheckEventLost(LostCheck::WhileShown); });
    CheckEventLost(LostCheck::WhileShown);
}

void LiveOpsEventScreenBase::OnUnsubscribe()
{
    m_subscriptions.End();
    m_subscriptions.clear();
}

void LiveOpsEventScreenBase::OnDestroyed()
{
    AbstractWindowViewController::OnDestroyed();
    m_event.reset();
}

void LiveOpsEventScreenBase::CheckEventLost(LostCheck check)
{
    const engine::DateTime now = core::VTime::Now();
    if (m_isLost || Event().State() == LiveOpsEventState::Won || Event().FinishDate() > now) return;

    Event().SetCustomValue(LiveOpsEventProgress::LastLevel);
    const bool hasSeenAll = check == LostCheck::WhenShown && ComesFromEvent(m_settings.OpenPlacement) &&
                            !Event().Progress().NotVisitedRewards;
    m_isLost = hasSeenAll || Event().UiFinishTime() < now;
    if (!m_isLost) return;

    Event().UpdateState(true);
    DoInNextFrame([this] { Leave(Analytics::CloseAction::time_end); });
}

void LiveOpsEventScreenBase::DoInNextFrame(std::function<void()> action)
{
    StartRoutine(DoAfterFrame(std::move(action)));
}

void LiveOpsEventScreenBase::OnBackButton()
{
    if (!IsSubscribed()) return;
    Event().UpdateState(true);
    Leave(Analytics::CloseAction::back);
}

void LiveOpsEventScreenBase::OnInfoButtonPressed() {}

void LiveOpsEventScreenBase::Leave(Analytics::CloseAction action)
{
    Analytics::LiveopsPopupClose(Event().AnalyticsMeta(), Analytics::PopupType::ge_screen, action);
    Manager().Close<LiveOpsEventScreenBase>(false);
    Controller().Game().Ui.OpenStartScreen();
}

} // namespace modules::liveops
