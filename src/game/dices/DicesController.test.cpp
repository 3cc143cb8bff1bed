#include "game/HeadlessMatch.h"
#include "profile/LevelSettings.h"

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

TEST_CASE("DicesController: another throw takes the place of the player's, and counts")
{
    profile::ProfileRun run;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn({6, 6, 5, 5, 4, 4, 3, 3, 2, 2, 1, 1, 1, 1, 1}, std::vector(15, 19), 2, 1);
    DicesController& dices = match.Game().DicesController;
    PlayerBase& player = *match.Game().PlayersController.ActivePlayer();
    const auto& level = match.Profile().LevelSettings;
    const int thrown = level.MoveNumber;

    Dice& opponents = dices.GetDices(OwnerTypes::Black)[0];
    opponents.SetState(DiceStates::Active);
    CHECK_FALSE(dices.ReThrowDicesIfTheyDiffer(player, {1, 2}));
    CHECK(opponents.State() == DiceStates::Hidden);
    CHECK(level.MoveNumber == thrown);

    CHECK(dices.ReThrowDicesIfTheyDiffer(player, {3, 4}));
    CHECK(dices.GetDices(OwnerTypes::White)[0].State() == DiceStates::Hidden);
    CHECK(level.MoveNumber == thrown + 1);
    CHECK(level.ThrownDicesData().Value2 == 4);
    match.Frame();
    match.Move(6, 3);
    CHECK(player.DroppedDices.Dices == std::vector{4});

    dices.ReThrowRandomDices(player);
    CHECK(level.MoveNumber == thrown + 2);
    CHECK(player.DroppedDices.Has(level.ThrownDicesData().Value1));
    CHECK(player.DroppedDices.Dices.size() >= 2);
}

} // namespace game
