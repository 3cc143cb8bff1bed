#pragma once

#include "profile/records/MatchRecords.h"

namespace game
{

/// The position that a level begins with: the same for a seed on every device and in every version.
profile::BoardData CreateBoardData(std::int32_t seed);

} // namespace game
