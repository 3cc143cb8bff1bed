#include "game/bot/ScoreSystemFactory.h"
#include "game/bot/SelfPlay.h"

#include <benchmark/benchmark.h>

namespace game
{

namespace
{

void GamesOfHeuristicComputers(benchmark::State& state)
{
    const auto scores = ScoreSystemFactory(BotVersions::NewStaticDifficulty).Create();
    BotMovesSystem player(*scores);
    engine::Random random(1);
    for (auto _ : state)
        PlayGame({&player, &player}, 0, [&](int) { return RandomDices::Throw(random); });
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(GamesOfHeuristicComputers);

/// The boards after each checker's move from the standard position, as a search would ask for them.
void PositionsOfTheNetwork(benchmark::State& state)
{
    ScoreSystemFactory factory(BotVersions::AI);
    const auto scores = factory.Create();
    std::vector<Position> boards;
    for (const int source : {23, 12, 7, 5})
        for (const int dice : {1, 2, 3, 4})
        {
            Position board = Position::Start();
            board.Move(source, dice);
            board.Move(12, 1);
            boards.push_back(board);
        }
    for (auto _ : state)
    {
        scores->BeginTurn(Position::Start());
        for (const Position& board : boards)
            benchmark::DoNotOptimize(scores->GetScore(board));
    }
    state.SetItemsProcessed(state.iterations() * std::int64_t(boards.size()));
}
BENCHMARK(PositionsOfTheNetwork);

void LongestSearchOfADoublet(benchmark::State& state, BotVersions version)
{
    // No board has more ways to play a doublet: 2,226.
    Position position;
    for (int point = 2; point < Position::PointsCount; ++point)
        position.Points[point] = point % 3 == 1 ? 0 : 1;
    const int ones[] = {1, 1, 1, 1};

    ScoreSystemFactory factory(version);
    const auto scores = factory.Create();
    BotMovesSystem player(*scores);
    for (auto _ : state)
        benchmark::DoNotOptimize(player.GetMovesSequence(position, ones));
}
BENCHMARK_CAPTURE(LongestSearchOfADoublet, Heuristic, BotVersions::NewStaticDifficulty);
BENCHMARK_CAPTURE(LongestSearchOfADoublet, Network, BotVersions::AI);

} // namespace

} // namespace game
