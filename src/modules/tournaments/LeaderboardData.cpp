#include "modules/tournaments/LeaderboardData.h"

#include <algorithm>

namespace modules::tournaments
{

LeaderboardData LeaderboardData::From(
    const std::vector<TournamentLeaderboardResponse>& players, LeaderboardType type)
{
    const bool isBest = type == LeaderboardType::max_score;
    LeaderboardData board{type, {}};
    for (const auto& player : players)
    {
        std::string name = player.u;
        std::ranges::replace(name, '\n', ' '); // each player has one line
        board.Users.push_back(
            {std::move(name), player.p, isBest ? player.ms : player.ts, isBest ? player.mt : player.tt});
    }

    std::ranges::stable_sort(board.Users, [](const LeaderboardUserData& a, const LeaderboardUserData& b)
        { return a.Score == b.Score ? a.Score != 0 && a.Time < b.Time : a.Score > b.Score; });
    for (std::size_t i = 0; i < board.Users.size(); ++i)
        board.Users[i].Pos = int(i);
    return board;
}

int LeaderboardData::PlayerRank() const
{
    const auto player = std::ranges::find_if(Users, &LeaderboardUserData::IsPlayer);
    return player == Users.end() ? -1 : int(player - Users.begin());
}

} // namespace modules::tournaments
