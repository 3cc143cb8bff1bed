#include "table/window/HomesController.h"

namespace table
{

HomesController::HomesController(game::Game& game)
    : m_board(game.Board()), m_checkerMoved(game.Events().Board.CheckerMoved.Subscribe(
                                 [this](const game::CheckerMovedEventData& data)
                                 {
                                     Update(data.OwnerType, true);
                                     if (data.HasBeat) Update(GetOppositeOwnerType(data.OwnerType), true);
                                 })),
      m_stepBack(game.Events().Undo.StepBack.Subscribe([this](const auto&) { UpdateAll(true); }))
{
    UpdateAll(false);
}

void HomesController::Update(game::OwnerTypes owner, bool isAnimated)
{
    game::Home& home = m_board.Home(owner);
    const int checkersOnBoard = int(profile::BoardData::CheckersCount) - home.CheckersCount();
    home.SetCheckersLeftToOpen(m_board.GetHomeCheckersCount(owner), checkersOnBoard, isAnimated);
}

void HomesController::UpdateAll(bool isAnimated)
{
    Update(game::OwnerTypes::White, isAnimated);
    Update(game::OwnerTypes::Black, isAnimated);
}

} // namespace table
