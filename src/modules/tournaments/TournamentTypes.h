#pragma once

#include <string_view>

namespace modules::tournaments
{

enum class TournamentState
{
    Pending = 0, ///< it hasn't begun
    Active = 1,
    Finished = 2,
};

/// Named by the service in small letters: "gold".
enum class TrophyType
{
    None = 0,
    Gold = 1,
    Silver = 2,
    Bronze = 3,
    Copper = 4,
};

/// Named by the service.
enum class LeaderboardType
{
    None = 0,
    total_score = 1, ///< all points together
    max_score = 2,   ///< the best single match
};

// Other words, and capital letters, are `None`.
TrophyType ParseTrophyType(std::string_view word);
LeaderboardType ParseLeaderboardType(std::string_view word);
/// Empty for `None`.
std::string_view NameOf(TrophyType type);

} // namespace modules::tournaments
