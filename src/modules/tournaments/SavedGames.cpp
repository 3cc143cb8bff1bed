#include "modules/tournaments/SavedGames.h"

#include "core/VTime.h"

#include <algorithm>

namespace modules::tournaments
{

namespace
{

constexpr const char* SavedGamesKey = "TournamentsSavedGameResults";

} // namespace

bool TournamentsSavedGameResult::IsValid() const
{
    return !Token.empty() && ResultId >= 1 && Result.GameInfo.time > 0 && Result.GameInfo.score >= 0;
}

SavedGamesProvider::SavedGamesProvider(persistence::IDataProvider& values, const TimeStampController& time)
    : m_values(values), m_time(time), m_games(values.GetValue(SavedGamesKey, Games()))
{
}

void SavedGamesProvider::SavePassedLevel(int score, const std::string& token)
{
    if (score < 0) return;

    const std::int64_t id = core::VTime::UtcNow().Ticks();
    std::erase_if(m_games, [&](const auto& game) { return game.ResultId == id; });
    const bool isKnown = m_time.HasServerTimeStamp();
    const UnixTime time = isKnown ? m_time.ServerTimeStamp() : TimeStampController::DeviceTime();
    m_games.push_back({id, token, {{time, score}, isKnown}});
    Save();
    m_values.ForceSave(); // the player may end the program at once
}

void SavedGamesProvider::OverrideEmptyTokens(const std::string& token)
{
    for (auto& game : m_games)
        if (game.Token.empty()) game.Token = token;
    Save();
}

void SavedGamesProvider::TryApplyServerTimestamp()
{
    if (!m_time.HasServerTimeStamp() || m_games.empty()) return;

    for (auto& [id, token, result] : m_games)
        if (!std::exchange(result.hasServerTimeStamp, true))
            result.GameInfo.time =
                std::min(m_time.ApplyServerTimeStamp(result.GameInfo.time), m_time.ServerTimeStamp());
    Save();
}

bool SavedGamesProvider::IsWaitingForTime() const
{
    return !m_time.HasServerTimeStamp() &&
           std::ranges::any_of(m_games, [](const auto& game) { return !game.Result.hasServerTimeStamp; });
}

std::map<std::string, SavedGamesProvider::Games> SavedGamesProvider::GetGamesToSend()
{
    TryApplyServerTimestamp();
    std::map<std::string, Games> games;
    for (const auto& game : m_games)
        if (game.IsValid() && game.Result.hasServerTimeStamp && !m_pending.contains(game.ResultId))
            games[game.Token].push_back(game);
    return games;
}

void SavedGamesProvider::AddToPending(const Games& games)
{
    for (const auto& game : games)
        m_pending.insert(game.ResultId);
}

void SavedGamesProvider::RemoveFromPending(const Games& games)
{
    for (const auto& game : games)
        m_pending.erase(game.ResultId);
}

void SavedGamesProvider::Delete(const Games& games)
{
    const auto isAmong = [&](const TournamentsSavedGameResult& game)
    { return std::ranges::find(games, game.ResultId, &TournamentsSavedGameResult::ResultId) != games.end(); };
    if (std::erase_if(m_games, isAmong) > 0) Save();
}

void SavedGamesProvider::Save() const
{
    m_values.SetValue(SavedGamesKey, m_games);
}

} // namespace modules::tournaments
