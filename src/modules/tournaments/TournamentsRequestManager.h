#pragma once

#include "modules/tournaments/BackendSingleResponse.h"
#include "modules/tournaments/TournamentsRequest.h"

namespace modules::tournaments
{

/// What the service has accepted last, and so isn't told again.
struct LastRequestData
{
    std::string username;
    std::optional<int> timezone;
    int score_group = -1;
    std::string serverState;

    using Fields = std::tuple<persistence::Member<&LastRequestData::username>,
        persistence::Member<&LastRequestData::timezone>, persistence::Member<&LastRequestData::score_group>,
        persistence::Member<&LastRequestData::serverState>>;
};

/// The stored state of the exchange.
struct TournamentsManagerData
{
    explicit TournamentsManagerData(persistence::IDataProvider& values);

    void Save(bool atOnce = false) const;
    /// The player has signed out.
    void Clear();

    persistence::IDataProvider& Values;
    std::string UserToken;
    std::optional<BackendSingleResponse> SingleResponse;
    LastRequestData LastRequest;
};

/// How long to wait after a failure.
class BackendErrorResponseController
{
public:
    explicit BackendErrorResponseController(TimeStampController& time) : m_time(time) {}

    /// Whether there is to be another attempt: the delay for it is then set.
    bool RegisterFail(const net::WebRequestResponse& response);
    void RegisterSuccess();
    void ResetRetries() { m_currentRetry = 0; }

    int LastErrorCode = -1;
    std::string LastErrorMessage;

private:
    bool RetryLater();

    TimeStampController& m_time;
    int m_currentRetry = 0;
};

/// The one request of a player, and what comes of it.
class TournamentsRequestManager
{
public:
    TournamentsRequestManager(const TournamentsServices& services, AuthUserInfo user,
        TimeStampController& time, TournamentsManagerData& data, SavedGamesProvider& games,
        TournamentsEndpoint& endpoint);
    ~TournamentsRequestManager();
    TournamentsRequestManager(const TournamentsRequestManager&) = delete;
    TournamentsRequestManager& operator=(const TournamentsRequestManager&) = delete;

    engine::Event<TournamentsRequestManager, const BackendSingleResponse&> OnResponseSuccess;
    /// The delay of the next request is known.
    engine::Event<TournamentsRequestManager> OnResponseRetry;
    engine::Event<TournamentsRequestManager> OnResponseFail;

    bool HasActiveRequest() const { return m_activeRequest != 0; }
    /// Does nothing while one is on its way. The tournament is one of an earlier version of the module.
    void SendRequestToServer(RequestReason reason, const std::string& tournament = {});

private:
    void SendAll(RequestReason reason, const std::string& tournament);
    void HandleAnswer(
        RequestReason reason, const TournamentsRequestBody& sent, const net::WebRequestResponse& response);
    void RetryAfter(RequestReason reason, const net::WebRequestResponse& failure);
    void NoteAccepted(const TournamentsRequestBody& sent, std::string state);

    const TournamentsServices& m_services;
    AuthUserInfo m_user;
    TournamentsManagerData& m_data;
    SavedGamesProvider& m_games;
    TournamentsEndpoint& m_endpoint;
    BackendErrorResponseController m_errors;
    std::int64_t m_activeRequest = 0;
    SavedGamesProvider::Games m_sentGames; ///< with that request
};

/// For one who played here before: only the games count.
void SendGamesOfOther(const std::string& token, const SavedGamesProvider::Games& games,
    SavedGamesProvider& store, TournamentsEndpoint& endpoint);

} // namespace modules::tournaments
