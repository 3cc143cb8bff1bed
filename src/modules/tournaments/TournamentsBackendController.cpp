#include "modules/tournaments/TournamentsBackendController.h"

#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"

namespace modules::tournaments
{

using native_bridge::VellAppState, native_bridge::VellSessionState;

TournamentsBackendController::TournamentsBackendController(
    const TournamentsServices& services, TimeStampController& time)
    : m_services(services), m_time(time), m_migration(services.Values), m_data(services.Values),
      m_games(services.Values, time), m_endpoint(services, time)
{
    m_subscriptions.Listen(
        services.AppStateSender.OnLevelCompleted(), [this](int points) { OnLevelCompleted(points); });
    m_subscriptions.Listen(time.OnTimestamp, [this] { m_games.TryApplyServerTimestamp(); });
}

TournamentsBackendController::~TournamentsBackendController()
{
    m_scheduled.Stop();
}

void TournamentsBackendController::Initialize()
{
    OnAuth();
    m_subscriptions.Listen(m_services.App.SessionStateChanged(),
        [this](VellSessionState state)
        {
            if (state != VellSessionState::started) return;
            m_time.ResetTimeStamp();
            OnAuth();
        });
    m_subscriptions.Listen(m_services.App.AppStateChanged(),
        [this](VellAppState state)
        {
            if (state == VellAppState::foreground) OnForeground();
        });
    m_subscriptions.Listen(m_services.AppStateSender.OnAuthenticated(), [this] { OnAuth(); });
}

void TournamentsBackendController::OnAuth()
{
    const AuthUserInfo user = m_services.AppStateSender.GetAuthUserInfo();
    const bool isKnown = !m_data.UserToken.empty();
    if (user.Token.empty())
    {
        if (isKnown) LogOut();
        return;
    }
    m_games.OverrideEmptyTokens(user.Token);
    SendGamesOfOthers(user.Token);
    if (isKnown && m_data.UserToken != user.Token) LogOut();
    LogIn(user);
}

void TournamentsBackendController::LogIn(const AuthUserInfo& user)
{
    if (!m_manager) MakeManager(user);
    if (!m_data.SingleResponse) return BeginSession();

    // It is shown at once; a fresh one is asked for when all that belongs to it is there.
    m_data.SingleResponse->IsUpdatedFromServer = false;
    OnResponseUpdated.Raise(BackendSingleResponse(*m_data.SingleResponse));
}

void TournamentsBackendController::BeginSession()
{
    const std::string old = m_migration.GetTournamentIdToMigrate();
    m_manager->SendRequestToServer(old.empty() ? RequestReason::session : RequestReason::upgrade, old);
}

void TournamentsBackendController::MakeManager(const AuthUserInfo& user)
{
    m_manager =
        std::make_unique<TournamentsRequestManager>(m_services, user, m_time, m_data, m_games, m_endpoint);
    m_managerEvents.Listen(
        m_manager->OnResponseSuccess, [this](const auto& response) { HandleResponse(response); });
    m_managerEvents.Listen(m_manager->OnResponseRetry, [this] { ScheduleNextRequest(); });
    m_managerEvents.Listen(m_manager->OnResponseFail, [this] { OnTournamentSingleUpdatedFailed.Raise(); });
    m_data.UserToken = user.Token;
    m_data.Save();
    OnUserLogIn.Raise();
}

void TournamentsBackendController::LogOut()
{
    m_migration.FinishMigration();
    m_scheduled.Stop();
    m_managerEvents.clear();
    m_manager.reset();
    const auto& response = m_data.SingleResponse;
    const std::string tournament = response && response->tournament ? response->tournament->uuid : "";
    m_data.Clear();
    OnUserLogOut.Raise(tournament);
}

void TournamentsBackendController::SendGamesOfOthers(const std::string& token)
{
    for (const auto& [other, games] : m_games.GetGamesToSend())
        if (other != token) SendGamesOfOther(other, games, m_games, m_endpoint);
}

void TournamentsBackendController::HandleResponse(const BackendSingleResponse& response)
{
    m_migration.FinishMigration();
    const auto& stored = m_data.SingleResponse;
    if (stored && stored->tournament_result && response.tournament_result && !response.IsForceKill())
        OnResultMissed.Raise(TournamentResponse(*stored->tournament_result));
    m_data.SingleResponse = MergeResponse(std::move(m_data.SingleResponse), response);
    m_data.SingleResponse->IsUpdatedFromServer = true;
    m_data.Save();
    OnResponseUpdated.Raise(BackendSingleResponse(*m_data.SingleResponse));

    // A match that ended while the request was on its way isn't in the answer.
    if (m_games.GetGamesToSend().contains(m_data.UserToken)) TrySendRequestToServer(RequestReason::game);
}

void TournamentsBackendController::TrySendRequestToServer(RequestReason reason)
{
    if (m_manager) m_manager->SendRequestToServer(reason);
}

struct TournamentsBackendController::Waiting
{
    std::function<void(bool)> Callback;
    engine::Subscriptions Events;
};

void TournamentsBackendController::RequestTournamentInfo(
    RequestReason reason, std::function<void(bool)> callback)
{
    m_waiting = std::make_shared<Waiting>(Waiting{std::move(callback), {}});
    const auto tell = [this, waiting = m_waiting.get()](bool isSuccess)
    {
        const auto held = m_waiting;
        if (held.get() != waiting) return;
        m_waiting.reset();
        held->Callback(isSuccess);
    };
    m_waiting->Events.Listen(OnTournamentSingleUpdatedFailed, [tell] { tell(false); });
    m_waiting->Events.Listen(OnResponseUpdated, [tell](const auto&) { tell(true); });
    TrySendRequestToServer(reason);
}

void TournamentsBackendController::ClearTournamentFinishData()
{
    if (!m_data.SingleResponse || !m_data.SingleResponse->tournament_result) return;

    m_data.SingleResponse->tournament_result.reset();
    m_data.Save(true);
}

void TournamentsBackendController::ScheduleNextRequest()
{
    m_scheduled.Stop();
    const auto delay = m_time.NextRequestDelay();
    if (delay <= 0) return;

    m_scheduled = core::InvokeAction(
        core::RoutineRunner::Instance(), [this] { TrySendRequestToServer(RequestReason::empty); },
        float(delay), core::DelayTime::Real);
}

void TournamentsBackendController::OnLevelCompleted(int points)
{
    m_games.SavePassedLevel(points, m_data.UserToken);
    TrySendRequestToServer(RequestReason::game);
}

void TournamentsBackendController::OnForeground()
{
    m_time.ResetTimeStamp();
    if (m_manager && !m_manager->HasActiveRequest()) m_endpoint.RequestTime(m_data.UserToken);
}

} // namespace modules::tournaments
