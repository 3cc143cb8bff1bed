#include "net/requests/HttpRequestProvider.h"

#include "core/GZipUtils.h"
#include "engine/Host.h"
#include "platform/WorkQueues.h"

namespace net
{

namespace
{

WebRequestResponse NeverAnswered(std::string error)
{
    return {.Code = -1, .Error = std::move(error)};
}

/// Notices when nothing comes, or nothing more. Limits are in seconds, 0 for none.
class StallWatch
{
public:
    enum class Verdict
    {
        Fine,
        NoFirstByte,
        Stalled,
    };

    StallWatch(float firstByteLimit, float stallLimit)
        : m_firstByteLimit(firstByteLimit), m_stallLimit(stallLimit)
    {
    }

    Verdict Check(float seconds, std::size_t downloadedBytes)
    {
        m_waited += seconds;
        if (m_firstByteLimit > 0)
        {
            if (downloadedBytes == 0)
                return m_waited < m_firstByteLimit ? Verdict::Fine : Verdict::NoFirstByte;
            m_firstByteLimit = 0;
            Begin(downloadedBytes);
        }
        if (m_stallLimit <= 0 || m_waited < m_stallLimit) return Verdict::Fine;
        if (downloadedBytes == m_knownBytes) return Verdict::Stalled;
        Begin(downloadedBytes);
        return Verdict::Fine;
    }

private:
    void Begin(std::size_t downloadedBytes)
    {
        m_waited = 0;
        m_knownBytes = downloadedBytes;
    }

    float m_firstByteLimit; ///< 0 once there is one
    float m_stallLimit;
    float m_waited = 0;
    std::size_t m_knownBytes = 0;
};

/// An answer's body on its way through a worker.
struct UnpackedBody
{
    platform::Bytes Bytes;
    bool IsDone = false;
};

bool IsPackedAnswer(const platform::WebRequest& transfer)
{
    const auto headers = transfer.ResponseHeaders();
    const auto encoding = headers.find("Content-Encoding");
    return encoding != headers.end() && encoding->second == "gzip";
}

/// What can't be unpacked stays as it came.
std::shared_ptr<const UnpackedBody> UnpackBody(platform::Bytes body)
{
    const auto unpacked = std::make_shared<UnpackedBody>();
    platform::WorkQueues::Current().Run("Packed answers",
        [unpacked, body = std::move(body)]() mutable -> platform::WorkQueues::Result
        {
            platform::Bytes result;
            if (core::GZipUtils::DecompressWeb(body, result) && !result.empty()) body = std::move(result);
            return [unpacked, body = std::move(body)]() mutable
            {
                unpacked->Bytes = std::move(body);
                unpacked->IsDone = true;
            };
        });
    return unpacked;
}

} // namespace

std::optional<WebRequest> HttpRequestProvider::Request(
    RequestType type, const std::string& url, int timeOut, Callback callback, WebRequestDetails details)
{
    const auto onError = details.AbortOnIncorrectHeader ? HeaderValidator::OnError::Abort
                                                        : HeaderValidator::OnError::DropHeader;
    const auto headers = HeaderValidator::ValidateHeadersWithAnalytics(details.Headers, url, onError);
    if (!headers || !m_host)
    {
        callback(NeverAnswered(headers ? "The host of the requests is gone" : "Incorrect Headers"));
        return {};
    }

    constexpr std::string_view Methods[] = {"GET", "POST", "PUT", "DELETE", "HEAD"};
    platform::WebRequest request(url, std::string(Methods[int(type)]));
    for (const auto& [key, value] : *headers)
        request.SetHeader(key, *value);
    if (details.UseGzipCompression.value_or(m_useGzipCompression) && !details.Data.empty())
    {
        details.Data = core::GZipUtils::Compress(details.Data);
        request.SetHeader("Content-Encoding", "gzip");
        request.SetHeader("Accept-Encoding", "gzip, deflate");
    }
    request.SetBody(std::move(details.Data));
    request.SetTimeout(timeOut);
    request.Send();

    m_lastId = std::max(m_lastId + 1, engine::Host::Current().WorldClock().Now().Ticks());
    const WebRequest sent{m_lastId, request};
    m_runningRequests.emplace(sent.Id, RunningRequest{sent, {}});
    const auto routine = m_host->StartRoutine(Follow(sent, std::move(callback),
        details.FirstByteDownloadedTimeOutSeconds, details.DownloadedBytesChangedTimeoutSeconds));
    m_runningRequests.at(sent.Id).Routine = routine;
    return sent;
}

engine::Routine HttpRequestProvider::Follow(
    WebRequest request, Callback callback, float firstByteTimeOut, float stallTimeOut)
{
    using Verdict = StallWatch::Verdict;
    StallWatch watch(firstByteTimeOut, stallTimeOut);
    Verdict verdict = Verdict::Fine;
    while (verdict == Verdict::Fine)
    {
        co_await engine::NextFrame();
        if (request.EngineWebRequest.IsDone()) break;
        verdict = watch.Check(
            engine::Host::Current().GameTime().RealDelta(), request.EngineWebRequest.DownloadedBytes());
    }
    if (verdict == Verdict::Fine)
    {
        platform::Bytes body = request.EngineWebRequest.TakeData();
        if (IsPackedAnswer(request.EngineWebRequest))
        {
            const auto unpacked = UnpackBody(std::move(body));
            co_await engine::Until([unpacked] { return unpacked->IsDone; });
            body = unpacked->Bytes;
        }
        m_runningRequests.erase(request.Id);
        co_return callback(Answer(request, std::move(body)));
    }

    m_runningRequests.erase(request.Id);
    request.EngineWebRequest.Abort();
    const bool isServer = verdict == Verdict::NoFirstByte;
    auto response = NeverAnswered(isServer ? "Server connection timeout" : "Client connection timeout");
    response.ServerTimedOut = isServer;
    response.ClientTimedOut = !isServer;
    response.WebRequest = request;
    callback(response);
}

WebRequestResponse HttpRequestProvider::Answer(const WebRequest& request, platform::Bytes body)
{
    const platform::WebRequest& transfer = request.EngineWebRequest;
    WebRequestResponse response{
        .Success = transfer.Outcome() == platform::WebRequest::Result::Success,
        .Headers = transfer.ResponseHeaders(),
        .Bytes = std::move(body),
        .ClientTimedOut = transfer.Error() == platform::WebRequest::TimeoutError,
        .Code = transfer.ResponseCode(),
        .Error = transfer.Error(),
        .WebRequest = request,
    };
    if (!response.Success) response.Headers["responseCode"] = std::to_string(response.Code);
    return response;
}

void HttpRequestProvider::Abort(std::int64_t requestId)
{
    const auto aborted = m_runningRequests.extract(requestId);
    if (!aborted) return;

    aborted.mapped().Routine.Stop();
    aborted.mapped().Request.EngineWebRequest.Abort();
}

void HttpRequestProvider::AbortAll()
{
    while (!m_runningRequests.empty())
        Abort(m_runningRequests.begin()->first);
}

} // namespace net
