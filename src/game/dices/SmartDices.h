#pragma once

#include "game/dices/RandomDices.h"

#include <cstdint>
#include <vector>

namespace game
{

/// Six prepared throws as twelve dice.
using SmartDiceSet = std::vector<std::uint8_t>;

inline constexpr int SmartDiceThrowsCount = 6;

/// All six throws are there, and all are dice.
bool IsWhole(const SmartDiceSet& set);

/// Sets are sorted by the pips that they play, so doublets count twice.
int SmartDicePips(const SmartDiceSet& set);
inline constexpr int SmartDiceMinPips = 26;
inline constexpr int SmartDiceMaxPips = 72;

/// How much luck the player and the computer get.
struct SmartDiceRange
{
    int PlayerMin = 31;
    int PlayerMax = 67;
    int BotMinDifference = 8;
    int BotMaxDifference = 8;
    bool IsBotLimitedByPlayer = false;
};

struct SmartDicePair
{
    int Player = 0;
    int Bot = 0;
};

/// The pips of the sets that both sides get next.
SmartDicePair DrawSmartDicePips(const SmartDiceRange& range, engine::Random& random);

enum class SmartDiceBegin
{
    Anyhow,
    WithoutDoublet, ///< the first throw may open a game
};

/// Empty when none of the sets is whole and begins as asked.
SmartDiceSet DrawSmartDiceSet(
    const std::vector<SmartDiceSet>& sets, SmartDiceBegin begin, engine::Random& random);

} // namespace game
