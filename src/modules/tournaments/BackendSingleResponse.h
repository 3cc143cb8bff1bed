#pragma once

#include "persistence/records/Fields.h"

namespace modules::tournaments
{

// What the tournaments service answers. All names are its own, and all times are seconds since 1970 in UTC.

struct TournamentTrophyResponse
{
    std::string award; ///< its id in the catalogue of awards
    std::string type;  ///< of leaderboard
    std::string medal;
    int max_place = 0; ///< the last place that wins it; the first one is 1

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&TournamentTrophyResponse::award>,
        persistence::Member<&TournamentTrophyResponse::type>,
        persistence::Member<&TournamentTrophyResponse::medal>,
        persistence::Member<&TournamentTrophyResponse::max_place>>;
};

struct TournamentInfoResponse
{
    std::string name;
    std::string kavs; ///< of the remote resource with what belongs to this tournament
    bool is_silent = false;
    std::int64_t start_time = 0;
    std::int64_t end_time = 0;
    std::optional<std::vector<TournamentTrophyResponse>> trophies;

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&TournamentInfoResponse::name>,
        persistence::Member<&TournamentInfoResponse::kavs>,
        persistence::Member<&TournamentInfoResponse::is_silent>,
        persistence::Member<&TournamentInfoResponse::start_time>,
        persistence::Member<&TournamentInfoResponse::end_time>,
        persistence::Member<&TournamentInfoResponse::trophies>>;
};

/// A player. Of equal scores the earlier one is better.
struct TournamentLeaderboardResponse
{
    std::string u;  ///< name
    bool p = false; ///< the one who plays here
    int ms = 0;     ///< the best match
    std::int64_t mt = 0;
    int ts = 0; ///< all together
    std::int64_t tt = 0;

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&TournamentLeaderboardResponse::u>,
        persistence::Member<&TournamentLeaderboardResponse::p>,
        persistence::Member<&TournamentLeaderboardResponse::ms>,
        persistence::Member<&TournamentLeaderboardResponse::mt>,
        persistence::Member<&TournamentLeaderboardResponse::ts>,
        persistence::Member<&TournamentLeaderboardResponse::tt>>;
};

struct AchievementResponse
{
    std::string trophy;
    std::string award;
    std::string type;
    std::string medal;
    std::int64_t claimed_at = 0;

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&AchievementResponse::trophy>,
        persistence::Member<&AchievementResponse::award>, persistence::Member<&AchievementResponse::type>,
        persistence::Member<&AchievementResponse::medal>,
        persistence::Member<&AchievementResponse::claimed_at>>;
};

struct TournamentResponse
{
    std::string uuid;
    std::string status; ///< "not.found": the service has forgotten it
    int games_left = 0; ///< until the player gets a place
    int timezone = 0;
    int score_group = 0;
    std::optional<TournamentInfoResponse> info;
    std::optional<std::vector<TournamentLeaderboardResponse>> scores;
    std::vector<AchievementResponse> achievements;

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&TournamentResponse::uuid>,
        persistence::Member<&TournamentResponse::status>,
        persistence::Member<&TournamentResponse::games_left>,
        persistence::Member<&TournamentResponse::timezone>,
        persistence::Member<&TournamentResponse::score_group>, persistence::Member<&TournamentResponse::info>,
        persistence::Member<&TournamentResponse::scores>,
        persistence::Member<&TournamentResponse::achievements>>;
};

struct ApplicationResponse
{
    bool has_max_score = false;

    using Fields = std::tuple<persistence::Member<&ApplicationResponse::has_max_score>>;
};

/// The whole picture, as the service sends it and as it is stored.
struct BackendSingleResponse
{
    std::string username;
    std::optional<ApplicationResponse> application;
    std::optional<TournamentResponse> tournament;
    /// How one has ended.
    std::optional<TournamentResponse> tournament_result;
    /// It came from there in this run of the program, and not from the disk.
    bool IsUpdatedFromServer = false;

    bool IsForceKill() const { return tournament_result && tournament_result->status == "not.found"; }
    /// The one to deal with first; null when there is none.
    const TournamentResponse* ActualTournament() const;
    bool HasMaxScore() const { return application && application->has_max_score; }

    using Fields = std::tuple<persistence::Member<&BackendSingleResponse::username>,
        persistence::Member<&BackendSingleResponse::application>,
        persistence::Member<&BackendSingleResponse::tournament>,
        persistence::Member<&BackendSingleResponse::tournament_result>,
        persistence::Member<&BackendSingleResponse::IsUpdatedFromServer>>;
};

/// None when it can't be read, or doesn't fit what is stored: such an answer counts as a failure.
std::optional<BackendSingleResponse> AcceptResponse(
    const std::string& answer, const std::optional<BackendSingleResponse>& stored);

/// What was stored, with what an accepted answer has brought.
BackendSingleResponse MergeResponse(
    std::optional<BackendSingleResponse> stored, BackendSingleResponse answer);

} // namespace modules::tournaments
