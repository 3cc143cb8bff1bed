#pragma once

#include "persistence/records/Fields.h"

namespace modules::tournaments
{

/// What the player has done and seen in one tournament. The lists have an entry for each leaderboard.
struct TournamentsEventProgress
{
    struct SimpleKeyValue
    {
        std::string Key;
        std::string Value;

        using Fields = std::tuple<persistence::Member<&SimpleKeyValue::Key>,
            persistence::Member<&SimpleKeyValue::Value>>;
    };

    static constexpr std::string_view ProgressName = "TournamentsEventProgress";

    std::vector<int> SeenPlayerRanks; ///< from 0; -1 when it wasn't seen
    std::vector<int> SeenPlayerScores;
    bool VisitedTournamentScreen = false;
    bool VisitedLeaderboards = false;
    int InitialGamesToCalibrate = 0;
    /// Of matches that the service hasn't counted yet.
    int PendingScore = 0;
    bool CalibrationEventSend = false;
    bool NewTournamentEventSend = false;
    bool FinishEventSend = false;
    std::vector<SimpleKeyValue> CustomValues;

    /// Null when there is none.
    const std::string* FindValue(std::string_view key) const;
    /// Whether that is a change.
    bool SetValue(std::string_view key, std::string value);

    using Fields = std::tuple<persistence::Member<&TournamentsEventProgress::SeenPlayerRanks>,
        persistence::Member<&TournamentsEventProgress::SeenPlayerScores>,
        persistence::Member<&TournamentsEventProgress::VisitedTournamentScreen>,
        persistence::Member<&TournamentsEventProgress::VisitedLeaderboards>,
        persistence::Member<&TournamentsEventProgress::InitialGamesToCalibrate>,
        persistence::Member<&TournamentsEventProgress::PendingScore>,
        persistence::Member<&TournamentsEventProgress::CalibrationEventSend>,
        persistence::Member<&TournamentsEventProgress::NewTournamentEventSend>,
        persistence::Member<&TournamentsEventProgress::FinishEventSend>,
        persistence::Member<&TournamentsEventProgress::CustomValues>>;
};

} // namespace modules::tournaments
