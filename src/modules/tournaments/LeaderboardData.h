#pragma once

#include "modules/tournaments/BackendSingleResponse.h"
#include "modules/tournaments/TournamentTypes.h"

namespace modules::tournaments
{

/// A player in a leaderboard.
struct LeaderboardUserData
{
    std::string Name;
    bool IsPlayer = false;
    int Score = 0;
    std::int64_t Time = 0;
    /// The place that is shown, from 0. While a row moves it differs from where the row stands.
    int Pos = 0;
};

struct LeaderboardData
{
    LeaderboardType Type = LeaderboardType::None;
    /// The best first.
    std::vector<LeaderboardUserData> Users;

    static LeaderboardData From(
        const std::vector<TournamentLeaderboardResponse>& players, LeaderboardType type);
    /// From 0; -1 when the player isn't there.
    int PlayerRank() const;
};

/// Where the player stands in one leaderboard.
struct PlayerPlace
{
    int Rank = -1; ///< from 0
    int Score = -1;
    int Delta = 0; ///< places won since the last answer
};

} // namespace modules::tournaments
