#pragma once

#include "game/Position.h"

namespace game
{

/// Says how good a board is after a side's own move, seen by that side.
class IBotScoreSystem
{
public:
    virtual ~IBotScoreSystem() = default;

    /// Called once before the boards of a turn are scored.
    virtual void BeginTurn(const Position& position) = 0;
    /// Higher is better.
    virtual float GetScore(const Position& position) = 0;
};

} // namespace game
