#pragma once

#include "game/dices/IRandomDicesGenerator.h"
#include "game/dices/SmartDices.h"

#include <memory>

namespace game
{

struct GameContext;

/// What the configuration wants for this kind of game: prepared sets, or one doublet in every six throws.
std::unique_ptr<IRandomDicesGenerator> CreateRandomDicesGenerator(GameContext& game);

bool IsPlayedWithSmartDices(const GameContext& game);
/// Draws sets for both sides and keeps them with the game. False when there are none to be had.
bool SelectSetForPlayerAndBot(GameContext& game, SmartDiceBegin begin);

} // namespace game
