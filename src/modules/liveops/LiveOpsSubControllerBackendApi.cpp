#include "modules/liveops/LiveOpsSubControllerBackendApi.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "net/ServiceLinks.h"
#include "persistence/records/Json.h"
#include "platform/Application.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

using platform::WebRequest;

// In seconds.
constexpr double TimeoutConfigs = 30;
constexpr double TimeoutContent = 180;

/// What the server answers about its mirrors.
struct LiveOpsCdnUrls
{
    std::optional<std::vector<std::string>> api;

    using Fields = std::tuple<Member<&LiveOpsCdnUrls::api>>;
};

struct LiveOpsCdnResponse
{
    LiveOpsCdnUrls content;
    std::vector<std::string> errors;

    using Fields = std::tuple<Member<&LiveOpsCdnResponse::content>, Member<&LiveOpsCdnResponse::errors>>;
};

WebRequest MakeLiveOpsRequest(const std::string& pathAndQuery, const std::string& hash)
{
    WebRequest request(common::JoinAddress(net::ServiceLinks::Find("liveops"), pathAndQuery));
    if (hash.empty()) request.SetHeader("etag", "new");
    return request;
}

std::string PercentEncoded(const std::string& text)
{
    std::string encoded;
    for (const char letter : text)
        if (std::isalnum(static_cast<unsigned char>(letter)) ||
            std::string_view("-._~").find(letter) != std::string_view::npos)
            encoded += letter;
        else
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    return encoded;
}

std::string TextOf(const LiveOpsSubControllerBackendApi::EventsQuery& query)
{
    std::string text;
    const auto add = [&text](const char* key, const std::string& value)
    {
        if (!value.empty())
            text += fmt::format("{}{}={}", text.empty() ? '?' : '&', key, PercentEncoded(value));
    };
    if (query.CurrentEventId != -1) add("cached", std::to_string(query.CurrentEventId));
    add("ab", query.Group);
    add("banner_type", query.BannerType);
    return text;
}

/// Hands over what an answer holds, or why it holds nothing. `take` reads it.
auto TakeAnswer(const std::string& hash, const LiveOpsSubControllerBackendApi::OnError& onError,
    const auto& onComplete, auto take)
{
    const double startedAt = engine::Host::Current().WorldClock().Seconds();
    return [=](const WebRequest& answer)
    {
        if (answer.Outcome() != WebRequest::Result::Success)
            onError(common::FailureOf(answer, startedAt));
        else if (answer.ResponseCode() == common::NotModified)
            onComplete({}, hash);
        else
            take(answer, startedAt);
    };
}

} // namespace

void LiveOpsSubControllerBackendApi::RequestConfig(
    const EventsQuery& query, const std::string& hash, OnError onError, OnComplete<LiveOpsConfig> onComplete)
{
    WebRequest request = MakeLiveOpsRequest("api/v1/event" + TextOf(query), hash);
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    request.SetHeader("x-vell-vaid", std::to_string(m_appId));
    request.SetHeader("x-vell-version", std::string(platform::Application::Version));
    request.SetHeader("x-vell-module-version", LiveOpsConstants::Version);
    request.SetHeader("x-vell-screen-resolution", fmt::format("{}x{}", screen.Width(), screen.Height()));
    const auto take = [onError, onComplete](const WebRequest& answer, double)
    {
        LiveOpsConfig config;
        if (const auto read = persistence::FromJson(common::BodyOf(answer), config); !read)
            return onError(core::ExceptionFallbackData(read.Error()));
        onComplete(std::move(config), common::HeaderOf(answer, "etag"));
    };
    m_requests.Send(std::move(request), TimeoutConfigs, TakeAnswer(hash, onError, onComplete, take));
}

void LiveOpsSubControllerBackendApi::RequestCdn(
    const std::string& hash, OnError onError, OnComplete<Mirrors> onComplete)
{
    WebRequest request = MakeLiveOpsRequest("api/coord", hash);
    common::KeepAlive(request, TimeoutConfigs);
    const auto take = [onError, onComplete](const WebRequest& answer, double startedAt)
    {
        LiveOpsCdnResponse response;
        if (const auto read = persistence::FromJson(common::BodyOf(answer), response); !read)
            return onError(core::ExceptionFallbackData(read.Error()));
        if (!response.content.api) return onError(common::NoMirrors(answer, startedAt, response.errors));

        common::KeepWebAddresses(*response.content.api);
        onComplete(std::move(response.content.api), common::HeaderOf(answer, "etag"));
    };
    m_requests.Send(std::move(request), TimeoutConfigs, TakeAnswer(hash, onError, onComplete, take));
}

WebRequest LiveOpsSubControllerBackendApi::RequestResource(
    const std::string& url, const std::filesystem::path& file, common::ContentRequests::OnDone onDone)
{
    WebRequest request(url);
    common::KeepAlive(request, TimeoutContent);
    request.SaveTo(file);
    m_requests.Send(request, TimeoutContent, std::move(onDone));
    return request;
}

} // namespace modules::liveops
