#include "game/board/PipsLeft.h"

#include "profile/RoundSettings.h"

namespace game
{

PipsLeft::PipsLeft(GameContext& game) : m_game(game)
{
    UpdateMoves();
}

void PipsLeft::Subscribe()
{
    m_subscriptions.Listen(m_game.Board.Initialized, [this] { UpdateMoves(); });
    m_subscriptions.Listen(m_game.Events.Tutorial.CheckerMoved, [this](OwnerTypes, bool) { UpdateMoves(); });
    m_subscriptions.Listen(m_game.Events.Board.AfterPlayerMove, [this] { UpdateMoves(); });
    m_subscriptions.Listen(m_game.Events.Undo.StepBack, [this](const auto&) { UpdateMoves(); });
    m_subscriptions.Listen(
        m_game.Events.Finish.GameFinished, [this](const auto&) { m_isGameFinished = true; });
}

void PipsLeft::UpdateMoves()
{
    m_whiteMoves = m_game.Board.ToPosition(OwnerTypes::White).PipCount();
    m_blackMoves = m_game.Board.ToPosition(OwnerTypes::Black).PipCount();
    // The move that ends a game is counted after it was booked, when the match's record may be gone.
    if (!m_isGameFinished) m_game.Profile.RoundSettings.CurrentMovesLeftWhite = m_whiteMoves;
    m_game.Events.PipsLeftChanged.Raise({m_whiteMoves, m_blackMoves});
}

} // namespace game
