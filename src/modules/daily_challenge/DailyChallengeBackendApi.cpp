#include "modules/daily_challenge/DailyChallengeBackendApi.h"

#include "core/RoutineRunner.h"
#include "engine/Screen.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "persistence/records/Json.h"
#include "platform/Application.h"

#include <SDL_cpuinfo.h>
#include <fmt/format.h>

namespace modules::daily_challenge
{

namespace
{

using Analytics = DailyChallengeAnalytics;
using platform::WebRequest;

// In seconds.
constexpr double ServerTimeTimeout = 5;
constexpr double CdnTimeout = 15;
constexpr double ContentTimeout = 60;

constexpr int NotModified = 304;

std::string BodyOf(const WebRequest& request)
{
    return {request.Data().begin(), request.Data().end()};
}

std::string HashOf(const WebRequest& request)
{
    const auto found = request.ResponseHeaders().find("x-vell-etag");
    return found == request.ResponseHeaders().end() ? std::string() : found->second;
}

void SetPreviousHash(WebRequest& request, const std::string& hash)
{
    if (!hash.empty()) request.SetHeader("If-None-Match", hash);
}

void KeepAlive(WebRequest& request, double timeout)
{
    request.SetHeader("keep-alive", fmt::format("timeout={}, max=1000", int(timeout)));
}

core::ServerFallbackData FailureOf(const WebRequest& request, double startedAt)
{
    core::ServerFallbackData failure;
    failure.Url = request.Url();
    failure.ServerCode = request.ResponseCode();
    failure.Message = request.Error();
    failure.Time1s = std::int32_t(engine::Host::Current().WorldClock().Seconds() - startedAt);
    return failure;
}

/// Reports a text that can't be read.
template <class T>
persistence::Outcome Read(const WebRequest& request, Analytics::ErrorCode code, T& value)
{
    const std::string body = BodyOf(request);
    auto outcome = persistence::FromJson(body, value);
    if (!outcome) Analytics::DailyChallengeError(code, "json::" + body, Analytics::ErrorType::dc_content);
    return outcome;
}

void TakeCdn(const WebRequest& request, double startedAt, const DailyChallengeBackendApi::OnError& onError,
    const DailyChallengeBackendApi::OnList<std::string>& onDone)
{
    CdnResponse response;
    if (const auto read = Read(request, Analytics::ErrorCode::CantParseCdn, response); !read)
        return onError(core::ExceptionFallbackData(read.Error()));

    if (auto& mirrors = response.content.cdn)
    {
        std::erase_if(*mirrors, [](const std::string& mirror)
            { return !mirror.starts_with("https://") && !mirror.starts_with("http://"); });
        return onDone(std::move(mirrors), HashOf(request));
    }

    constexpr int WrongResponseData = 1001;
    Analytics::DailyChallengeError(
        Analytics::ErrorCode::EmptyCdnList, BodyOf(request), Analytics::ErrorType::dc_content);
    core::ServerFallbackData failure = FailureOf(request, startedAt);
    failure.ServerCode = WrongResponseData;
    failure.Message =
        response.errors.empty() ? "result is null" : fmt::format("{}", fmt::join(response.errors, "\n"));
    onError(failure);
}

void TakeContent(const WebRequest& request, const DailyChallengeBackendApi::OnError& onError,
    const DailyChallengeBackendApi::OnList<DailyChallengeContent>& onDone)
{
    std::vector<DailyChallengeContent> contents;
    if (const auto read = Read(request, Analytics::ErrorCode::CantParseContent, contents); !read)
        return onError(core::ExceptionFallbackData(read.Error()));

    std::erase_if(contents, [](const DailyChallengeContent& content) { return !ValidateContent(content); });
    onDone(std::move(contents), HashOf(request));
}

engine::Routine Watch(
    WebRequest request, std::weak_ptr<const bool> isThere, std::function<void(const WebRequest&)> onDone)
{
    do
        co_await engine::NextFrame();
    while (!request.IsDone());
    if (!isThere.expired()) onDone(request);
}

} // namespace

DailyChallengeBackendApi::~DailyChallengeBackendApi()
{
    for (WebRequest& request : m_requests)
        request.Abort();
}

WebRequest DailyChallengeBackendApi::Make(const std::string& base, const std::string& path) const
{
    WebRequest request(base + (base.ends_with('/') ? "" : "/") + path.substr(path.starts_with('/') ? 1 : 0));
    engine::Host::Current().Guard( // a phone that can't tell its id gets its answer all the same
        [&] {
            request.SetHeader("user-agent", m_app.Vaid() + '/' + std::string(platform::Application::Version));
        });
    return request;
}

void DailyChallengeBackendApi::Send(WebRequest request, double timeout, OnDone onDone)
{
    std::erase_if(m_requests, [](const WebRequest& sent) { return sent.IsDone(); });
    request.SetTimeout(timeout);
    request.Send();
    m_requests.push_back(request);
    if (onDone) core::RoutineRunner::StartCor(Watch(std::move(request), m_isThere, std::move(onDone)));
}

void DailyChallengeBackendApi::RequestServerTime(
    const std::string& service, std::function<void(std::optional<ServerTime>)> onDone)
{
    Send(Make(service, "api/v1/current-date"), ServerTimeTimeout,
        [onDone = std::move(onDone)](const WebRequest& request)
        {
            ServerTime time;
            const bool isKnown =
                request.Outcome() == WebRequest::Result::Success && !request.Data().empty() &&
                Read(request, Analytics::ErrorCode::CantParseServerTime, time) && time.IsValid();
            onDone(isKnown ? std::optional(time) : std::nullopt);
        });
}

void DailyChallengeBackendApi::RequestCdn(
    const std::string& service, const std::string& previousHash, OnError onError, OnList<std::string> onDone)
{
    WebRequest request = Make(service, "api/v1/coord");
    SetPreviousHash(request, previousHash);
    KeepAlive(request, CdnTimeout);
    const double startedAt = engine::Host::Current().WorldClock().Seconds();
    Send(std::move(request), CdnTimeout,
        [=](const WebRequest& answer)
        {
            if (answer.Outcome() != WebRequest::Result::Success)
                onError(FailureOf(answer, startedAt));
            else if (answer.ResponseCode() == NotModified)
                onDone({}, previousHash);
            else
                TakeCdn(answer, startedAt, onError, onDone);
        });
}

void DailyChallengeBackendApi::RequestContent(const std::string& service, const std::string& previousHash,
    const std::string& from, const std::string& to, OnError onError, OnList<DailyChallengeContent> onDone)
{
    // The service knows this program by a number.
    constexpr const char* AppId = "332244";

    WebRequest request = Make(service, "api/v1/dc-content");
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const std::pair<const char*, std::string> headers[] = {
        {"x-vell-from", from},
        {"x-vell-to", to},
        {"x-vell-status", "published"},
        {"x-vell-platform", "android"},
        {"x-vell-ram", std::to_string(SDL_GetSystemRAM())},
        {"x-vell-vaid", AppId},
        {"x-vell-app-version", std::string(platform::Application::Version)},
        {"x-vell-module-version", Analytics::ModuleVersion},
        {"x-vell-screen-resolution", fmt::format("{}x{}", screen.Width(), screen.Height())},
    };
    for (const auto& [name, value] : headers)
        request.SetHeader(name, value);
    engine::Host& host = engine::Host::Current();
    host.Guard(
        [&] { request.SetHeader("x-vell-ab", fmt::format("{}", fmt::join(m_groups.ActualGroups(), ","))); });
    host.Guard([&] { request.SetHeader("x-vell-vuid", m_app.Vuid()); });
    SetPreviousHash(request, previousHash);

    const double startedAt = host.WorldClock().Seconds();
    Send(std::move(request), ContentTimeout,
        [=](const WebRequest& answer)
        {
            const bool isAnswered = answer.Outcome() == WebRequest::Result::Success;
            const int status = answer.ResponseCode();
            Analytics::DailyChallengeDownloadCatalogFinished(from, to,
                isAnswered    ? ""
                : status == 0 ? "timeout"
                              : std::to_string(status));
            if (!isAnswered)
                onError(FailureOf(answer, startedAt));
            else if (status == NotModified)
                onDone({}, previousHash);
            else
                TakeContent(answer, onError, onDone);
        });
}

WebRequest DailyChallengeBackendApi::RequestResource(const std::string& mirror, const std::string& path)
{
    WebRequest request = Make(mirror, path);
    KeepAlive(request, ContentTimeout);
    Send(request, ContentTimeout);
    return request;
}

} // namespace modules::daily_challenge
