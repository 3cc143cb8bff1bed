#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"

#include <benchmark/benchmark.h>

namespace game
{

namespace
{

void PositionsOfTheNetwork(benchmark::State& state)
{
    engine::Random random(1);
    auto data = std::make_unique<BotAIData>();
    for (auto& column : data->Hidden0Weight)
        for (auto& lanes : column)
            for (int lane = 0; lane < 8; ++lane)
                lanes[lane] = random.Range(-0.1f, 0.1f);
    BotScoreSystemAI scores(*data);
    struct Counter : IBotScoreSystem
    {
        IBotScoreSystem& scores;
        std::int64_t count = 0;
        explicit Counter(IBotScoreSystem& s) : scores(s) {}
        void BeginTurn(const Position& p) override { scores.BeginTurn(p); }
        float GetScore(const Position& p) override
        {
            ++count;
            return scores.GetScore(p);
        }
    } counter(scores);
    BotMovesSystem player(counter);
    for (auto _ : state)
        PlayGame({&player, &player}, 0, [&](int) { return RandomDices::Throw(random); });
    state.SetItemsProcessed(counter.count);
}
BENCHMARK(PositionsOfTheNetwork);

} // namespace

} // namespace game
