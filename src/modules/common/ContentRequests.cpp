#include "modules/common/ContentRequests.h"

#include "core/RoutineRunner.h"

#include <fmt/format.h>

namespace modules::common
{

namespace
{

engine::Routine WatchRequest(
    platform::WebRequest request, std::weak_ptr<const bool> isThere, ContentRequests::OnDone onDone)
{
    do
        co_await engine::NextFrame();
    while (!request.IsDone());
    if (!isThere.expired()) onDone(request);
}

} // namespace

void ContentRequests::Send(platform::WebRequest request, double timeout, OnDone onDone)
{
    std::erase_if(m_requests, [](const platform::WebRequest& sent) { return sent.IsDone(); });
    request.SetTimeout(timeout);
    request.Send();
    m_requests.push_back(request);
    if (onDone) core::RoutineRunner::StartCor(WatchRequest(std::move(request), m_isThere, std::move(onDone)));
}

void ContentRequests::Abort()
{
    for (platform::WebRequest& request : std::exchange(m_requests, {}))
        request.Abort();
}

std::string JoinAddress(const std::string& base, const std::string& path)
{
    return base + (base.ends_with('/') ? "" : "/") + path.substr(path.starts_with('/') ? 1 : 0);
}

void KeepAlive(platform::WebRequest& request, double timeout)
{
    request.SetHeader("keep-alive", fmt::format("timeout={}, max=1000", int(timeout)));
}

std::string BodyOf(const platform::WebRequest& answer)
{
    return {answer.Data().begin(), answer.Data().end()};
}

std::string HeaderOf(const platform::WebRequest& answer, const std::string& name)
{
    const auto found = answer.ResponseHeaders().find(name);
    return found == answer.ResponseHeaders().end() ? std::string() : found->second;
}

core::ServerFallbackData FailureOf(const platform::WebRequest& answer, double startedAt)
{
    core::ServerFallbackData failure;
    failure.Url = answer.Url();
    failure.ServerCode = answer.ResponseCode();
    failure.Message = answer.Error();
    failure.Time1s = std::int32_t(engine::Host::Current().WorldClock().Seconds() - startedAt);
    return failure;
}

core::ServerFallbackData NoMirrors(
    const platform::WebRequest& answer, double startedAt, const std::vector<std::string>& errors)
{
    constexpr int WrongResponseData = 1001;
    core::ServerFallbackData failure = FailureOf(answer, startedAt);
    failure.ServerCode = WrongResponseData;
    failure.Message = errors.empty() ? "result is null" : fmt::format("{}", fmt::join(errors, "\n"));
    return failure;
}

void KeepWebAddresses(std::vector<std::string>& mirrors)
{
    std::erase_if(mirrors, [](const std::string& mirror)
        { return !mirror.starts_with("https://") && !mirror.starts_with("http://"); });
}

} // namespace modules::common
