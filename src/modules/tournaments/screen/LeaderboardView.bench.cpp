#include "modules/tournaments/screen/LeaderboardView.h"

#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/PaintOrder.h"
#include "run/HeadlessGame.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace modules::tournaments
{

namespace
{

double LeaderboardThreadSeconds()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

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
    std::vector<double> frames;
    for (auto _ : state)
    {
        if (frames.size() % FramesOfMovement == 0)
        {
            const bool climbs = frames.size() / FramesOfMovement % 2 == 0;
            players.back().ts = climbs ? 495 : 5;
            view.ShowLeaderboard(LeaderboardData::From(players, LeaderboardType::total_score),
                {{TrophyType::Gold, 1}, {TrophyType::Silver, 2}}, {climbs ? Players : 1, 0}, false);
        }
        const double begin = LeaderboardThreadSeconds();
        game.Run(1.0 / 64);
        engine::PaintOrder order;
        order.Collect(game.Running().Scenes().Roots());
        benchmark::DoNotOptimize(order.Items().size());
        frames.push_back(LeaderboardThreadSeconds() - begin);
        state.SetIterationTime(frames.back());
    }
    std::ranges::sort(frames);
    state.counters["99 of 100 under (ms)"] = frames[frames.size() * 99 / 100] * 1000;
    state.counters["longest (ms)"] = frames.back() * 1000;
}
BENCHMARK(FramesOfALeaderboard)->UseManualTime()->Iterations(5'000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace modules::tournaments
