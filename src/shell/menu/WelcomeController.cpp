/*
 * Greets a new player when the main menu is shown: first with the welcome pop-up, whose answer
 * starts the first game, and on later visits with a hand that points at the game until that first
 * game is done.
 */
#include "shell/menu/WelcomeController.h"

#include "profile/TutorialSettings.h"
#include "shell/menu/WelcomePopupController.h"

namespace shell
{

namespace
{

/// When the menu has its places.
engine::Routine PointAtGame(engine::ObjectRef<MainMenuWindowView> view)
{
    co_await engine::EndOfFrame();
    // The view may have gone during the wait, so the reference is checked again.
    if (view) view->PointAtGame();
}

} // namespace

void WelcomeController::OnMainMenuWindowShow(MainMenuWindowView& view, ui::IWindowsManager& windows)
{
    if (!m_params.IsNewOnboardingEnabled()) return;

    if (!m_profile.TutorialSettings.WasWelcomePopupShown())
    {
        windows.OpenWith<WelcomePopupController>(
            WelcomePopupSettings{[this](profile::UserExperienceLevel level) { StartFirstGame(level); }},
            true);
        return;
    }
    if (IsFirstGameUnfinished()) m_showingHand = view.StartRoutine(PointAtGame(view));
}

bool WelcomeController::IsFirstGameUnfinished() const
{
    const auto& tutorial = m_profile.TutorialSettings;
    // Before the tutorial was shown this is true for anyone; afterwards just for an inexperienced
    // player still in the first round.
    return !tutorial.WasNewOnboardingTutorialShown ||
           (tutorial.IsInexperiencedPlayer() && tutorial.IsFirstOnboardingRound);
}

void WelcomeController::StartFirstGame(profile::UserExperienceLevel level)
{
    // Level and round are stored before the start, so the game can read them from its beginning.
    m_profile.TutorialSettings.SetUserExperienceLevel(level);
    m_profile.TutorialSettings.IsFirstOnboardingRound = true;
    m_gameMode.StartGame(std::make_shared<game::DefaultGameData>());
}

} // namespace shell
