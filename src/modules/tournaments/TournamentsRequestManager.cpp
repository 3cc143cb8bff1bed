#include "modules/tournaments/TournamentsRequestManager.h"

#include "engine/Host.h"

#include <algorithm>

namespace modules::tournaments
{

namespace
{

int TimezoneNow()
{
    const engine::Clock& clock = engine::Host::Current().WorldClock();
    return std::clamp(clock.OffsetAt(clock.UtcNow()) / 3600, -12, 12);
}

/// The service's own text, if it can be sent back.
std::string StateFrom(const net::WebRequestResponse& response)
{
    std::string state = response.GetHeader("X-Vell-State");
    const bool canBeSent = net::HeaderValidator::ValidateHeaderValue(state) == net::HeaderErrorType::None;
    return canBeSent ? state : std::string();
}

} // namespace

TournamentsRequestManager::TournamentsRequestManager(const TournamentsServices& services, AuthUserInfo user,
    TimeStampController& time, TournamentsManagerData& data, SavedGamesProvider& games,
    TournamentsEndpoint& endpoint)
    : m_services(services), m_user(std::move(user)), m_data(data), m_games(games), m_endpoint(endpoint),
      m_errors(time)
{
}

TournamentsRequestManager::~TournamentsRequestManager()
{
    if (!HasActiveRequest()) return;
    m_endpoint.Abort(m_activeRequest);
    m_games.RemoveFromPending(m_sentGames);
}

void TournamentsRequestManager::SendRequestToServer(RequestReason reason, const std::string& tournament)
{
    if (HasActiveRequest()) return;
    if (!m_games.IsWaitingForTime()) return SendAll(reason, tournament);

    // Matches that come after the answer that ends their tournament count no more.
    const auto request = m_endpoint.RequestTime(m_user.Token,
        [this, reason, tournament](const net::WebRequestResponse& response)
        {
            m_activeRequest = 0;
            // A service that refuses to tell the time may never do so; all else passes.
            const bool isRefused = response.Code >= 400 && response.Code < 500;
            const bool isLost = !response.Success && !isRefused;
            if (isLost && m_games.IsWaitingForTime()) return RetryAfter(reason, response);
            SendAll(reason, tournament);
        });
    if (request != 0) m_activeRequest = request;
}

void TournamentsRequestManager::SendAll(RequestReason reason, const std::string& tournament)
{
    const LastRequestData& last = m_data.LastRequest;
    TournamentsRequestBody body;
    if (!m_user.Name.empty() && m_user.Name != last.username) body.Username = m_user.Name;
    if (const int timezone = TimezoneNow(); timezone != last.timezone) body.Timezone = timezone;
    const int group = m_services.AppStateSender.ScoreGroup();
    if (group > 0 && group != last.score_group) body.ScoreGroup = group;
    body.Games = m_games.GetGamesToSend()[m_user.Token];
    m_games.AddToPending(body.Games);
    m_sentGames = body.Games;
    m_activeRequest = m_endpoint.Post({.Token = m_user.Token,
                                          .State = last.serverState,
                                          .Reason = reason,
                                          .Tournament = tournament,
                                          .LastErrorCode = m_errors.LastErrorCode,
                                          .LastErrorMessage = m_errors.LastErrorMessage},
        body, [this, reason, body](const auto& response) { HandleAnswer(reason, body, response); });
}

void TournamentsRequestManager::HandleAnswer(
    RequestReason reason, const TournamentsRequestBody& sent, const net::WebRequestResponse& response)
{
    m_activeRequest = 0;
    m_sentGames.clear();
    m_games.RemoveFromPending(sent.Games);
    if (!response.Success) return RetryAfter(reason, response);

    m_errors.RegisterSuccess();
    if (const auto accepted = AcceptResponse(response.GetText(), m_data.SingleResponse))
    {
        m_games.Delete(sent.Games);
        NoteAccepted(sent, StateFrom(response));
        OnResponseSuccess.Raise(*accepted);
        return;
    }
    // All is sent again, as if the answer had been lost.
    OnResponseFail.Raise();
    OnResponseRetry.Raise();
}

void TournamentsRequestManager::RetryAfter(RequestReason reason, const net::WebRequestResponse& failure)
{
    if (reason != RequestReason::empty) m_errors.ResetRetries();
    const bool triesAgain = m_errors.RegisterFail(failure);
    OnResponseFail.Raise();
    if (triesAgain) OnResponseRetry.Raise();
}

void TournamentsRequestManager::NoteAccepted(const TournamentsRequestBody& sent, std::string state)
{
    LastRequestData& last = m_data.LastRequest;
    if (sent.Username) last.username = *sent.Username;
    if (sent.Timezone) last.timezone = sent.Timezone;
    if (sent.ScoreGroup) last.score_group = *sent.ScoreGroup;
    last.serverState = std::move(state);
    m_data.Save();
}

void SendGamesOfOther(const std::string& token, const SavedGamesProvider::Games& games,
    SavedGamesProvider& store, TournamentsEndpoint& endpoint)
{
    store.AddToPending(games);
    endpoint.Post({.Token = token, .Reason = RequestReason::game}, {.Games = games},
        [games, &store](const net::WebRequestResponse& response)
        {
            store.RemoveFromPending(games);
            if (response.Success) store.Delete(games);
        });
}

} // namespace modules::tournaments
