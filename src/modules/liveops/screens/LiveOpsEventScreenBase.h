#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "modules/common/CountdownText.h"
#include "modules/liveops/EventScreenSettings.h"
#include "modules/liveops/screens/EventPopups.h"
#include "ui/windows/AbstractWindowViewController.h"

namespace modules::liveops
{

/// The screen on which an event is played: a way back, a way to the tutorial, and the time that is left. It
/// leaves by itself when the event is over.
///
/// A kind of event derives its own, on a template that takes over `liveops/event_screen_{device}`; the
/// event's package names that template. The window lives as long as the event.
class LiveOpsEventScreenBase : public ui::AbstractWindowViewController, public ui::IOpen<EventScreenSettings>
{
public:
    static void Describe(auto& type)
    {
        AbstractWindowViewController::Describe(type);
        type("BackButton", &LiveOpsEventScreenBase::m_backButton);
        type("InfoButton", &LiveOpsEventScreenBase::m_infoButton);
        type("Timer", &LiveOpsEventScreenBase::m_timer);
    }

    std::string ScreenId() const override { return "event_screen"; }
    /// Also arrives while the screen is shown: after a pop-up that covered it.
    void Open(const EventScreenSettings& settings) override;

protected:
    static LiveOpsController& Controller() { return *LiveOpsController::Instance(); }
    /// What the screen was opened for.
    LiveOpsEvent& Event() const { return *m_event; }
    const EventScreenSettings& ScreenSettings() const { return m_settings; }
    /// To the menu, which the statistics know already.
    bool IsLeaving() const { return m_isLeaving; }

    /// Each time the screen is shown, unless the event is over and the screen about to leave.
    virtual void ShowContent() {}
    /// The player has claimed them, and the screen has its input again.
    virtual void OnRewardsClaimed() {}

    void ShowLogic(const ui::Action& onComplete) override;
    void HideLogic(const ui::Action& onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnDestroyed() override;

    /// What was won and not seen yet, of the kinds that the game knows.
    std::vector<LiveOpsRewardItem_v3> GetNewRewards();
    void OpenRewards(const std::vector<LiveOpsRewardItem_v3>& rewards);
    /// In the next frame, when the player doesn't know this kind of event. False otherwise.
    bool TryShowTutorial();

    enum class LostCheck
    {
        WhileShown,
        WhenShown, ///< the player comes to it just now, out of a game or a reward
    };
    /// False when it is over: the screen leaves.
    bool CheckEventLost(LostCheck check);
    /// While the screen can be seen.
    void DoInNextFrame(std::function<void()> action);

private:
    void OnBackButton();
    void OpenTutorial(TutorialReason reason);
    void OnAppPopupStateChanged(bool isOpen);
    void ShowTimer();
    void OnFinishTimer();
    void Leave(LiveOpsAnalytics::CloseAction action);
    bool ComeBack(LiveOpsScreenPlacement from);
    void OnRewardsClosed();

    engine::ObjectRef<engine::Button> m_backButton;
    engine::ObjectRef<engine::Button> m_infoButton;
    engine::ObjectRef<common::CountdownText> m_timer;
    EventScreenSettings m_settings;
    LiveOpsEventPtr m_event;
    bool m_isLost = false;
    bool m_isLeaving = false;
    bool m_areRewardsClaimed = false;
    engine::Subscriptions m_subscriptions;
    engine::Subscription m_timerFinished;
    engine::Subscription m_appPopupChanged;
    bool m_wasSubscribed = false; ///< before a pop-up of the game covered it
};

} // namespace modules::liveops
