#pragma once

#include "modules/events_core/EventsCoreAnalytics.h"

namespace modules::events_core
{

/// Tells the statistics how far a player has come on the first way through an event: banner, screen,
/// tutorial, level, and back again. Each step counts once.
class CommonEventOnboardingController
{
public:
    /// The progress is a number that the event type keeps: the tutorial's page in its upper half.
    CommonEventOnboardingController(
        AnalyticsEventMeta meta, std::uint32_t progress, std::function<void(std::uint32_t)> progressChanged);

    void BannerClick() { Advance(Step::None, Step::Banner); }
    void OpenEventScreen();
    void OpenTutorial() { Advance(Step::GeScreen, Step::Tutorial); }
    /// The index counts from 0.
    void ChangeTutorialSlide(int index);
    void LevelStarted();
    void LevelFinished();

private:
    enum class Step : std::uint16_t
    {
        None,
        Banner,
        GeScreen,
        Tutorial,
        GameStart,
        GameFinish,
        GeScreenAgain,
    };

    void Advance(Step from, Step to);
    void Reach(Step step, std::uint16_t tutorialPage, const std::string& text);

    AnalyticsEventMeta m_meta;
    Step m_step;
    std::uint16_t m_tutorialPage; ///< from 1; 0 for none
    std::function<void(std::uint32_t)> m_progressChanged;
};

} // namespace modules::events_core
