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
    m_isLeaving = false;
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
    AbstractWindowViewController::ShowLogic({});
    m_areRewardsClaimed = false;
    if (CheckEventLost(LostCheck::WhenShown))
    {
        m_appPopupChanged = Controller().Game().Ui.AppPopupStateChanged().Subscribe(
            [this](bool isOpen) { OnAppPopupStateChanged(isOpen); });
        ShowTimer();
        ShowContent();
    }
    if (onComplete) onComplete();
}

void LiveOpsEventScreenBase::HideLogic(const ui::Action& onComplete)
{
    m_appPopupChanged.End();
    AbstractWindowViewController::HideLogic(onComplete);
}

void LiveOpsEventScreenBase::OnAppPopupStateChanged(bool isOpen)
{
    if (isOpen)
    {
        m_wasSubscribed = IsSubscribed();
        Unsubscribe();
    }
    else if (m_wasSubscribed)
        Subscribe();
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
    m_subscriptions.Listen(m_infoButton->Clicked, [this] { OpenTutorial(TutorialReason::Asked); });
    m_subscriptions.Listen(m_backButton->Clicked, [this] { OnBackButton(); });
    Manager().SetOnEscape([this] { OnBackButton(); });
    m_subscriptions.Listen(Controller().Events.EventStateChanged,
        [this](const LiveOpsEvent&) { CheckEventLost(LostCheck::WhileShown); });
    const bool goesOn = CheckEventLost(LostCheck::WhileShown);
    if (std::exchange(m_areRewardsClaimed, false) && goesOn) OnRewardsClaimed();
}

void LiveOpsEventScreenBase::OnUnsubscribe()
{
    m_subscriptions.clear();
}

void LiveOpsEventScreenBase::OnDestroyed()
{
    AbstractWindowViewController::OnDestroyed();
    m_event.reset();
}

bool LiveOpsEventScreenBase::CheckEventLost(LostCheck check)
{
    if (m_isLost) return false;
    const engine::DateTime now = core::VTime::Now();
    if (Event().State() == LiveOpsEventState::Won || Event().FinishDate() > now) return true;

    Event().SetCustomValue(LiveOpsEventProgress::LastLevel);
    const bool hasSeenAll = check == LostCheck::WhenShown && ComesFromEvent(m_settings.OpenPlacement) &&
                            !Event().Progress().NotVisitedRewards;
    m_isLost = hasSeenAll || Event().UiFinishTime() < now;
    if (!m_isLost) return true;

    Event().UpdateState(true);
    DoInNextFrame([this] { Leave(Analytics::CloseAction::time_end); });
    return false;
}

std::vector<LiveOpsRewardItem_v3> LiveOpsEventScreenBase::GetNewRewards()
{
    const auto& won = Event().Progress().NotVisitedRewards;
    const auto known = won ? Controller().Levels.GetRewardsToShow(*won) : std::vector<LiveOpsRewardItem_v3>();
    if (known.empty()) Event().VisitReward();
    return known;
}

void LiveOpsEventScreenBase::OpenRewards(const std::vector<LiveOpsRewardItem_v3>& rewards)
{
    OpenEventRewards(Controller(), rewards,
        [this, self = engine::ObjectRef(this)]
        {
            if (self && ComeBack(LiveOpsScreenPlacement::RewardPopup)) OnRewardsClosed();
        });
}

/// As if the screen were opened anew. False when the event has ended meanwhile, and takes all windows along.
bool LiveOpsEventScreenBase::ComeBack(LiveOpsScreenPlacement from)
{
    if (!Controller().CurrentEvent()) return false;
    Open({.OpenPlacement = from});
    return true;
}

void LiveOpsEventScreenBase::OnRewardsClosed()
{
    if (IsSubscribed())
        OnRewardsClaimed();
    else
        m_areRewardsClaimed = true; // the pop-up still fades
}

bool LiveOpsEventScreenBase::TryShowTutorial()
{
    if (Controller().CommonProgress.IsTutorialCompleted(Event().Config().seasonal_type)) return false;
    DoInNextFrame([this] { OpenTutorial(TutorialReason::FirstVisit); });
    return true;
}

void LiveOpsEventScreenBase::OpenTutorial(TutorialReason reason)
{
    OpenEventTutorial(Controller(), reason,
        [this, self = engine::ObjectRef(this)]
        {
            if (self) ComeBack(LiveOpsScreenPlacement::Tutorial);
        });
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

void LiveOpsEventScreenBase::Leave(Analytics::CloseAction action)
{
    m_isLeaving = true;
    Analytics::LiveopsPopupClose(Event().AnalyticsMeta(), Analytics::PopupType::ge_screen, action);
    Manager().Close<LiveOpsEventScreenBase>(false);
    Controller().Game().Ui.OpenStartScreen();
}

} // namespace modules::liveops
