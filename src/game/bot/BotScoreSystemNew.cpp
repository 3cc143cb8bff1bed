#include "game/bot/BotScoreSystemNew.h"

namespace game
{

BotScoreSystemNew::BotScoreSystemNew(const BotDifficulty& difficulty) : m_difficulty(difficulty)
{
    for (std::size_t points = 0; points < m_blockScores.size(); ++points)
        m_blockScores[points] = std::pow(difficulty.BlockBasis * float(points), difficulty.BlockDegree);
}

void BotScoreSystemNew::BeginTurn(const Position& position)
{
    m_lead = float(position.Turned().PipCount() - position.PipCount());
}

float BotScoreSystemNew::GetScore(const Position& position)
{
    const auto& points = position.Points;
    int rearmost = Position::PointsCount - 1, opponentsRearmost = 0;
    while (rearmost > 0 && points[rearmost] <= 0)
        --rearmost;
    while (opponentsRearmost < Position::PointsCount - 1 && points[opponentsRearmost] >= 0)
        ++opponentsRearmost;

    const bool isRace = rearmost < opponentsRearmost && position.OnBar == 0 && position.OpponentOnBar == 0;
    return m_lead + (isRace ? GetRaceScore(position) : GetContactScore(position, opponentsRearmost));
}

float BotScoreSystemNew::GetRaceScore(const Position& position) const
{
    int atHome = position.BorneOff;
    for (int point = 0; point < Position::HomePointsCount; ++point)
        atHome += std::max<int>(position.Points[point], 0);
    return float(100 * position.BorneOff + 50 * atHome);
}

float BotScoreSystemNew::GetContactScore(const Position& position, int opponentsRearmost) const
{
    const int reachableFrom = position.OpponentOnBar > 0 ? Position::PointsCount : opponentsRearmost;
    float score = 0;
    int pointsInRow = 0;
    for (int point = Position::PointsCount - 1; point >= 0; --point)
    {
        const int checkers = position.Points[point];
        if (checkers > 1)
        {
            ++pointsInRow;
            continue;
        }
        if (pointsInRow > 0) score += m_blockScores[std::exchange(pointsInRow, 0)];

        const int progress = Position::PointsCount - 1 - point;
        if (checkers == 1 && progress > m_difficulty.BlotThreshold)
            score -= float(progress) /
                     (point >= reachableFrom ? m_difficulty.BlotNotPassed : m_difficulty.BlotPassed);
    }
    if (pointsInRow > 0) score += m_blockScores[pointsInRow];
    if (reachableFrom > 0) score += m_difficulty.AllPassed * m_lead;
    return score;
}

} // namespace game
