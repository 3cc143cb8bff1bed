#pragma once

#include "game/bot/BotScoreSystemAI.h"
#include "game/bot/BotScoreSystemNew.h"

namespace game
{

/// How a trained computer chooses. Near a sure win or loss its network no longer tells moves apart, and bears
/// off badly: once the sides have passed each other, the heuristic chooses.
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
    BotScoreSystemNew m_race;
    bool m_havePassed = false;
};

} // namespace game
