#pragma once

#include "game/bot/BotAIData.h"

#include <cstdint>

namespace trainer
{

struct MatchResult
{
    double Won = 0;    // of one game
    double Points = 0; // a game, less those of the other side
};

/// Lets the network's computer play the heuristic one, each opening every second game, on all cores. Its dice
/// are worse by `disadvantage` pips a set. Without a network both are heuristic.
MatchResult PlayHeuristic(const game::BotAIData* network, int disadvantage, int games, std::uint64_t seed);

} // namespace trainer
