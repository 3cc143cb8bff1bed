#include "bindings/daily_challenge/DailyChallengeWrapper.h"
#include "core/di/ProjectContext.h"
#include "game/GameModeController.h"
#include "run/TapPlayer.h"

#include <doctest/doctest.h>

namespace bindings
{

TEST_CASE("Daily level: left in the middle, lost and won, it counts for its day")
{
    run::HeadlessGame game({.SkipsLessons = true, .Scene = "Menu"});
    game.Run(2);
    auto& daily = core::Need<DailyChallengeWrapper>();
    auto& progress = daily.Controller().Data;
    const engine::DateTime day = modules::daily_challenge::Today();
    auto& games = core::Need<game::GameModeController>();
    const auto play = [&](engine::DateTime date)
    {
        games.StartGame(std::make_shared<DailyChallengeGameData>(daily.AppStateSender(), date));
        game.Run(3);
    };

    play(day);
    CHECK(games.GameData().LevelId > 1200);
    CHECK(progress.GetProgressForDay(day) == 0.05f); // begun, though nothing has moved
    run::TapPlayer player(game);
    for (int step = 0; step < 60; ++step)
        player.Step();
    player.PlayUntil("RollButton");
    game.Tap("RollButton"); // from where it will go on
    game.Run(2);
    const float left = progress.GetProgressForDay(day);
    CHECK(left > 0);
    CHECK(left < 1);
    games.OpenMainWindow();
    game.Run(2);
    play(day);
    CHECK_FALSE(games.IsNewGame());
    CHECK(progress.GetProgressForDay(day) == doctest::Approx(left));

    game.SetClock(day.AddDays(1).AddSeconds(60));
    player.PlayUntil("StarFill");
    CHECK(progress.GetProgressForDay(day) == (games.GameData().LevelProgress == 1 ? 1 : 0));
    CHECK(progress.GetProgressForDay(day.AddDays(1)) == 0);

    std::set<float> results;
    for (int earlier = 1; earlier <= 20 && results.size() < 2; ++earlier)
    {
        const engine::DateTime date = day.AddDays(-earlier);
        play(date);
        player.PlayUntil("StarFill");
        results.insert(progress.GetProgressForDay(date));
    }
    CHECK(results == std::set<float>{0, 1});
}

} // namespace bindings
