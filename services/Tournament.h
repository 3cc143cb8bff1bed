#pragma once

#include "engine/DateTime.h"
#include "modules/tournaments/BackendSingleResponse.h"
#include "modules/tournaments/SavedGames.h"

namespace services
{

/// Seconds since 1970 in UTC.
using UnixTime = std::int64_t;

/// A tournament of the stand-in. Its rivals are a function of it and the time: nobody has to remember them.
struct Tournament
{
    UnixTime Start = 0;
    int Length = 0; ///< in seconds
    int Boards = 1;
    /// How many the service had forgotten before.
    int Generation = 0;

    /// The one that runs at this time, or begins next: each begins a minute after the last has ended.
    static Tournament At(UnixTime time, int slot, int boards, int generation);

    UnixTime End() const { return Start + Length; }
    std::string Id() const;
    modules::tournaments::TournamentInfoResponse Info() const;
    /// Without the player. Each plays at a pace of their own.
    std::vector<modules::tournaments::TournamentLeaderboardResponse> Rivals(UnixTime time) const;
    /// The award's id of a medal, from gold to copper.
    std::string AwardFor(int board, std::size_t medal) const;
};

/// All that the service knows of a player. It travels with each request and answer.
struct TournamentPlayer
{
    services::Tournament Tournament;
    int GamesLeft = 0; ///< before the player gets a place
    int Total = 0;
    UnixTime TotalTime = 0;
    int Best = 0;
    UnixTime BestTime = 0;

    static constexpr int GamesToCalibrate = 2;
    static TournamentPlayer In(services::Tournament tournament) { return {tournament, GamesToCalibrate}; }

    /// None for a text that the service hasn't written.
    static std::optional<TournamentPlayer> From(const std::string& state);
    std::string ToState() const;

    /// Those that were played in this tournament count.
    void Play(const std::vector<modules::tournaments::TournamentsGameRequest>& games, UnixTime now);
    /// With the leaderboard once the player has a place.
    modules::tournaments::TournamentResponse Response(UnixTime time, const std::string& name) const;
    /// How it has ended.
    modules::tournaments::TournamentResponse Result(const std::string& name) const;
};

} // namespace services
