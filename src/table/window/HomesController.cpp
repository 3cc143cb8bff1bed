/*
 * Passes fresh checker counts to the homes whenever a checker moves, a step is taken back or the
 * board is initialised. The handlers all end in Update, which asks the board anew instead of
 * keeping a tally, so calling it more often does no harm. Moves and undos are shown with a motion,
 * while construction and initialisation set the state at once.
 */
#include "table/window/HomesController.h"

namespace table
{

HomesController::HomesController(game::Board& board, game::GameEvents& events) : m_board(board)
{
    m_subscriptions.Listen(board.Initialized, [this] { UpdateAll(false); });
    m_subscriptions.Listen(events.Board.CheckerMoved,
        [this](const game::CheckerMovedEventData& data) { OnCheckerMoved(data.OwnerType, data.HasBeat); });
    m_subscriptions.Listen(events.Tutorial.CheckerMoved,
        [this](game::OwnerTypes owner, bool hasBeat) { OnCheckerMoved(owner, hasBeat); });
    m_subscriptions.Listen(events.Undo.StepBack, [this](const auto&) { UpdateAll(true); });
    UpdateAll(false);
}

void HomesController::OnCheckerMoved(game::OwnerTypes owner, bool hasBeat)
{
    Update(owner, true);
    // A hit changes the other side's checkers too, so its counts are stale as well.
    if (hasBeat) Update(GetOppositeOwnerType(owner), true);
}

void HomesController::Update(game::OwnerTypes owner, bool isAnimated)
{
    game::Home& home = m_board.Home(owner);
    // Checkers in the home no longer count as on the board: with 15 in all and 3 there, 12 remain.
    const int checkersOnBoard = int(profile::BoardData::CheckersCount) - home.CheckersCount();
    home.SetCheckersLeftToOpen(m_board.GetHomeCheckersCount(owner), checkersOnBoard, isAnimated);
}

void HomesController::UpdateAll(bool isAnimated)
{
    Update(game::OwnerTypes::White, isAnimated);
    Update(game::OwnerTypes::Black, isAnimated);
}

} // namespace table
