#include "modules/tournaments/TournamentsRequest.h"

#include "engine/EnumNames.h"
#include "persistence/crypto/HashUtils.h"
#include "platform/Application.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <numeric>

namespace modules::tournaments
{

namespace
{

constexpr int RequestTimeout = 5; // seconds

} // namespace

std::string TournamentsRequestBody::ToText() const
{
    nlohmann::ordered_json body;
    if (Username) body["username"] = *Username;
    if (Timezone) body["timezone"] = *Timezone;
    if (ScoreGroup) body["score_group"] = *ScoreGroup;
    for (const auto& game : Games)
        body["games"].push_back({{"time", game.Result.GameInfo.time}, {"score", game.Result.GameInfo.score}});
    using nlohmann::json;
    return body.is_null() ? std::string() : body.dump(-1, ' ', false, json::error_handler_t::replace);
}

std::string RequestHash(const std::string& state, const std::string& body, const std::string& token,
    const std::string& requestKey, const std::string& installation)
{
    return persistence::HashUtils::GetHashUtf8Encoding(
        state + body + token + requestKey + installation, persistence::HashAlgorithmType::SHA256);
}

std::optional<std::int64_t> NumberHeader(const net::WebRequestResponse& response, const std::string& name)
{
    const auto number = persistence::ParseValue<std::int64_t>(response.GetHeader(name));
    return number && *number >= 0 && *number <= LatestTime ? number : std::nullopt;
}

net::RequestHeaders TournamentsEndpoint::Headers(const TournamentsRequestInfo& info) const
{
    const std::string installation = m_services.App.Vaid();
    const std::string version(platform::Application::Version);
    net::RequestHeaders headers;
    const auto add = [&](const char* name, const std::string& value)
    {
        if (!value.empty()) headers[name] = value;
    };
    add("X-Vell-Vuid", info.Token);
    add("X-Vell-Vaid", installation);
    add("X-Vell-Version", version);
    add("user-agent", installation + "/" + version);
    add("connection", "keep-alive");
    add("keep-alive", "timeout=600, max=1000");
    add("X-Vell-Ab", fmt::format("{}", fmt::join(m_services.Groups.ActualGroups(), ",")));
    add("X-Vell-State", info.State);
    if (info.Reason != RequestReason::empty) add("X-Vell-Action", std::string(engine::NameOf(info.Reason)));
    add("X-Vell-Tournament", info.Tournament);
    if (info.LastErrorCode > 0)
        add("X-Vell-Last-Error", fmt::format("{}{}{}", info.LastErrorCode,
                                     info.LastErrorMessage.empty() ? "" : ",", info.LastErrorMessage));
    return headers;
}

std::int64_t TournamentsEndpoint::Post(
    const TournamentsRequestInfo& info, const TournamentsRequestBody& body, Callback callback)
{
    const std::string text = body.ToText();
    net::RequestHeaders headers = Headers(info);
    headers["Content-Type"] = "application/json";
    headers["X-Vell-Hash"] =
        RequestHash(info.State, text, info.Token, m_services.Settings.RequestKey, m_services.App.Vaid());
    const auto request = m_services.Requests.Post(m_services.ServerLink + "/2.0", RequestTimeout,
        [this, callback = std::move(callback)](const net::WebRequestResponse& response)
        {
            ReadTime(response);
            ReadNextUpdate(response);
            callback(response);
        },
        {.Headers = std::move(headers), .Data = {text.begin(), text.end()}, .UseGzipCompression = false});
    return request ? request->Id : 0;
}

std::int64_t TournamentsEndpoint::RequestTime(const std::string& token, Callback callback)
{
    const auto request = m_services.Requests.Get(m_services.ServerLink + "/timestamp", RequestTimeout,
        [this, callback = std::move(callback)](const net::WebRequestResponse& response)
        {
            ReadTime(response);
            if (callback) callback(response);
        },
        {.Headers = Headers({.Token = token})});
    return request ? request->Id : 0;
}

void TournamentsEndpoint::ReadTime(const net::WebRequestResponse& response)
{
    for (const char* name : {"X-Vell-Time", "X-Vell-Timestamp"})
        if (const auto time = NumberHeader(response, name)) return m_time.UpdateTimeStamp(*time);
}

void TournamentsEndpoint::ReadNextUpdate(const net::WebRequestResponse& response)
{
    constexpr int UsualHours = 6;
    const int hours = std::max(m_services.Config.GetConfigValue("tournaments_next_update_h", UsualHours), 0);
    const auto time = NumberHeader(response, "X-Vell-Update-Time");
    m_time.UpdateNextUpdateTimeStamp(time.value_or(m_time.ServerTimeStamp() + hours * 3600));
}

} // namespace modules::tournaments
