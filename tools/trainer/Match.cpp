/*
 * Plays many games on all cores and averages how the first side fared. Threads share a counter of
 * games and the sums, all atomic, but each builds its own players. Every game seeds its dice from
 * its own number, so it doesn't matter which thread plays it.
 */
#include "tools/trainer/Match.h"

#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"
#include "tools/trainer/Dice.h"

namespace trainer
{

MatchResult PlayHeuristic(const game::BotAIData* network, int disadvantage, int games, std::uint64_t seed)
{
    std::atomic<int> nextGame = 0, won = 0, points = 0;
    const auto play = [&]
    {
        game::BotScoreSystemNew heuristic;
        std::unique_ptr<game::IBotScoreSystem> own;
        if (network) own = std::make_unique<game::BotScoreSystemAI>(*network);
        game::BotMovesSystem computer(own ? *own : heuristic), opponent(heuristic);

        for (int i; (i = nextGame++) < games;)
        {
            engine::Random random(seed + std::uint64_t(i));
            Dice dice(disadvantage, random);
            dice.BeginGame();
            const game::SelfPlayedGame game =
                game::PlayGame({&computer, &opponent}, i % 2, [&](int side) { return dice.Throw(side); });
            if (game.Winner == Dice::Computer) ++won;
            // A game lost for 2 points counts as -2.
            points += game.Winner == Dice::Computer ? game.Points : -game.Points;
        }
    };
    {
        // Leaving this block joins the threads, so the sums are complete when they are divided.
        std::vector<std::jthread> threads;
        for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
            threads.emplace_back(play);
    }
    return {double(won) / games, double(points) / games};
}

} // namespace trainer
