#pragma once

#include "game/Sides.h"
#include "profile/records/MatchRecords.h"

namespace game::BoardDataUtils
{

profile::BoardData CreateDefault();
/// The usual position for an id below 0, else that of the level.
profile::BoardData Create(int levelId);
/// "23:2 12:5" for each side: so many checkers on each place.
profile::BoardData Parse(const std::string& white, const std::string& black);
/// The side's pips; -1 where no board is stored.
int GetPipsLeft(const profile::BoardData& board, OwnerTypes side);

} // namespace game::BoardDataUtils
