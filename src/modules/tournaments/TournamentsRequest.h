#pragma once

#include "modules/tournaments/SavedGames.h"
#include "modules/tournaments/TournamentsServices.h"

namespace modules::tournaments
{

/// Sent by their names.
enum class RequestReason
{
    empty,
    click,
    game,
    upgrade,
    relogin,
    session,
};

/// What the request may say; what is absent is left out.
struct TournamentsRequestBody
{
    std::optional<std::string> Username;
    std::optional<int> Timezone;
    std::optional<int> ScoreGroup;
    SavedGamesProvider::Games Games;

    /// Empty when there is nothing to say.
    std::string ToText() const;
};

struct TournamentsRequestInfo
{
    std::string Token;
    /// What the service has said of itself last; it wants to hear it again.
    std::string State;
    RequestReason Reason = RequestReason::empty;
    /// Of an earlier version of the module, for `upgrade`.
    std::string Tournament;
    int LastErrorCode = -1;
    std::string LastErrorMessage;
};

/// Speaks with the tournaments service. Whatever comes back, the service's clock is taken from it.
class TournamentsEndpoint
{
public:
    using Callback = std::function<void(const net::WebRequestResponse&)>;

    TournamentsEndpoint(const TournamentsServices& services, TimeStampController& time)
        : m_services(services), m_time(time)
    {
    }

    /// 0 when it couldn't be sent: the callback has then been called.
    std::int64_t Post(
        const TournamentsRequestInfo& info, const TournamentsRequestBody& body, Callback callback);
    /// The same with the time alone.
    std::int64_t RequestTime(const std::string& token, Callback callback = {});
    void Abort(std::int64_t request) { m_services.Requests.Abort(request); }

private:
    net::RequestHeaders Headers(const TournamentsRequestInfo& info) const;
    void ReadTime(const net::WebRequestResponse& response);
    void ReadNextUpdate(const net::WebRequestResponse& response);

    const TournamentsServices& m_services;
    TimeStampController& m_time;
};

/// Proves that the program has written a request.
std::string RequestHash(const std::string& state, const std::string& body, const std::string& token,
    const std::string& requestKey, const std::string& installation);
/// None where there is no such header, or where it holds no number.
std::optional<std::int64_t> NumberHeader(const net::WebRequestResponse& response, const std::string& name);

} // namespace modules::tournaments
