#pragma once

#include "modules/tournaments/LeaderboardData.h"
#include "modules/tournaments/TimeStampController.h"
#include "modules/tournaments/TournamentsEventProgress.h"
#include "persistence/providers/ProgressCollection.h"

namespace modules::tournaments
{

/// A medal that the player has won.
struct AchievementInfo
{
    std::string Id;
    std::uint32_t AwardId = 0; ///< 0 when the service names none
    TrophyType Medal = TrophyType::None;
    LeaderboardType Type = LeaderboardType::None;
    UnixTime ClaimedAt = 0;

    static AchievementInfo From(const AchievementResponse& response);
};

/// The tournament that the player is in, and what the player has seen of it.
class TournamentEvent
{
public:
    /// A trophy of a leaderboard, and the last place that wins it; the first one is 1.
    struct Trophy
    {
        TrophyType Type = TrophyType::None;
        int MaxPlace = 0;
    };

    /// The response has a tournament.
    TournamentEvent(const BackendSingleResponse& response, const TimeStampController& time,
        persistence::ProgressCollection& progress);

    const std::string Id;
    const std::string& Name() const { return m_info.name; }
    UnixTime StartDate() const { return m_info.start_time; }
    UnixTime FinishDate() const { return m_info.end_time; }
    /// It is played, but never shown.
    bool IsSilent() const { return m_info.is_silent; }
    std::int64_t SecondsLeft() const
    {
        return std::max<UnixTime>(FinishDate() - m_time.ServerTimeStamp(), 0);
    }

    void Update(const TournamentResponse& response, bool isFromServer);
    /// How it has ended. Whether that is news.
    bool Finish(const TournamentResponse& result);
    void UpdateState();
    /// Points of a match that the service will count.
    void AddPendingScore(int score);

    TournamentState State() const { return m_state; }
    bool IsFinished() const { return m_isFinished; }
    bool IsActiveAndVisible() const { return m_state == TournamentState::Active && !IsSilent(); }
    int CalibrationGamesLeft() const { return m_gamesLeft; }
    /// The player has a place.
    bool IsCalibrated() const { return m_gamesLeft == 0; }
    bool HasPoints() const { return m_totalScore > 0; }
    int LocalTotalScore() const { return m_totalScore + m_progress.PendingScore; }
    /// A match isn't in what the service has told last.
    bool IsWaitingForUpdate() const { return m_isWaitingForUpdate; }

    /// That of all points first.
    const std::vector<LeaderboardData>& Leaderboards() const { return m_leaderboards; }
    const std::vector<AchievementInfo>& Achievements() const { return m_achievements; }
    /// The best first.
    std::vector<Trophy> TrophiesOf(LeaderboardType type) const;
    /// Without a place all is -1.
    PlayerPlace PlaceIn(std::size_t leaderboard) const;
    /// When the player looked last; -1 before that.
    PlayerPlace SeenPlaceIn(std::size_t leaderboard) const;
    /// The place has changed since the player looked; without a leaderboard, in any of them.
    bool HasNewPlace(std::optional<std::size_t> leaderboard = {}) const;

    /// It is over for good: nothing of it is stored any more.
    void Forget();

    const TournamentsEventProgress& Progress() const { return m_progress; }
    void VisitScreen();
    void VisitLeaderboards();
    void SeeLeaderboard(std::size_t leaderboard);
    bool HasFlag(std::string_view name) const { return m_progress.FindValue(name) != nullptr; }
    /// For good. Whether that is new.
    bool RaiseFlag(std::string_view name);
    bool NeedsCalibrationPopup() const;
    void SetNeedsCalibrationPopup(bool needs);

    static constexpr std::string_view BannerShown = "BannerShowed";
    static constexpr std::string_view Participant = "IsParticipant";
    static constexpr std::string_view AwardsClaimed = "RewardsApplied";

    /// The player has asked how it ended, and is told in any case.
    bool ForceShowFinishPopUp = false;
    /// Its end is being shown.
    bool SkipTournamentUpdate = false;

private:
    void TakeInfo(const TournamentResponse& response);
    void TakeCalibration(const TournamentResponse& response);
    void TakeLeaderboards(const TournamentResponse& response, bool isFromServer);
    void TellFinish();
    void Save();

    const TimeStampController& m_time;
    persistence::ProgressCollection& m_store;
    TournamentsEventProgress m_progress;
    TournamentInfoResponse m_info;
    TournamentState m_state = TournamentState::Pending;
    bool m_hasMaxScore = false;
    bool m_isFinished = false;
    bool m_isForgotten = false;
    bool m_isWaitingForUpdate = false;
    int m_gamesLeft = 0;
    int m_totalScore = 0;
    std::vector<LeaderboardData> m_leaderboards;
    std::vector<PlayerPlace> m_places;
    std::vector<AchievementInfo> m_achievements;
};

} // namespace modules::tournaments
