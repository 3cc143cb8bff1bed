#include "modules/tournaments/TournamentsMigration.h"

#include "modules/tournaments/TournamentsSettings.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

#include <algorithm>

namespace modules::tournaments
{

namespace
{

constexpr const char* MigratedGamesKey = "TournamentsSavedGameResults";
constexpr const char* GamesMigratedFlag = "TournamentGamesMigratedKey";
constexpr const char* OldTournamentKey = "TournamentsTournament";

struct OldTournamentInfo
{
    std::string id;

    using Fields = std::tuple<persistence::Member<&OldTournamentInfo::id>>;
};

struct OldGameInfo
{
    persistence::Dictionary<std::string, std::string> RequestInfo; ///< "time" and "score"
    bool hasServerTimeStamp = false;

    std::optional<SavedGameInfo> ToNew() const
    {
        const auto valueOf = [this](std::string_view key)
        {
            for (const auto& [name, value] : RequestInfo)
                if (name == key) return persistence::ParseValue<std::int64_t>(value);
            return std::optional<std::int64_t>();
        };
        const auto time = valueOf("time"), score = valueOf("score");
        if (!time || !score || *score > std::numeric_limits<int>::max()) return {};
        return SavedGameInfo{{*time, int(*score)}, hasServerTimeStamp};
    }

    using Fields = std::tuple<persistence::Member<&OldGameInfo::RequestInfo>,
        persistence::Member<&OldGameInfo::hasServerTimeStamp>>;
};

struct OldGameResult
{
    std::int64_t ResultId = 0;
    std::string Token;
    OldGameInfo Result;

    using Fields = std::tuple<persistence::Member<&OldGameResult::ResultId>,
        persistence::Member<&OldGameResult::Token>, persistence::Member<&OldGameResult::Result>>;
};

struct OldSavedGames
{
    std::vector<OldGameResult> Results;

    using Fields = std::tuple<persistence::Member<&OldSavedGames::Results>>;
};

} // namespace

TournamentsApiMigration::TournamentsApiMigration(persistence::IDataProvider& values) : m_values(values)
{
    if (m_values.GetValue(GamesMigratedFlag, false)) return;

    m_values.SetValue(GamesMigratedFlag, true);
    const auto text = m_values.GetValue(MigratedGamesKey, std::string());
    SavedGamesProvider::Games games;
    if (text.empty() || persistence::FromJson(text, games)) return; // they have the present form

    games.clear();
    OldSavedGames old;
    if (!persistence::FromJson(text, old))
        native_bridge::VellMontAnalytics::HandledException("tournaments", "tournaments_migration",
            native_bridge::HandledExceptionReason::invalid_value, std::string(ModuleVersion));
    for (const OldGameResult& game : old.Results)
        if (const auto info = game.Result.ToNew())
            if (const TournamentsSavedGameResult result{game.ResultId, game.Token, *info}; result.IsValid())
                games.push_back(result);
    m_values.SetValue(MigratedGamesKey, games);
}

std::string TournamentsApiMigration::GetTournamentIdToMigrate() const
{
    return m_values.GetValue(OldTournamentKey, OldTournamentInfo()).id;
}

void TournamentsApiMigration::FinishMigration()
{
    m_values.Delete(OldTournamentKey);
}

void MigrateToTournamentsModule(const TournamentsMigrationData& data, persistence::IDataProvider& values,
    persistence::ProgressCollection& progress)
{
    SavedGamesProvider::Games games;
    std::ranges::copy_if(data.SavedGames, std::back_inserter(games), &TournamentsSavedGameResult::IsValid);
    if (!games.empty())
    {
        values.SetValue(MigratedGamesKey, games);
        values.SetValue(GamesMigratedFlag, true);
    }
    if (data.SavedUserToken.empty()) return;

    values.SetValue("TournamentsUserToken", data.SavedUserToken);
    values.SetValue("TournamentsTutorialShown", data.IsTutorialPopUpShown);
    if (data.SavedTournament.empty()) return;

    values.SetValue(OldTournamentKey, OldTournamentInfo{data.SavedTournament});
    if (data.SavedTournamentProgress)
        progress.SetProgress(data.SavedTournament, *data.SavedTournamentProgress);
}

} // namespace modules::tournaments
