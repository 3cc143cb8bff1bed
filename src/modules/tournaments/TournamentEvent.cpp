#include "modules/tournaments/TournamentEvent.h"

#include "modules/tournaments/TournamentsAnalytics.h"

#include <fmt/format.h>

#include <algorithm>

namespace modules::tournaments
{

namespace
{

constexpr std::string_view CalibrationKey = "NeedShowCalibration";

} // namespace

AchievementInfo AchievementInfo::From(const AchievementResponse& response)
{
    return {response.trophy, persistence::ParseValue<std::uint32_t>(response.award).value_or(0),
        ParseTrophyType(response.medal), ParseLeaderboardType(response.type), response.claimed_at};
}

TournamentEvent::TournamentEvent(const BackendSingleResponse& response, const TimeStampController& time,
    persistence::ProgressCollection& progress)
    : Id(response.ActualTournament()->uuid), m_time(time), m_store(progress),
      m_progress(progress.GetProgress<TournamentsEventProgress>(Id).value_or(TournamentsEventProgress())),
      m_hasMaxScore(response.HasMaxScore())
{
    TakeInfo(*response.ActualTournament());
    const UnixTime now = m_time.ServerTimeStamp();
    if (now >= FinishDate() || std::exchange(m_progress.NewTournamentEventSend, true)) return;

    m_store.DeleteAll(); // the last one's is still there if the program ended while its result was shown
    TournamentsAnalytics::NewTournament(Name(), now >= StartDate());
    Save();
}

void TournamentEvent::Update(const TournamentResponse& response, bool isFromServer)
{
    m_isWaitingForUpdate = !isFromServer;
    TakeInfo(response);
    TakeCalibration(response);
    // Told by the state before: a new tournament is pending in its first update.
    if (!IsCalibrated()) SetNeedsCalibrationPopup(m_state == TournamentState::Active);
    TakeLeaderboards(response, isFromServer);
    UpdateState();
}

bool TournamentEvent::Finish(const TournamentResponse& result)
{
    m_isWaitingForUpdate = false;
    m_isFinished = true;
    TakeInfo(result);
    TakeCalibration(result);
    TakeLeaderboards(result, true);
    m_achievements.clear();
    for (const AchievementResponse& achievement : result.achievements)
        m_achievements.push_back(AchievementInfo::From(achievement));
    std::ranges::stable_sort(m_achievements, {}, &AchievementInfo::Type);
    m_state = TournamentState::Finished;
    if (std::exchange(m_progress.FinishEventSend, true)) return false;

    TellFinish();
    Save();
    return true;
}

void TournamentEvent::UpdateState()
{
    const UnixTime now = m_time.ServerTimeStamp();
    if (m_isFinished || now >= FinishDate())
        m_state = TournamentState::Finished;
    else
        m_state = now > StartDate() ? TournamentState::Active : TournamentState::Pending;
}

void TournamentEvent::AddPendingScore(int score)
{
    if (m_state != TournamentState::Active) return;

    m_isWaitingForUpdate = true;
    if (!IsCalibrated()) return;
    m_progress.PendingScore += score;
    Save();
}

void TournamentEvent::TakeInfo(const TournamentResponse& response)
{
    if (!response.info) return;

    auto trophies = response.info->trophies ? response.info->trophies : std::move(m_info.trophies);
    m_info = *response.info;
    m_info.trophies = std::move(trophies);
}

void TournamentEvent::TakeCalibration(const TournamentResponse& response)
{
    m_gamesLeft = response.games_left;
    if (!IsCalibrated() && m_progress.InitialGamesToCalibrate == 0)
    {
        m_progress.InitialGamesToCalibrate = m_gamesLeft;
        Save();
    }
    if (!IsCalibrated() || std::exchange(m_progress.CalibrationEventSend, true)) return;

    TournamentsAnalytics::TournamentCalibrationFinish(
        Name(), m_progress.InitialGamesToCalibrate, response.score_group, response.timezone);
    Save();
}

void TournamentEvent::TakeLeaderboards(const TournamentResponse& response, bool isFromServer)
{
    if (!response.scores || response.scores->empty()) return;

    // What was stored doesn't know the matches since.
    if (isFromServer && std::exchange(m_progress.PendingScore, 0) != 0) Save();
    const auto player = std::ranges::find_if(*response.scores, &TournamentLeaderboardResponse::p);
    if (player != response.scores->end()) m_totalScore = player->ts;

    m_leaderboards = {LeaderboardData::From(*response.scores, LeaderboardType::total_score)};
    if (m_hasMaxScore)
        m_leaderboards.push_back(LeaderboardData::From(*response.scores, LeaderboardType::max_score));
    const auto earlier = std::exchange(m_places, {});
    for (std::size_t i = 0; i < m_leaderboards.size(); ++i)
    {
        const int rank = m_leaderboards[i].PlayerRank();
        if (rank < 0)
        {
            m_places.emplace_back();
            continue;
        }
        const bool hadPlace = i < earlier.size() && earlier[i].Rank >= 0;
        m_places.push_back(
            {rank, m_leaderboards[i].Users[std::size_t(rank)].Score, hadPlace ? earlier[i].Rank - rank : 0});
    }
}

std::vector<TournamentEvent::Trophy> TournamentEvent::TrophiesOf(LeaderboardType type) const
{
    std::vector<Trophy> trophies;
    for (const auto& trophy : m_info.trophies.value_or(std::vector<TournamentTrophyResponse>()))
        if (ParseLeaderboardType(trophy.type) == type)
            trophies.push_back({ParseTrophyType(trophy.medal), trophy.max_place});
    std::ranges::stable_sort(trophies, {}, &Trophy::MaxPlace);
    return trophies;
}

PlayerPlace TournamentEvent::PlaceIn(std::size_t leaderboard) const
{
    return leaderboard < m_places.size() ? m_places[leaderboard] : PlayerPlace();
}

PlayerPlace TournamentEvent::SeenPlaceIn(std::size_t leaderboard) const
{
    const auto valueOf = [&](const std::vector<int>& seen)
    { return leaderboard < seen.size() ? seen[leaderboard] : -1; };
    return {valueOf(m_progress.SeenPlayerRanks), valueOf(m_progress.SeenPlayerScores)};
}

bool TournamentEvent::HasNewPlace(std::optional<std::size_t> leaderboard) const
{
    if (!m_progress.VisitedLeaderboards) return false;

    const auto isNew = [&](std::size_t board)
    { return SeenPlaceIn(board).Rank >= 0 && SeenPlaceIn(board).Rank != PlaceIn(board).Rank; };
    if (leaderboard) return isNew(*leaderboard);
    for (std::size_t board = 0; board < m_places.size(); ++board)
        if (isNew(board)) return true;
    return false;
}

void TournamentEvent::VisitScreen()
{
    if (!std::exchange(m_progress.VisitedTournamentScreen, true)) Save();
}

void TournamentEvent::VisitLeaderboards()
{
    m_progress.SeenPlayerRanks.resize(std::max(m_progress.SeenPlayerRanks.size(), m_leaderboards.size()), -1);
    m_progress.SeenPlayerScores.resize(m_progress.SeenPlayerRanks.size(), -1);
    if (!std::exchange(m_progress.VisitedLeaderboards, true)) Save();
}

void TournamentEvent::SeeLeaderboard(std::size_t leaderboard)
{
    const PlayerPlace place = PlaceIn(leaderboard);
    if (place.Rank < 0 || leaderboard >= m_progress.SeenPlayerRanks.size()) return;

    m_progress.SeenPlayerRanks[leaderboard] = place.Rank;
    m_progress.SeenPlayerScores[leaderboard] = place.Score;
    Save();
}

bool TournamentEvent::RaiseFlag(std::string_view name)
{
    if (HasFlag(name)) return false;

    m_progress.SetValue(name, {});
    Save();
    return true;
}

bool TournamentEvent::NeedsCalibrationPopup() const
{
    const std::string* value = m_progress.FindValue(CalibrationKey);
    return value && !value->empty();
}

void TournamentEvent::SetNeedsCalibrationPopup(bool needs)
{
    if (m_progress.SetValue(CalibrationKey, needs ? Id : std::string())) Save();
}

void TournamentEvent::Forget()
{
    m_isForgotten = true;
    m_store.DeleteProgress<TournamentsEventProgress>(Id);
}

void TournamentEvent::Save()
{
    if (!m_isForgotten) m_store.SetProgress(Id, m_progress);
}

void TournamentEvent::TellFinish()
{
    TournamentsAnalytics::Finish finish;
    if (IsCalibrated() && !m_leaderboards.empty())
    {
        const auto place = [&](std::size_t board) { return std::to_string(PlaceIn(board).Rank + 1); };
        const bool isOne = m_leaderboards.size() == 1;
        finish.PlaceSum = place(0);
        if (!isOne) finish.PlaceBest = place(1);
        for (const AchievementInfo& achievement : m_achievements)
        {
            if (isOne && !finish.AwardSum.empty()) break;
            const bool isSum = isOne || achievement.Type == LeaderboardType::total_score;
            (isSum ? finish.AwardSum : finish.AwardBest) = NameOf(achievement.Medal);
        }
    }
    TournamentsAnalytics::TournamentFinish(Name(), finish);
}

} // namespace modules::tournaments
