#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/CanvasGroup.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/calendar/DailyChallengeScrollController.h"

namespace modules::daily_challenge
{

/// Plays the chosen day. Where its month isn't on the device yet, a ring turns until it has come.
class DailyChallengeCalendarPlayButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Months", &DailyChallengeCalendarPlayButton::m_months);
        type("Ring", &DailyChallengeCalendarPlayButton::m_ring);
        type("Popover", &DailyChallengeCalendarPlayButton::m_popover);
    }

    void Subscribe(DailyChallengeController& controller, ui::IWindowsManager& windows);
    void Unsubscribe() { m_subscriptions.clear(); }
    /// Nobody waits for a month any more.
    void HideLoadingAnimation(bool isAnimated = true);

private:
    void OnPlayButtonClick();
    void WaitForPackage(const std::string& month);
    void TellError(PopupReason reason);
    void ShowLoadingAnimation();

    engine::ObjectRef<DailyChallengeScrollController> m_months;
    engine::ObjectRef<engine::CanvasGroup> m_ring;
    engine::ObjectRef<engine::CanvasGroup> m_popover;
    DailyChallengeController* m_controller = nullptr;
    ui::IWindowsManager* m_windows = nullptr;
    engine::Tween m_motion;
    engine::Subscriptions m_subscriptions;
    engine::Subscriptions m_waiting; ///< while the ring turns
};

} // namespace modules::daily_challenge
