#include "modules/tournaments/screen/LeaderboardView.h"

#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "run/FrameTimes.h"

namespace modules::tournaments
{

namespace
{

/// Fifty players, one of whom climbs and falls from end to end, while the list follows.
void FramesOfALeaderboard(benchmark::State& state)
{
    shell::Options options;
    options.Scene = "Gallery";
    run::HeadlessGame game(options);
    game.Run(1);
    engine::Object& root = game.Running().Scenes().Find()->AddChild("Leaderboard");
    root.Add<engine::Canvas>();
    root.Place().SetSize({343, 419});
    auto& view = *engine::MakeFromTemplate("tournaments/leaderboard_phone", root).Find<LeaderboardView>();

    constexpr int Players = 50, FramesOfMovement = 64 * 3;
    std::vector<TournamentLeaderboardResponse> players;
    for (int i = 0; i < Players; ++i)
        players.push_back({.u = "Player number " + std::to_string(i), .ts = 10 * (Players - i), .tt = 1});
    players.push_back({.u = "me", .p = true, .tt = 1});
    run::FrameTimes frames(game, state);
    for (auto _ : state)
    {
        if (frames.Count() % FramesOfMovement == 0)
        {
            const bool climbs = frames.Count() / FramesOfMovement % 2 == 0;
            players.back().ts = climbs ? 495 : 5;
            view.ShowLeaderboard(LeaderboardData::From(players, LeaderboardType::total_score),
                {{TrophyType::Gold, 1}, {TrophyType::Silver, 2}}, {climbs ? Players : 1, 0}, false);
        }
        frames.Measure();
    }
}
BENCHMARK(FramesOfALeaderboard)->UseManualTime()->Iterations(5'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::tournaments
