/*
 * Switches the parts of the start screen that depend on the player's progress and on which modules
 * there are, and directs a new player to the button for a game.
 */
#include "shell/menu/MainMenuWindowView.h"

#include "engine/Type.h"
#include "engine/canvas/Lift.h"

namespace shell
{

void MainMenuWindowView::SetHasProgress(bool hasProgress)
{
    m_withProgress->SetActive(hasProgress);
    m_withoutProgress->SetActive(!hasProgress);
}

void MainMenuWindowView::SetAwards(std::optional<int> unwatched)
{
    m_awardsButton->Owner().SetActive(unwatched.has_value());
    m_awardsBadge->SetCount(unwatched.value_or(0));
}

void MainMenuWindowView::SetHasDailyChallenge(bool hasDailyChallenge)
{
    using enum ui::TabBarButtonType;
    if (!hasDailyChallenge) return m_tabBar->Hide();

    // The main tab is selected anew with each show, also after the calendar's tab had been tapped.
    m_tabBar->SetButtons({Main, DailyChallenge}, Main);
    m_tabBar->Show();
}

void MainMenuWindowView::PointAtGame()
{
    // A game that is still to begin can't be gone on with.
    const auto isShown = [](const auto& button) { return button->Owner().IsActive(); };
    // One of the buttons has to be active: the result of the search is used without a check.
    const engine::Button& button =
        isShown(m_continueButton) ? *m_continueButton : **std::ranges::find_if(m_newGameButtons, isShown);
    m_overlay->Owner().SetActive(true);
    // One above the overlay, so that this button alone stays in front of it.
    engine::Lift::Set(button.Owner(), m_overlay->Order() + 1);
    m_tutorialHand->ShowHand(button.Owner(), {}, true);
}

} // namespace shell

template struct engine::Registered<shell::MainMenuWindowView>;
