#include "game/HeadlessMatch.h"
#include "game/turn/Bot.h"
#include "profile/RoundSettings.h"
#include "profile/TutorialSettings.h"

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
    match.PlayUntil(
        [&] { return match.Game().PlayersController.ActivePlayer()->PlayedBy() == PlayerTypes::User; });
    CHECK(match.Game().PlayersController.ActivePlayer()->HasPossibleMove());
    CHECK_FALSE(cube.IsUsable()); // the computer has made a move of this turn
}

TEST_CASE("DoublingScoreController: the computer takes a double unless it is lost")
{
    struct Case
    {
        std::string_view Name;
        std::vector<int> User, Computer;
        bool IsTaken;
    };
    std::vector lastChecker(15, HomeOf(OwnerTypes::White)), tenPipsLeft(15, HomeOf(OwnerTypes::Black));
    lastChecker[0] = 0;
    tenPipsLeft[0] = tenPipsLeft[1] = 19;
    const Case cases[] = {
        {"an even race", std::vector(15, 5), std::vector(15, 18), true},
        {"far behind", std::vector(15, 2), std::vector(15, 18), false},
        {"a few pips behind, when the user is nearly home", lastChecker, tenPipsLeft, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        profile::ProfileRun run;
        run.Params.SetCubeVersion(1);
        HeadlessMatch match(run, GameplayType::PvB);
        match.StartTurn(c.User, c.Computer, 2, 1);
        const PlayerBase& computer = match.Game().PlayersController.OppositePlayer();
        CHECK(dynamic_cast<const Bot&>(computer).CanAcceptCube() == c.IsTaken);
    }
}

} // namespace game
