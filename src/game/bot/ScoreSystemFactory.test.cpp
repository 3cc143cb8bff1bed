#include "game/bot/ScoreSystemFactory.h"

#include "engine/TestHost.h"
#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"

#include <doctest/doctest.h>

namespace game
{

namespace
{

/// Of 400 games with fair dice.
int ScoreSystemTestWins(IBotScoreSystem& scores)
{
    BotScoreSystemNew heuristic;
    BotMovesSystem computer(scores), opponent(heuristic);
    engine::Random random(6);
    int wins = 0;
    for (int i = 0; i < 400; ++i)
        if (PlayGame({&computer, &opponent}, i % 2, [&](int) { return RandomDices::Throw(random); }).Winner ==
            0)
            ++wins;
    return wins;
}

} // namespace

TEST_CASE("ScoreSystemFactory: every network beats the heuristic, which stands in for a missing one")
{
    engine::TestHost host;
    for (const auto version :
        {BotVersions::AI, BotVersions::AISmartDicePips8, BotVersions::AISmartDicePips16})
    {
        CAPTURE(int(version));
        ScoreSystemFactory factory(version);
        CHECK(ScoreSystemTestWins(*factory.Create()) > 280);

        ScoreSystemFactory withoutFile(version, [](std::string_view) { return std::string(); });
        CHECK(dynamic_cast<BotScoreSystemNew*>(withoutFile.Create().get()));
        CHECK(host.TakeErrors().size() == 1);
    }
}

TEST_CASE("ScoreSystemFactory: a trained computer bears off all the checkers that it can")
{
    engine::TestHost host;
    ScoreSystemFactory factory(BotVersions::AI);
    const auto trained = factory.Create();
    BotScoreSystemNew heuristic;
    BotMovesSystem computer(*trained), greedy(heuristic);
    engine::Random random(8);
    int races = 0, badTurns = 0;
    for (int game = 0; game < 50; ++game)
        for (Position position = Position::Start(); !position.IsHomeFull(); position = position.Turned())
        {
            const RandomDices thrown = RandomDices::Throw(random);
            const Position after = PlayThrow(position, thrown, computer);
            if (position.HavePassed())
            {
                ++races;
                if (after.BorneOff < PlayThrow(position, thrown, greedy).BorneOff) ++badTurns;
            }
            position = after;
            if (position.IsHomeFull()) break;
        }
    CHECK(races > 500);
    CHECK(badTurns == 0);
}

TEST_CASE("ScoreSystemFactory: which network is read")
{
    struct Case
    {
        BotVersions Version;
        std::vector<std::string> Read; // for a computer opponent, then for autocomplete
    };
    const Case cases[] = {
        {BotVersions::NewStaticDifficulty, {}},
        {BotVersions::AI, {"networks/plain"}},
        {BotVersions::AISmartDicePips8, {"networks/smart_dice_8", "networks/plain"}},
        {BotVersions::AISmartDicePips16, {"networks/smart_dice_16", "networks/plain"}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(int(c.Version));
        std::vector<std::string> read;
        ScoreSystemFactory factory(c.Version,
            [&](std::string_view name)
            {
                read.emplace_back(name);
                return engine::ReadAsset(name);
            });
        factory.Create();
        factory.CreateForAutocomplete();
        CHECK(read == c.Read);
        CHECK(IsBotVersionValid(int(c.Version)));
    }
    CHECK_FALSE(IsBotVersionValid(2));
}

} // namespace game
