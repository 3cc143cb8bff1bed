#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/calendar/DailyChallengeScrollController.h"
#include "modules/daily_challenge/calendar/DailyChallengeStarGround.h"

namespace modules::daily_challenge
{

/// What the calendar begins with: the star of the day that was won just now flies there, and the cup of each
/// month that is complete is presented.
class DailyChallengeCelebration final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Months", &DailyChallengeCelebration::m_months);
        type("Star", &DailyChallengeCelebration::m_star);
        type("Ground", &DailyChallengeCelebration::m_ground);
        type("GroundParts", &DailyChallengeCelebration::m_groundParts);
    }

    /// `window` is the calendar. `onComplete` runs once for each cup, and also when there is none.
    void Start(DailyChallengeController& controller, ui::IWindowController& window,
        std::optional<engine::DateTime> wonDay, std::optional<engine::Rect> star, ui::Action onComplete);
    /// Nothing flies any more, and all that was won is seen.
    void Stop();
    /// The star is in its day at once.
    void CompletedStarFlyAnimation();
    /// A month is being celebrated.
    engine::Event<DailyChallengeCelebration> CupAnimationBegan;

private:
    engine::Routine UpdateDataAndShowAnimations(
        std::optional<engine::DateTime> wonDay, std::optional<engine::Rect> star, ui::Action onComplete);
    engine::Routine StarFlyAnimationRoutine(engine::DateTime day, engine::Rect star);
    void OpenGround(const engine::Rect& star);
    void SendStarTo(const engine::Rect& day);
    engine::Routine GetCupAnimationRoutine(int month, ui::Action onComplete);
    void OpenCupWindow(int month);

    engine::ObjectRef<DailyChallengeScrollController> m_months;
    engine::ObjectRef<engine::Image> m_star;
    /// Of the window that the star comes from.
    engine::ObjectRef<engine::CanvasGroup> m_ground;
    std::vector<engine::ObjectRef<DailyChallengeStarGround>> m_groundParts;

    DailyChallengeController* m_controller = nullptr;
    ui::IWindowController* m_window = nullptr;
    bool m_isStarFlying = false;
    bool m_isCupWindowOpen = false;
    engine::Tween m_groundMotion, m_starMotion;
    engine::RoutineHandle m_running;
};

} // namespace modules::daily_challenge
