#include "game/turn/EndTurnController.h"

#include "game/turn/PlayerBase.h"

namespace game
{

EndTurnController::EndTurnController(GameContext& game) : m_game(game)
{
    GameEvents& events = game.Events;
    IBoardButton& button = game.Views.EndTurn;

    m_subscriptions.Listen(events.FirstMove.IntroFinished, [this] { ListenToButton(); });
    m_subscriptions.Listen(
        events.Players.BeforeActivatePlayer, [this](PlayerBase& player) { OnBeforeActivatePlayer(player); });
    m_subscriptions.Listen(events.Players.MovesEnded, [this](bool skipButton) { OnMovesEnded(skipButton); });
    const auto disable = [this](const auto&)
    {
        if (IsUserPlaying()) m_game.Views.EndTurn.Enable(false);
    };
    m_subscriptions.Listen(events.Undo.StepBack, disable);
    m_subscriptions.Listen(events.Undo.StepPartBack, disable);
    m_subscriptions.Listen(
        events.Board.LastCheckerMovedToHome, [&button](OwnerTypes) { button.Show(false); });
    m_subscriptions.Listen(events.Finish.GameFinished,
        [this](const auto&)
        {
            m_game.Views.EndTurn.Show(false);
            m_subscriptions.End();
        });
}

/// Before the game begins, its button belongs to the lessons.
void EndTurnController::ListenToButton()
{
    IBoardButton& button = m_game.Views.EndTurn;
    m_subscriptions.Listen(button.Clicked(), [this] { EndTurn(); });
    m_subscriptions.Listen(
        button.DisabledClicked(), [this] { m_game.Events.EndTurn.DisabledEndTurnButtonClicked.Raise(); });
}

void EndTurnController::OnBeforeActivatePlayer(PlayerBase& player)
{
    m_currentPlayer = &player;
    if (IsUserPlaying())
    {
        m_game.Views.EndTurn.SetParent(player.OwnerType());
        m_game.Views.EndTurn.Enable(false);
    }
    m_game.Views.EndTurn.Show(IsUserPlaying());
}

void EndTurnController::OnMovesEnded(bool skipButton)
{
    if (skipButton || !IsUserPlaying()) return EndTurn();

    if (!m_game.Board.Home(m_currentPlayer->OwnerType()).IsFull()) m_game.Views.EndTurn.Enable(true);
}

void EndTurnController::EndTurn()
{
    m_game.Views.EndTurn.Show(false);
    m_game.Hints.OnEndTurn(
        [this] {
            m_game.Events.EndTurn.MoveFinished.Raise({m_currentPlayer->OwnerType(), false});
        });
}

bool EndTurnController::IsUserPlaying() const
{
    return m_currentPlayer && m_currentPlayer->PlayedBy() == PlayerTypes::User;
}

} // namespace game
