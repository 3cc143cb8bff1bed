#pragma once

#include "game/dices/RandomDices.h"

namespace game
{

class PlayerBase;

/// Where a game's throws come from, except the opening one.
class IRandomDicesGenerator
{
public:
    virtual ~IRandomDicesGenerator() = default;

    /// Once in a new game, when it is known who begins.
    virtual void OnFirstMove(bool) {}
    virtual RandomDices GetRandomDices(const PlayerBase& player) = 0;
};

} // namespace game
