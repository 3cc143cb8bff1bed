#pragma once

#include "profile/MatchRecords.h"

namespace game::BoardDataUtils
{

profile::BoardData CreateDefault();
/// The usual position for an id below 0, else that of the level.
profile::BoardData Create(int levelId);

} // namespace game::BoardDataUtils
