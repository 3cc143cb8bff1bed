/*
 * Keeps one step and one tutorial page and moves them forward only. The public calls compare the
 * current step with the one they expect, and those that don't fit do nothing. Reach stores the new
 * state, hands it to the owner as one number, then reports it.
 */
#include "modules/events_core/CommonEventOnboardingController.h"

#include <fmt/format.h>

namespace modules::events_core
{

CommonEventOnboardingController::CommonEventOnboardingController(
    AnalyticsEventMeta meta, std::uint32_t progress, std::function<void(std::uint32_t)> progressChanged)
    : m_meta(std::move(meta)), m_step(Step(std::uint16_t(progress))),
      m_tutorialPage(std::uint16_t(progress >> 16)), m_progressChanged(std::move(progressChanged))
{
}

void CommonEventOnboardingController::Advance(Step from, Step to)
{
    if (m_step == from) Reach(to, m_tutorialPage, std::to_string(int(to)));
}

void CommonEventOnboardingController::Reach(Step step, std::uint16_t tutorialPage, const std::string& text)
{
    m_step = step;
    m_tutorialPage = tutorialPage;
    // The constructor splits this number again: page 2 of the tutorial, step 3, is 2 << 16 | 3 =
    // 131075.
    m_progressChanged(std::uint32_t(m_tutorialPage) << 16 | std::uint32_t(m_step));
    EventsCoreAnalytics::Onboarding(m_meta, text, int(Step::GeScreenAgain));
}

void CommonEventOnboardingController::OpenEventScreen()
{
    if (m_step == Step::GameFinish)
        Advance(Step::GameFinish, Step::GeScreenAgain);
    else
        Advance(Step::Banner, Step::GeScreen);
}

void CommonEventOnboardingController::ChangeTutorialSlide(int index)
{
    // Index 1 becomes page 2 and is reported as "3.2"; going back to index 0 then changes nothing.
    if (m_step == Step::Tutorial && index + 1 > m_tutorialPage)
        Reach(m_step, std::uint16_t(index + 1), fmt::format("3.{}", index + 1));
}

void CommonEventOnboardingController::LevelStarted()
{
    // With the current step as its own condition, Advance can skip steps not taken.
    if (m_step < Step::GameStart) Advance(m_step, Step::GameStart);
}

void CommonEventOnboardingController::LevelFinished()
{
    if (m_step < Step::GameFinish) Advance(m_step, Step::GameFinish);
}

} // namespace modules::events_core
