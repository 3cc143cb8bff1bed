#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/BotScoreSystemNew.h"
#include "game/bot/SelfPlay.h"

#include <doctest/doctest.h>

namespace game
{

namespace
{

/// The inputs of a board, and what a network answers when it is worked out number by number.
struct PlainTestNetwork
{
    std::array<double, BotAIData::InputsCount> Inputs{};

    explicit PlainTestNetwork(const Position& position)
    {
        const auto setPoint = [this](int input, int checkers)
        {
            for (int i = 0; i < std::min(checkers, 3); ++i)
                Inputs[input + i] = 1;
            if (checkers > 3) Inputs[input + 3] = (checkers - 3) / 2.0;
        };
        for (int point = 0; point < 24; ++point)
        {
            setPoint(4 * point, position.Points[point]);
            setPoint(98 + 4 * point, -position.Points[point]);
        }
        Inputs[96] = position.OnBar * 0.5;
        Inputs[97] = position.BorneOff / 15.0;
        Inputs[194] = position.OpponentOnBar * 0.5;
        Inputs[195] = position.OpponentBorneOff / 15.0;
        Inputs[196] = 1;
    }

    double Answer(const BotAIData& network) const
    {
        const auto unit = [](const BotAIData::Hidden& units, int i) { return double(units[i / 8][i % 8]); };
        double answer = network.Output0Bias;
        for (int i = 0; i < BotAIData::HiddenCount; ++i)
        {
            double hidden = unit(network.Hidden0Bias, i);
            for (int input = 0; input < BotAIData::InputsCount; ++input)
                hidden += Inputs[input] * unit(network.Hidden0Weight[input], i);
            answer += unit(network.Output0Weight, i) / (std::exp(-hidden) + 1);
        }
        return 1 / (std::exp(-answer) + 1);
    }
};

} // namespace

TEST_CASE("BotScoreSystemAI: answers like the network worked out number by number")
{
    engine::Random random(4);
    const auto network = std::make_unique<BotAIData>();
    for (float& weight : network->Weights())
        weight = random.Range(-0.5f, 0.5f);
    BotScoreSystemAI scores(*network);
    BotScoreSystemNew heuristic;
    BotMovesSystem player(heuristic);
    double worst = 0;
    for (int game = 0; game < 10; ++game)
        for (Position position = Position::Start();; position = position.Turned())
        {
            scores.BeginTurn(position);
            position = PlayThrow(position, RandomDices::Throw(random), player);
            const double difference = scores.GetScore(position) - PlainTestNetwork(position).Answer(*network);
            worst = std::max(worst, std::abs(difference));
            if (position.IsHomeFull()) break;
        }
    CHECK(worst < 1e-6);
}

TEST_CASE("BotAIData: sigmoid, also far out")
{
    BotAIData::Lanes x{-1000, -20, -1, 0, 1, 20, 1000, 3};
    BotAIData::Sigmoid(x);
    const double expected[] = {0, 2.0611536e-9, 0.26894142, 0.5, 0.73105858, 1, 1, 0.95257413};
    for (int i = 0; i < BotAIData::LanesCount; ++i)
        CHECK(std::abs(x[i] - expected[i]) < 1e-7);
}

TEST_CASE("BotAIData: a file of another size is refused")
{
    CHECK_THROWS(BotAIData::Read("short"));
    CHECK_THROWS(BotAIData::Read(std::string(sizeof(BotAIData), '\0')));
}

} // namespace game
