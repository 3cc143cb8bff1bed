/*
 * Decides whether the lessons are due, runs them, and records their progress in the profile. Run
 * listens to the steps before starting them, so that the first one is recorded too. The last step
 * to be saved stores a board and a throw, and the end of the tutorial is passed on through
 * OnTutorialFinish.
 */
#include "table/tutorial/NewOnboardingTutorialController.h"

#include "game/dices/RandomDices.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"

namespace table
{

bool NewOnboardingTutorialController::IsNeeded(
    profile::UserProfileManager& profile, const profile::ExtendedParams& params)
{
    // Asking also writes: a profile with progress is marked as taught for good, even when
    // onboarding is switched off.
    if (profile.LevelSettings.HasProgress()) profile.TutorialSettings.WasNewOnboardingTutorialShown = true;
    return params.IsNewOnboardingEnabled() && !profile.TutorialSettings.WasNewOnboardingTutorialShown;
}

void NewOnboardingTutorialController::Run(TutorialStepsController& steps, const TutorialTable& table)
{
    auto& tutorial = m_profile.TutorialSettings;
    tutorial.IsFirstOnboardingRound = true;
    m_isRunning = true;
    m_subscriptions.Listen(
        steps.StepNeededToSaveStarted, [&tutorial](int index) { tutorial.LastTutorialStep = index; });
    m_subscriptions.Listen(
        steps.LastStepNeededToSaveCompleted, [this, &steps] { StoreGame(steps.LastStepBoardData()); });
    m_subscriptions.Listen(steps.TutorialFinished,
        [this]
        {
            // Cleared before the event, so its listeners already find the tutorial not running.
            m_isRunning = false;
            OnTutorialFinish.Raise();
        });

    const bool isNewPlayer = tutorial.IsInexperiencedPlayer();
    // Below zero no step has been recorded yet. A resumed tutorial passes over the first step, so
    // the indicator has to stay visible there.
    const int firstStep = tutorial.LastTutorialStep;
    // The first step lights it up.
    if (firstStep < 0 && isNewPlayer) table.UserHomeIndicator.CanvasGroup().SetOpacity(0);
    steps.Run(table, LoadTutorialSteps(isNewPlayer ? "new_players" : "experienced_players"), firstStep,
        m_profile, tutorial.UserExperienceLevel());
}

/// From here on a restart skips the lessons.
void NewOnboardingTutorialController::StoreGame(const profile::BoardData& board)
{
    // The throw is stored for Black together with the board, so the game that follows finds both
    // in the profile.
    const auto thrown = game::RandomDices::Throw(engine::Host::Current().GameChance());
    m_profile.TutorialSettings.WasNewOnboardingTutorialShown = true;
    m_profile.LevelSettings.SetBoardData(board);
    m_profile.LevelSettings.SetThrownDicesData(
        {int(game::OwnerTypes::Black), thrown.First, thrown.Second, false});
}

} // namespace table
