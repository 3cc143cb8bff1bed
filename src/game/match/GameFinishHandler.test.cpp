#include "game/HeadlessMatch.h"
#include "profile/LevelSettings.h"

namespace game
{

TEST_CASE("GameFinishHandler: a game that is ended by force is a plain win, once")
{
    profile::ProfileRun run;
    HeadlessMatch match(run, GameplayType::PvB);
    match.StartTurn(std::vector(15, 0), std::vector(15, 19), 2, 1);
    profile::BoardData gammon;
    gammon.WhiteCheckers.assign(15, HomeOf(OwnerTypes::White));
    gammon.BlackCheckers.assign(15, 19);
    match.Game().Board().Init(gammon);
    match.Profile().LevelSettings.Cube = 2;
    const auto& round = match.Profile().RoundSettings;
    GameFinishHandler& handler = match.Game().GameFinishHandler;

    int announced = 0;
    const engine::Subscription finished =
        match.Game().Events().Finish.GameOver.Subscribe([&announced] { ++announced; });
    handler.FinishWithoutBooking();
    CHECK(announced == 1);
    CHECK(round.GamesPlayed() == 0);

    std::vector<GameFinishedEventData> results;
    const auto note = [&results](const GameFinishedEventData& result) { results.push_back(result); };
    handler.BookPlainWin(true, note);
    handler.BookPlainWin(false, note);
    handler.FinishByGameRules(false);
    REQUIRE(results.size() == 1);
    CHECK(results[0].PlayerWon);
    CHECK(results[0].Score == 2);
    CHECK(round.UserPoints == 2);
    CHECK(round.GamesPlayed() == 1);
    CHECK(round.UserMarsWins == 0);
    CHECK_FALSE(match.Result);
    CHECK(announced == 1);
}

} // namespace game
