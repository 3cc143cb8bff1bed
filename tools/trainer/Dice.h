#pragma once

#include "game/dices/SmartDices.h"

#include <array>
#include <map>

namespace trainer
{

/// The throws of one game after another: fair ones, or from the sets that the game prepares when it favours
/// the player.
class Dice
{
public:
    static constexpr int Computer = 0;
    static constexpr int Player = 1;

    /// The player's sets play `advantage` pips more than the computer's.
    Dice(int advantage, engine::Random& random) : m_advantage(advantage), m_random(random) {}

    void BeginGame();
    game::RandomDices Throw(int side);

private:
    void TakeSets(game::SmartDiceBegin begin);

    int m_advantage;
    engine::Random& m_random;
    std::array<game::SmartDiceSet, 2> m_sets;
    std::array<std::size_t, 2> m_thrown{};
};

} // namespace trainer
