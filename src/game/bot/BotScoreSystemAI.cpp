#include "game/bot/BotScoreSystemAI.h"

namespace game
{

using Lanes = BotAIData::Lanes;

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
    for (std::size_t i = 0; i < m_startSums.size(); i += 4)
    {
        Lanes sums[] = {m_startSums[i], m_startSums[i + 1], m_startSums[i + 2], m_startSums[i + 3]};
        for (const InputChange& change : changes)
        {
            const Lanes* weights = &m_data.Hidden0Weight[change.Input][i];
            sums[0] += change.By * weights[0];
            sums[1] += change.By * weights[1];
            sums[2] += change.By * weights[2];
            sums[3] += change.By * weights[3];
        }
        for (int k = 0; k < 4; ++k)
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
