#include "game/HeadlessMatch.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"

namespace game
{

namespace
{

const std::vector UsersRace{5, 5, 5, 4, 4, 4, 3, 3, 3, 2, 2, 2, 1, 1, 1};
const std::vector ComputersRace{18, 18, 18, 19, 19, 19, 20, 20, 20, 21, 21, 21, 22, 22, 22};

float GameSpeed()
{
    return engine::Host::Current().GameTime().Scale();
}

} // namespace

TEST_CASE("AutocompleteController: a tap that can't be paid changes nothing")
{
    profile::ProfileRun run;
    run.Params.SetAutoCompleteRewardedEnabled(true);
    run.Profile.GameSettings.AutoCompleteCount = 0;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn(UsersRace, ComputersRace, 5, 4);
    match.Move(4, HomeOf(OwnerTypes::White));
    match.Move(3, HomeOf(OwnerTypes::White));
    REQUIRE(match.Table().EndTurn.IsUsable());

    match.Table().Autocomplete.Press();
    CHECK_FALSE(match.Game().AutocompleteController.IsActivated());
    CHECK(match.Table().EndTurn.IsUsable()); // it is still the user's turn
    CHECK_FALSE(run.Profile.LevelSettings.AutocompletePauseUsed);
    CHECK(GameSpeed() == 1);

    run.Profile.GameSettings.AutoCompleteCount = 1;
    match.Table().Autocomplete.Press();
    CHECK(match.Game().AutocompleteController.IsActivated());
    CHECK(run.Profile.GameSettings.AutoCompleteCount == 0);
    match.Table().Autocomplete.Press();
    match.Table().Autocomplete.Press();
    CHECK(match.Game().AutocompleteController.IsActivated()); // paid for the whole game
    CHECK(run.Profile.LevelSettings.AutocompletePauseUsed);
}

TEST_CASE("AutocompleteController: nobody takes over while a checker is on its way from die to die")
{
    profile::ProfileRun run;
    run.Profile.TutorialSettings.AppWasInstalledAfterNewOnboarding = true;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn(UsersRace, ComputersRace, 2, 1);
    match.Table().Board.Tap(5);
    match.Table().Board.Tap(2);
    REQUIRE(match.Game().BoardController.IsDoingMoveWithSeparateSteps);
    match.Table().Autocomplete.Press();
    CHECK_FALSE(match.Game().AutocompleteController.IsActivated());
    match.PlayUntil([&] { return !match.Game().BoardController.IsDoingMoveWithSeparateSteps; });
    CHECK(match.Game().Board().Station(2).CheckersCount() == 4);
    match.Table().Autocomplete.Press();
    CHECK(match.Game().AutocompleteController.IsActivated());
}

TEST_CASE("AutocompleteController: time runs faster before the computer may double, and ends with the game")
{
    profile::ProfileRun run;
    run.Profile.RoundSettings.SetDefaultPoints();
    run.Profile.RoundSettings.TargetPoints = 5;
    run.Profile.RoundSettings.IsCubeActivated = true;
    HeadlessMatch match(run, GameplayType::PvB);
    std::vector almostHome(15, 24);
    almostHome[0] = almostHome[1] = almostHome[2] = 23;
    match.StartTurn(UsersRace, almostHome, 5, 4);
    match.Move(4, HomeOf(OwnerTypes::White));
    match.Move(3, HomeOf(OwnerTypes::White));

    std::optional<float> scaleAtDouble;
    std::optional<bool> isActiveAtEnd;
    const auto proposed = match.Game().Events().Cube.DoubleScoreProposed.Subscribe(
        [&](const auto&) { scaleAtDouble = GameSpeed(); });
    const auto finished = match.Game().Events().Finish.GameFinished.Subscribe(
        [&](const auto&) { isActiveAtEnd = match.Game().AutocompleteController.IsActivated(); });
    match.Table().Autocomplete.Press();
    CHECK(scaleAtDouble == 3);
    match.PlayUntil([&] { return match.Result.has_value(); });
    CHECK(isActiveAtEnd == false);
}

} // namespace game
