#pragma once

#include "modules/tournaments/SavedGames.h"
#include "modules/tournaments/TournamentsEventProgress.h"
#include "persistence/providers/ProgressCollection.h"

namespace modules::tournaments
{

/// What earlier versions of the module have stored.
class TournamentsApiMigration
{
public:
    /// Brings matches that were never sent into the present form, once for an installation.
    explicit TournamentsApiMigration(persistence::IDataProvider& values);

    /// The tournament that the player was in; empty without one. The service is told of it once.
    std::string GetTournamentIdToMigrate() const;
    void FinishMigration();

private:
    persistence::IDataProvider& m_values;
};

/// What a game with tournaments of its own hands over before the module begins.
struct TournamentsMigrationData
{
    bool IsTutorialPopUpShown = false;
    SavedGamesProvider::Games SavedGames;
    std::string SavedUserToken;
    std::string SavedTournament;
    std::optional<TournamentsEventProgress> SavedTournamentProgress;
};

void MigrateToTournamentsModule(const TournamentsMigrationData& data, persistence::IDataProvider& values,
    persistence::ProgressCollection& progress);

} // namespace modules::tournaments
