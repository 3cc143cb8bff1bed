#include "game/HeadlessMatch.h"

namespace game
{

TEST_CASE("DicesController: the dice stay until the last checker that they moved has landed")
{
    profile::ProfileRun run;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn({6, 6, 5, 5, 4, 4, 3, 3, 2, 2, 1, 1, 1, 1, 1}, std::vector(15, 19), 2, 1);
    match.Move(6, 4);
    match.Move(4, 3);
    auto& board = match.Table().Board;
    const auto isHidden = [&] { return board.Dices[0].front().State == DiceStates::Hidden; };
    ++board.MovingCheckers;
    match.Table().EndTurn.Press();
    match.Frame();
    CHECK_FALSE(isHidden());
    --board.MovingCheckers;
    match.Frame();
    CHECK(isHidden());
}

} // namespace game
