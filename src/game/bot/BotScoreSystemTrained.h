#pragma once

#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/IBotScoreSystem.h"

namespace game
{

/// Neither side can hit any more: brings the checkers home without wasting pips, then bears off all it can.
class BotScoreSystemRace final : public IBotScoreSystem
{
public:
    void BeginTurn(const Position&) override {}
    float GetScore(const Position& position) override
    {
        constexpr int OpponentsHome = Position::PointsCount - Position::HomePointsCount;
        // Measured: a step over a border is worth pips, and at home each point wants a checker for its throw.
        constexpr float HomeBorder = 2, OpponentsBorder = 1, EmptyPoint = 0.05f;
        float score = 100.f * float(position.BorneOff);
        for (int point = 0; point < Position::PointsCount; ++point)
        {
            const auto checkers = float(std::max<int>(position.Points[point], 0));
            if (point >= Position::HomePointsCount)
                score -= checkers * (float(point + 1 - Position::HomePointsCount) + HomeBorder +
                                        (point < OpponentsHome ? 0 : OpponentsBorder));
            else if (checkers == 0)
                score -= EmptyPoint;
        }
        return score;
    }
};

/// How a trained computer chooses. Near a sure win or loss its network no longer tells moves apart, and bears
/// off badly: once the sides have passed each other, only the way home counts.
class BotScoreSystemTrained final : public IBotScoreSystem
{
public:
    explicit BotScoreSystemTrained(const BotAIData& data) : m_network(data) {}

    void BeginTurn(const Position& position) override
    {
        m_havePassed = position.HavePassed();
        Chosen().BeginTurn(position);
    }
    float GetScore(const Position& position) override { return Chosen().GetScore(position); }

private:
    IBotScoreSystem& Chosen()
    {
        if (m_havePassed) return m_race;
        return m_network;
    }

    BotScoreSystemAI m_network;
    BotScoreSystemRace m_race;
    bool m_havePassed = false;
};

} // namespace game
