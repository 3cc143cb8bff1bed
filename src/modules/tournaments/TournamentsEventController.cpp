#include "modules/tournaments/TournamentsEventController.h"

#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"
#include "modules/common/FinishNews.h"

namespace modules::tournaments
{

namespace
{

constexpr const char* ProgressPrefix = "tournaments_progress_";
constexpr const char* EarlierProgressPrefix = "TournamentsProgress_";

} // namespace

TournamentsEventController::TournamentsEventController(
    const TournamentsServices& services, TimeStampController& time, TournamentsBackendController& backend)
    : m_services(services), m_time(time), m_backend(backend), m_progress(services.Values, ProgressPrefix),
      m_resources(services)
{
    m_progress.TakeOver(EarlierProgressPrefix);
    m_backendEvents.Listen(backend.OnUserLogIn, [this] { LogIn(); });
    m_backendEvents.Listen(
        backend.OnUserLogOut, [this](const std::string& tournament) { LogOut(tournament); });
    m_backendEvents.Listen(backend.OnResultMissed,
        [this](const TournamentResponse& result)
        {
            std::vector<AchievementInfo> achievements;
            std::ranges::transform(
                result.achievements, std::back_inserter(achievements), &AchievementInfo::From);
            ClaimAwards(achievements);
        });
}

TournamentsEventController::~TournamentsEventController()
{
    m_stateChange.Stop();
    m_unloading.Stop();
}

void TournamentsEventController::LogIn()
{
    SetListening(true);
    m_userEvents.Listen(m_time.OnTimestamp,
        [this]
        {
            if (!m_current) return;
            m_current->UpdateState();
            ScheduleStateChange();
            TournamentUpdated.Raise();
        });
    m_userEvents.Listen(m_services.AppStateSender.OnLevelCompleted(),
        [this](int points)
        {
            if (m_current) m_current->AddPendingScore(points);
        });
}

void TournamentsEventController::LogOut(const std::string& tournament)
{
    ClearCurrent();
    m_progress.DeleteProgress<TournamentsEventProgress>(tournament);
    SetListening(false);
    m_userEvents.clear();
    UserChanged.Raise();
    m_unloading.Stop();
    m_resources.Unload();
}

void TournamentsEventController::SetListening(bool isListening)
{
    m_responses = {};
    if (isListening)
        m_responses = m_backend.OnResponseUpdated.Subscribe(
            [this](const BackendSingleResponse& response) { OnResponseUpdated(response); });
}

void TournamentsEventController::OnResponseUpdated(const BackendSingleResponse& response)
{
    if (m_current && m_current->SkipTournamentUpdate) return;

    if (response.IsForceKill())
    {
        m_backend.ClearTournamentFinishData();
        return FinishEvent();
    }
    const TournamentResponse* actual = response.ActualTournament();
    if (actual && m_current && m_current->Id != actual->uuid && response.tournament_result) ClearCurrent();
    if (actual) return m_current ? UpdateCurrent(response) : Load(response);

    ClearCurrent();
    AskOrWait(response);
}

void TournamentsEventController::AskOrWait(const BackendSingleResponse& response)
{
    if (response.IsUpdatedFromServer)
        m_backend.ScheduleNextRequest();
    else
        m_backend.TrySendRequestToServer(RequestReason::session);
}

void TournamentsEventController::Load(const BackendSingleResponse& response)
{
    if (m_unloading.IsRunning()) return; // it asks again

    m_resources.Load(response.ActualTournament()->info.value_or(TournamentInfoResponse()),
        [this, response](bool isThere)
        {
            if (!isThere) return OnPackageMissing(response);
            m_current = std::make_shared<TournamentEvent>(response, m_time, m_progress);
            UpdateCurrent(response);
        });
}

void TournamentsEventController::OnPackageMissing(const BackendSingleResponse& response)
{
    AskOrWait(response);
    const auto& result = response.tournament_result;
    if (!result ||
        (result->info && m_time.ServerTimeStamp() < result->info->end_time + common::FinishNewsSeconds))
        return;

    // It never comes: the player gets the medals without a word, and the next one can begin.
    m_current = std::make_shared<TournamentEvent>(response, m_time, m_progress);
    m_current->Finish(*result);
    OnEventEndedPopUpShown();
    FinishEvent();
}

void TournamentsEventController::UpdateCurrent(const BackendSingleResponse& response)
{
    const TournamentResponse& actual = *response.ActualTournament();
    if (actual.uuid != m_current->Id) return;

    if (response.tournament_result) return Finish(actual);
    Update(actual, response.IsUpdatedFromServer);
    if (!m_current) return; // a listener has ended it

    CacheTrophies(actual);
    AskOrWait(response);
}

void TournamentsEventController::Update(const TournamentResponse& response, bool isFromServer)
{
    const auto current = m_current;
    current->Update(response, isFromServer);
    ScheduleStateChange();
    TellParticipation();
    TournamentUpdated.Raise();
    if (m_current == current && current->IsCalibrated() && current->NeedsCalibrationPopup() &&
        !current->IsSilent())
        CalibrationPassed.Raise();
}

void TournamentsEventController::TellParticipation()
{
    if (!m_current->IsSilent() && m_current->IsCalibrated() && m_current->HasPoints() &&
        m_current->RaiseFlag(TournamentEvent::Participant))
        OnBecameTournamentParticipant.Raise(m_current->Id);
}

void TournamentsEventController::Finish(const TournamentResponse& result)
{
    m_stateChange.Stop();
    const auto current = m_current;
    const bool isNews = current->Finish(result);
    const bool isInTheList = !current->IsSilent() && current->IsCalibrated() && current->HasPoints();
    const int rank = current->PlaceIn(0).Rank;
    if (isNews && isInTheList && rank >= 0) OnTournamentFinished.Raise(current->Id, rank);
    TournamentUpdated.Raise();
    if (m_current != current) return; // a listener has ended it

    const bool hasSomethingToShow = !current->Achievements().empty() || current->HasPoints() ||
                                    current->Progress().VisitedLeaderboards || current->ForceShowFinishPopUp;
    if (!current->IsSilent() && current->IsCalibrated() && hasSomethingToShow)
        TournamentEnded.Raise();
    else
        FinishEvent();
}

/// At its start, then at its end.
void TournamentsEventController::ScheduleStateChange()
{
    m_stateChange.Stop();
    const UnixTime now = m_time.ServerTimeStamp();
    if (m_current->IsFinished() || now >= m_current->FinishDate()) return;

    const UnixTime next = m_current->StartDate() < now ? m_current->FinishDate() : m_current->StartDate();
    m_stateChange = core::InvokeAction(
        core::RoutineRunner::Instance(),
        [this]
        {
            m_current->UpdateState();
            ScheduleStateChange();
            TournamentUpdated.Raise();
        },
        float(next - now + 1), core::DelayTime::Real);
}

void TournamentsEventController::CacheTrophies(const TournamentResponse& response)
{
    if (!response.info || !response.info->trophies || m_current->LocalTotalScore() < 1 ||
        m_current->IsSilent())
        return;

    for (const TournamentTrophyResponse& trophy : *response.info->trophies)
        if (const auto award = persistence::ParseValue<std::uint32_t>(trophy.award).value_or(0))
            m_services.Awards.CacheAward(award);
}

void TournamentsEventController::OnEventEndedPopUpShown()
{
    if (!m_current) return;

    m_current->SkipTournamentUpdate = true;
    if (m_current->RaiseFlag(TournamentEvent::AwardsClaimed)) ClaimAwards(m_current->Achievements());
    m_backend.ClearTournamentFinishData();
}

void TournamentsEventController::ClaimAwards(const std::vector<AchievementInfo>& achievements)
{
    for (const AchievementInfo& achievement : achievements)
    {
        if (achievement.AwardId == 0 || achievement.Medal == TrophyType::None) continue;
        m_services.Awards.ClaimAward(achievement.AwardId);
        ApplyReward.Raise(achievement);
    }
}

void TournamentsEventController::FinishEvent()
{
    m_backend.ClearTournamentFinishData();
    ClearCurrent();
    m_unloading.Stop();
    m_unloading = core::RoutineRunner::StartCor(PrepareNextTournament());
}

engine::Routine TournamentsEventController::PrepareNextTournament()
{
    co_await engine::NextFrame();
    while (IsPackageInUse && IsPackageInUse())
        co_await engine::NextFrame();
    m_resources.Unload();
    m_unloading = {};
    if (m_backend.Response()) OnResponseUpdated(BackendSingleResponse(*m_backend.Response()));
}

void TournamentsEventController::ClearCurrent()
{
    m_stateChange.Stop();
    if (const auto ended = std::exchange(m_current, nullptr)) ended->Forget();
    TournamentUpdated.Raise();
}

} // namespace modules::tournaments
