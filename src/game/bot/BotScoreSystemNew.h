#pragma once

#include "game/bot/IBotScoreSystem.h"

namespace game
{

/// What the heuristic computer likes and fears.
struct BotDifficulty
{
    float BlockBasis = 1.6f;
    float BlockDegree = 0.74f;
    int BlotThreshold = -1;
    float BlotPassed = 1.93f;
    float BlotNotPassed = 1.23f;
    float AllPassed = 0.26f;
};

/// The heuristic computer: likes rows of made points and a lead in the race, fears lonely checkers.
class BotScoreSystemNew final : public IBotScoreSystem
{
public:
    explicit BotScoreSystemNew(const BotDifficulty& difficulty = {});

    void BeginTurn(const Position& position) override;
    float GetScore(const Position& position) override;

private:
    float GetRaceScore(const Position& position) const;
    float GetContactScore(const Position& position, int opponentsRearmost) const;

    BotDifficulty m_difficulty;
    std::array<float, Position::CheckersCount / 2 + 1> m_blockScores; // by the number of points in a row
    float m_lead = 0;                                                 // in pips, when the turn began
};

} // namespace game
