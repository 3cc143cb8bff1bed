#pragma once

#include "game/dices/SmartDices.h"

#include <map>

namespace smart_dice
{

/// By their pips: some hundred different sets each, thrown like fair dice. Always the same ones.
std::map<std::uint8_t, std::vector<game::SmartDiceSet>> ThrowSets();

} // namespace smart_dice
