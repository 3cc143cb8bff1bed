#pragma once

#include <cstdint>
#include <vector>

namespace game
{

/// Where the checkers of both sides stand, by the ids of the points.
struct CheckersOnBoard
{
    std::vector<std::int32_t> WhiteCheckers;
    std::vector<std::int32_t> BlackCheckers;
};

/// The position that a level begins with: the same for a seed on every device and in every version.
CheckersOnBoard CreateBoardData(std::int32_t seed);

} // namespace game
