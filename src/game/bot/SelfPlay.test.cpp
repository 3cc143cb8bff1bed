#include "game/bot/SelfPlay.h"

#include "game/bot/BotScoreSystemNew.h"

#include <doctest/doctest.h>

namespace game
{

TEST_CASE("SelfPlay: ten thousand games without a broken rule")
{
    BotScoreSystemNew scores;
    BotMovesSystem player(scores);
    engine::Random random(7);
    const auto countCheckers = [](const Position& position)
    {
        int checkers = position.OnBar + position.BorneOff;
        for (const int onPoint : position.Points)
            checkers += std::max(onPoint, 0);
        return checkers;
    };

    int broken = 0, longest = 0;
    for (int game = 0; game < 10000; ++game)
    {
        int turns = 0;
        for (Position position = Position::Start(); !position.IsHomeFull(); ++turns)
        {
            if (turns > 0) position = position.Turned();
            const RandomDices thrown = RandomDices::Throw(random);
            const Position after = PlayThrow(position, thrown, player);
            const int pips = (thrown.First + thrown.Second) * (thrown.IsDoublet() ? 2 : 1);
            const int played = position.PipCount() - after.PipCount();
            const bool isRight = countCheckers(after) == 15 && countCheckers(after.Turned()) == 15 &&
                                 played >= 0 && played <= pips &&
                                 after.OpponentBorneOff == position.OpponentBorneOff;
            if (!isRight) ++broken;
            position = after;
        }
        longest = std::max(longest, turns);
    }
    CHECK(broken == 0);
    CHECK(longest < 500);
}

TEST_CASE("SelfPlay: a seed plays the same games")
{
    const auto play = [](std::uint64_t seed)
    {
        BotScoreSystemNew scores;
        BotMovesSystem player(scores);
        engine::Random random(seed);
        std::vector<int> results;
        for (int i = 0; i < 50; ++i)
        {
            const SelfPlayedGame game =
                PlayGame({&player, &player}, i % 2, [&](int) { return RandomDices::Throw(random); });
            results.insert(results.end(), {game.Winner, game.Points, game.Turns});
        }
        return results;
    };
    CHECK(play(3) == play(3));
    CHECK(play(3) != play(4));
}

} // namespace game
