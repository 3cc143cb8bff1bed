#pragma once

#include "bindings/daily_challenge/DailyChallengeLevelsParser.h"

/// The levels of the daily challenge: a list for each month, 1 to 12, which serves every year.
namespace bindings::DailyChallengeLevelsManager
{

/// Copies the program's lists to the player's files, each once: a later version of the program doesn't change
/// the levels that a player has begun.
void DownloadAllLevels();

/// The program's own list where there is no copy.
std::optional<std::vector<DailyChallengeLevelData>> LoadLevelsForOneMonth(int month);

/// Level 1 for a day without one.
std::int32_t LevelFor(int month, int day);

} // namespace bindings::DailyChallengeLevelsManager
