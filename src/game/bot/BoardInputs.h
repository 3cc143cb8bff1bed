#pragma once

#include "game/Position.h"

namespace game
{

struct InputChange
{
    int Input = 0;
    float By = 0;
};

/// What differs in a network's inputs between two boards; between an empty one and a board: all its inputs.
/// An input may be named more than once.
///
/// A point has four inputs: the first three checkers switch on one each, every further one adds a half to the
/// fourth. Then come a half for each checker on the bar and the share borne off. The opponent has the same
/// inputs once more.
class BoardInputs
{
public:
    static constexpr int Bar = 4 * Position::PointsCount;
    static constexpr int BorneOff = Bar + 1;
    static constexpr int Opponent = BorneOff + 1;

    /// Not among the changes: the first is always 1. The second takes its place in training for the side that
    /// throws the better dice, and is never used in play.
    static constexpr int Side = 2 * Opponent;
    static constexpr int SideWithBetterDice = Side + 1;

    BoardInputs(const Position& from, const Position& to);

    const InputChange* begin() const { return m_changes.data(); }
    const InputChange* end() const { return m_changes.data() + m_count; }

private:
    void AddPoint(int point, int checkers, int checkersAfter);
    void Add(int input, float by) { m_changes[m_count++] = {input, by}; }

    std::array<InputChange, 4 * Position::CheckersCount + 4> m_changes; // each checker may leave and arrive
    int m_count = 0;
};

} // namespace game
