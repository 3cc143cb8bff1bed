#pragma once

#include "game/bot/BoardInputs.h"
#include "game/bot/BotAIData.h"
#include "game/bot/IBotScoreSystem.h"

namespace game
{

/// Scores boards with a network: what the board is worth to the side that has just moved, from 0 to 1.
class BotScoreSystemAI final : public IBotScoreSystem
{
public:
    explicit BotScoreSystemAI(const BotAIData& data, int sideInput = BoardInputs::Side)
        : m_data(data), m_sideInput(sideInput)
    {
    }

    void BeginTurn(const Position& position) override;
    float GetScore(const Position& position) override;

    /// What the hidden units were given for the board that the turn began with. The trainer learns from it.
    const BotAIData::Hidden& HiddenSums() const { return m_startSums; }

private:
    using Lanes = BotAIData::Lanes;

    const BotAIData& m_data;
    int m_sideInput;
    Position m_turnStart;
    BotAIData::Hidden m_startSums{}; // of the weighted inputs when the turn began
};

} // namespace game
