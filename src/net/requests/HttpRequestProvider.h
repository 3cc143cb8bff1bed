#pragma once

#include "engine/Component.h"
#include "net/requests/IWebRequestProvider.h"

#include <map>

namespace net
{

/// Sends every request at once; each runs as a routine of the host.
class HttpRequestProvider final : public IWebRequestProvider
{
public:
    explicit HttpRequestProvider(engine::Component& host, bool useGzipCompression = false)
        : m_host(&host), m_useGzipCompression(useGzipCompression)
    {
    }
    ~HttpRequestProvider() override { AbortAll(); }

    void Abort(std::int64_t requestId) override;
    void AbortAll() override;

private:
    struct RunningRequest
    {
        WebRequest Request;
        engine::RoutineHandle Routine;
    };

    std::optional<WebRequest> Request(RequestType type, const std::string& url, int timeOut,
        Callback callback, WebRequestDetails details) override;
    engine::Routine Follow(WebRequest request, Callback callback, float firstByteTimeOut, float stallTimeOut);
    static WebRequestResponse Answer(const WebRequest& request, platform::Bytes body);

    engine::ObjectRef<engine::Component> m_host;
    bool m_useGzipCompression;
    std::int64_t m_lastId = 0;
    std::map<std::int64_t, RunningRequest> m_runningRequests;
};

} // namespace net
