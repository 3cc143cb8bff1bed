#include "game/HeadlessMatch.h"

namespace game
{

TEST_CASE("DoublingScoreController: the user doubles between their throw and their first move")
{
    profile::ProfileRun run;
    run.Profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = true;
    run.Profile.RoundSettings.SetDefaultPoints();
    run.Profile.RoundSettings.TargetPoints = 5;
    run.Profile.RoundSettings.IsCubeActivated = true;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn(std::vector(15, 5), std::vector(15, 17), 2, 1);
    const auto& cube = match.Table().Cube;
    CHECK(cube.IsUsable());
    CHECK(cube.Multiplier() == 2);

    match.Table().Board.Tap(5);
    match.Table().Board.Tap(2);
    REQUIRE(match.Game().BoardController.IsDoingMoveWithSeparateSteps);
    CHECK_FALSE(cube.IsUsable());
    for (int seconds = 0; seconds < 5; ++seconds)
        match.Frame();
    CHECK_FALSE(cube.IsUsable());

    match.Table().Undo.Press();
    for (int seconds = 0; seconds < 5; ++seconds)
        match.Frame();
    CHECK(cube.IsUsable());

    match.Table().Autocomplete.Press();
    CHECK_FALSE(cube.IsUsable());
    match.Table().Autocomplete.Press();
    while (match.Game().PlayersController.ActivePlayer()->HandleType() != PlayerTypes::User)
        match.Frame();
    CHECK(match.Game().PlayersController.ActivePlayer()->HasPossibleMove());
    CHECK_FALSE(cube.IsUsable()); // the computer has made a move of this turn
}

} // namespace game
