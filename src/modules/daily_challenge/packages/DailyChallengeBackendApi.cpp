#include "modules/daily_challenge/packages/DailyChallengeBackendApi.h"

#include "engine/Host.h"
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

std::string HashOf(const WebRequest& request)
{
    return common::HeaderOf(request, "x-vell-etag");
}

void SetPreviousHash(WebRequest& request, const std::string& hash)
{
    if (!hash.empty()) request.SetHeader("If-None-Match", hash);
}

/// Reports a text that can't be read.
template <class T>
persistence::Outcome Read(const WebRequest& request, Analytics::ErrorCode code, T& value)
{
    const std::string body = common::BodyOf(request);
    auto outcome = persistence::FromJson(body, value);
    if (!outcome) Analytics::DailyChallengeError(code, "json::" + body, Analytics::ErrorType::dc_content);
    return outcome;
}

void TakeCdn(const WebRequest& request, double startedAt, const DailyChallengeBackendApi::OnError& onError,
    const DailyChallengeBackendApi::OnList<std::string>& onDone)
{
    DailyCdnResponse response;
    if (const auto read = Read(request, Analytics::ErrorCode::CantParseCdn, response); !read)
        return onError(core::ExceptionFallbackData(read.Error()));

    if (auto& mirrors = response.content.cdn)
    {
        common::KeepWebAddresses(*mirrors);
        return onDone(std::move(mirrors), HashOf(request));
    }

    Analytics::DailyChallengeError(
        Analytics::ErrorCode::EmptyCdnList, common::BodyOf(request), Analytics::ErrorType::dc_content);
    onError(common::NoMirrors(request, startedAt, response.errors));
}

void TakeContent(const WebRequest& request, bool needsPaths, const DailyChallengeBackendApi::OnError& onError,
    const DailyChallengeBackendApi::OnList<DailyChallengeContent>& onDone)
{
    std::vector<DailyChallengeContent> contents;
    if (const auto read = Read(request, Analytics::ErrorCode::CantParseContent, contents); !read)
        return onError(core::ExceptionFallbackData(read.Error()));

    std::erase_if(contents,
        [needsPaths](const DailyChallengeContent& content) { return !ValidateContent(content, needsPaths); });
    onDone(std::move(contents), HashOf(request));
}

} // namespace

WebRequest DailyChallengeBackendApi::Make(const std::string& base, const std::string& path) const
{
    WebRequest request(common::JoinAddress(base, path));
    engine::Host::Current().Guard( // a phone that can't tell its id gets its answer all the same
        [&] {
            request.SetHeader("user-agent", m_app.Vaid() + '/' + std::string(platform::Application::Version));
        });
    return request;
}

void DailyChallengeBackendApi::RequestServerTime(
    const std::string& service, std::function<void(std::optional<ServerTime>)> onDone)
{
    m_requests.Send(Make(service, "api/v1/current-date"), m_settings.RequestServerTimeTimeout,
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
    common::KeepAlive(request, m_settings.RequestTimeoutConfigs);
    const double startedAt = engine::Host::Current().WorldClock().Seconds();
    m_requests.Send(std::move(request), m_settings.RequestTimeoutConfigs,
        [=](const WebRequest& answer)
        {
            if (answer.Outcome() != WebRequest::Result::Success)
                onError(common::FailureOf(answer, startedAt));
            else if (answer.ResponseCode() == common::NotModified)
                onDone({}, previousHash);
            else
                TakeCdn(answer, startedAt, onError, onDone);
        });
}

void DailyChallengeBackendApi::RequestContent(const std::string& service, const std::string& previousHash,
    const std::string& from, const std::string& to, OnError onError, OnList<DailyChallengeContent> onDone)
{
    WebRequest request = Make(service, "api/v1/dc-content");
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    const std::pair<const char*, std::string> headers[] = {
        {"x-vell-from", from},
        {"x-vell-to", to},
        {"x-vell-status", "published"},
        {"x-vell-platform", "android"},
        {"x-vell-ram", std::to_string(SDL_GetSystemRAM())},
        {"x-vell-vaid", std::to_string(m_settings.AppId)},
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
    const bool needsPaths = !m_settings.UseLocalQpx;
    m_requests.Send(std::move(request), m_settings.RequestTimeoutContent,
        [=](const WebRequest& answer)
        {
            const bool isAnswered = answer.Outcome() == WebRequest::Result::Success;
            const int status = answer.ResponseCode();
            Analytics::DailyChallengeDownloadCatalogFinished(from, to,
                isAnswered    ? ""
                : status == 0 ? "timeout"
                              : std::to_string(status));
            if (!isAnswered)
                onError(common::FailureOf(answer, startedAt));
            else if (status == common::NotModified)
                onDone({}, previousHash);
            else
                TakeContent(answer, needsPaths, onError, onDone);
        });
}

WebRequest DailyChallengeBackendApi::RequestResource(
    const std::string& mirror, const std::string& path, const std::filesystem::path& file)
{
    WebRequest request = Make(mirror, path);
    request.SaveTo(file);
    common::KeepAlive(request, m_settings.RequestTimeoutContent);
    m_requests.Send(request, m_settings.RequestTimeoutContent);
    return request;
}

} // namespace modules::daily_challenge
