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
    /// An icon beside the points of each player.
    bool UseSpecialIconOnPlayers = false;
    /// Lift pop-ups and full screens above other canvases; below 0 they keep the order of their templates.
    int PopUpSortingOrder = -1;
    int ScreenSortingOrder = -1;

    std::optional<int> PopUpOrder() const
    {
        return PopUpSortingOrder < 0 ? std::nullopt : std::optional(PopUpSortingOrder);
    }

    using Fields = std::tuple<persistence::Member<&TournamentsSettings::RequestKey>,
        persistence::Member<&TournamentsSettings::DefaultBundleName>,
        persistence::Member<&TournamentsSettings::UseSwipeForLeaderboards>,
        persistence::Member<&TournamentsSettings::UseSpecialIconOnPlayers>,
        persistence::Member<&TournamentsSettings::PopUpSortingOrder>,
        persistence::Member<&TournamentsSettings::ScreenSortingOrder>>;
};

TournamentsSettings LoadTournamentsSettings();

/// Of the module, as its reports name it.
inline constexpr std::string_view ModuleVersion = "1.6.6";

} // namespace modules::tournaments
