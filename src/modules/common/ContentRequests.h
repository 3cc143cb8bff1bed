#pragma once

#include "core/FallbackData.h"
#include "platform/WebRequest.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace modules::common
{

/// What a module asks its content service and that service's mirrors. Nobody is called back inside a call,
/// nor when this has ended: what is under way then ends with it.
class ContentRequests
{
public:
    using OnDone = std::function<void(const platform::WebRequest& answer)>;
    using OnError = std::function<void(const core::IFallbackData&)>;

    ContentRequests() = default;
    ~ContentRequests() { Abort(); }
    ContentRequests(const ContentRequests&) = delete;
    ContentRequests& operator=(const ContentRequests&) = delete;

    /// The time-out is in seconds.
    void Send(platform::WebRequest request, double timeout, OnDone onDone = {});
    /// All that are under way; their callers hear of it.
    void Abort();

private:
    std::vector<platform::WebRequest> m_requests;
    /// Nobody is called back without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

inline constexpr int NotModified = 304;

/// With one "/" between them.
std::string JoinAddress(const std::string& base, const std::string& path);
/// Tells a mirror how long a connection is of use.
void KeepAlive(platform::WebRequest& request, double timeout);
std::string BodyOf(const platform::WebRequest& answer);
/// Empty when the answer has no such header.
std::string HeaderOf(const platform::WebRequest& answer, const std::string& name);

/// Of an answer that isn't what was asked for. `startedAt` is the world clock's `Seconds` at the beginning.
core::ServerFallbackData FailureOf(const platform::WebRequest& answer, double startedAt);
/// Of an answer that could be read, but names no mirrors.
core::ServerFallbackData NoMirrors(
    const platform::WebRequest& answer, double startedAt, const std::vector<std::string>& errors);
/// A list of mirrors comes from outside: only addresses of the web may be asked.
void KeepWebAddresses(std::vector<std::string>& mirrors);

} // namespace modules::common
