#include "game/bot/BotScoreSystemAI.h"

namespace game
{

void BotScoreSystemAI::BeginTurn(const Position& position)
{
    m_turnStart = position;
    const BoardInputs inputs({}, position);
    for (std::size_t i = 0; i < m_startSums.size(); ++i)
    {
        Lanes sum = m_data.Hidden0Bias[i] + m_data.Hidden0Weight[m_sideInput][i];
        for (const InputChange& input : inputs)
            sum += input.By * m_data.Hidden0Weight[input.Input][i];
        m_startSums[i] = sum;
    }
}

float BotScoreSystemAI::GetScore(const Position& position)
{
    const BoardInputs changes(m_turnStart, position);
    Lanes answers{};
    constexpr std::size_t AtOnce = 4; // as many sums as stay in registers
    for (std::size_t i = 0; i < m_startSums.size(); i += AtOnce)
    {
        std::array<Lanes, AtOnce> sums;
        for (std::size_t k = 0; k < AtOnce; ++k)
            sums[k] = m_startSums[i + k];
        for (const InputChange& change : changes)
            for (std::size_t k = 0; k < AtOnce; ++k)
                sums[k] += change.By * m_data.Hidden0Weight[change.Input][i + k];
        for (std::size_t k = 0; k < AtOnce; ++k)
        {
            BotAIData::Sigmoid(sums[k]);
            answers += sums[k] * m_data.Output0Weight[i + k];
        }
    }
    Lanes answer = Lanes{} + m_data.Output0Bias;
    for (int lane = 0; lane < BotAIData::LanesCount; ++lane)
        answer += answers[lane];
    BotAIData::Sigmoid(answer);
    return answer[0];
}

} // namespace game
