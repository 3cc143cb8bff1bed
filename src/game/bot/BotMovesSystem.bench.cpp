#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"

#include <benchmark/benchmark.h>

namespace game
{

namespace
{

void GamesOfHeuristicComputers(benchmark::State& state)
{
    engine::Random random(1);
    BotScoreSystemNew scores;
    BotMovesSystem player(scores);
    std::int64_t turns = 0;
    for (auto _ : state)
        turns += PlayGame({&player, &player}, 0, [&](int) { return RandomDices::Throw(random); }).Turns;
    state.SetItemsProcessed(state.iterations());
    state.counters["turns"] = benchmark::Counter(double(turns), benchmark::Counter::kAvgIterations);
}
BENCHMARK(GamesOfHeuristicComputers);

} // namespace

} // namespace game
