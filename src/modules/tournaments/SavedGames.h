#pragma once

#include "modules/tournaments/TimeStampController.h"
#include "persistence/providers/IDataProvider.h"

#include <map>
#include <set>

namespace modules::tournaments
{

/// A finished match, as it is sent.
struct TournamentsGameRequest
{
    UnixTime time = 0;
    int score = 0;

    using Fields = std::tuple<persistence::Member<&TournamentsGameRequest::time>,
        persistence::Member<&TournamentsGameRequest::score>>;
};

struct SavedGameInfo
{
    TournamentsGameRequest GameInfo;
    /// Its time is that of the service; else the device's.
    bool hasServerTimeStamp = false;

    using Fields = std::tuple<persistence::Member<&SavedGameInfo::GameInfo>,
        persistence::Member<&SavedGameInfo::hasServerTimeStamp>>;
};

struct TournamentsSavedGameResult
{
    std::int64_t ResultId = 0;
    /// Of the player; empty until one is known.
    std::string Token;
    SavedGameInfo Result;

    bool IsValid() const;
    using Fields = std::tuple<persistence::Member<&TournamentsSavedGameResult::ResultId>,
        persistence::Member<&TournamentsSavedGameResult::Token>,
        persistence::Member<&TournamentsSavedGameResult::Result>>;
};

/// Keeps every finished match until the service has got it.
class SavedGamesProvider
{
public:
    using Games = std::vector<TournamentsSavedGameResult>;

    SavedGamesProvider(persistence::IDataProvider& values, const TimeStampController& time);

    void SavePassedLevel(int score, const std::string& token);
    /// Those that were played before anybody was known are this player's.
    void OverrideEmptyTokens(const std::string& token);
    /// Once the service's time is known, so is when each match was played.
    void TryApplyServerTimestamp();

    /// Some were played at a time that only the service's clock can tell.
    bool IsWaitingForTime() const;

    /// By the players' tokens: what may be sent now.
    std::map<std::string, Games> GetGamesToSend();

    // Games that are on their way go with no other request.
    void AddToPending(const Games& games);
    void RemoveFromPending(const Games& games);
    void Delete(const Games& games);

private:
    void Save() const;

    persistence::IDataProvider& m_values;
    const TimeStampController& m_time;
    Games m_games;
    std::set<std::int64_t> m_pending;
};

} // namespace modules::tournaments
