#pragma once

#include "persistence/records/Fields.h"

namespace modules::tournaments
{

/// `settings/tournaments.json`.
struct TournamentsSettings
{
    /// Proves to the service that the program asks. Never shown or logged.
    std::string RequestKey;
    /// For tournaments that name none.
    std::string DefaultBundleName;
    /// Whether a finger can turn over from one leaderboard to the other.
    bool UseSwipeForLeaderboards = false;

    using Fields = std::tuple<persistence::Member<&TournamentsSettings::RequestKey>,
        persistence::Member<&TournamentsSettings::DefaultBundleName>,
        persistence::Member<&TournamentsSettings::UseSwipeForLeaderboards>>;
};

TournamentsSettings LoadTournamentsSettings();

/// Of the module, as its reports name it.
inline constexpr std::string_view ModuleVersion = "1.6.6";

} // namespace modules::tournaments
