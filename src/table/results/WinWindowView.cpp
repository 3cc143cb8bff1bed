#include "table/results/WinWindowView.h"

#include "engine/Type.h"
#include "table/window/AvatarsContainer.h"

namespace table
{

void WinWindowView::ShowButtons(bool areNewGameAndExitShown)
{
    m_newGameButton->Owner().SetActive(areNewGameAndExitShown);
    m_exitButton->Owner().SetActive(areNewGameAndExitShown);
    m_continueButton->Owner().SetActive(!areNewGameAndExitShown);
}

void WinWindowView::SetTutorialView()
{
    ShowButtons(false);
    m_title->Owner().SetActive(false);
    m_players->SetActive(false);
    m_tutorialText->SetActive(true);
    m_winnerEffect->SetActive(true);
}

void WinWindowView::SetGameView(const game::WinWindowSettings& result)
{
    const bool isMatch = result.IsDefaultGameType;
    ShowButtons(isMatch || !result.IsUserWon);
    m_newGameText->SetKey(isMatch ? "common_new_game" : "common_restart");
    m_exitText->SetKey(isMatch ? "win_screen_main" : "common_event");

    m_title->Owner().SetActive(true);
    m_title->SetKey(!result.IsUserWon ? "win_screen_title_failure"
                    : isMatch         ? "win_screen_title_success"
                                      : "lo_win_screen_title_success");
    m_tutorialText->SetActive(false);
    m_players->SetActive(true);
    m_winnerEffect->SetActive(result.IsUserWon);

    const auto points = [&](int count) { return isMatch ? std::optional(count) : std::nullopt; };
    m_user->Show(AvatarsContainer::PlayerAvatar(), result.IsUserWon, points(result.UserPoints));
    m_opponent->Show(AvatarsContainer::OpponentAvatar(), !result.IsUserWon, points(result.OpponentPoints));
    m_doublets->Update();
}

void WinWindowView::SetGradientColors(engine::Colour top, engine::Colour middle, engine::Colour bottom)
{
    m_topGradient->Color1 = top;
    m_topGradient->Color2 = m_bottomGradient->Color1 = middle;
    m_bottomGradient->Color2 = bottom;
    m_topGradient->ManualUpdate();
    m_bottomGradient->ManualUpdate();
}

} // namespace table

template struct engine::Registered<table::WinWindowView>;
