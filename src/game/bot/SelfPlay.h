#pragma once

#include "game/bot/BotMovesSystem.h"
#include "game/dices/RandomDices.h"

#include <functional>

namespace game
{

/// The board after a computer has played a throw, seen by the computer's side.
Position PlayThrow(const Position& position, RandomDices thrown, BotMovesSystem& player);

struct SelfPlayedGame
{
    int Winner = 0;
    int Points = 0;
    int Turns = 0;
};

/// Plays a whole game between two computers without a scene. `first` opens; `throwDices` is asked for each
/// side's throws, 0 or 1. The opening one is repeated until the dice differ.
SelfPlayedGame PlayGame(std::array<BotMovesSystem*, 2> players, int first,
    const std::function<RandomDices(int side)>& throwDices);

} // namespace game
