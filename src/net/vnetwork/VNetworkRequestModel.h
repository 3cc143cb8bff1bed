#pragma once

#include "net/RequestHeaders.h"
#include "net/vnetwork/DownloadHandler.h"
#include "platform/WebRequest.h"

#include <cstdint>
#include <string>
#include <vector>

namespace net
{

enum class VNetworkRequestFailedReason
{
    Undefined = 0,
    DownloadHandlerDisposed = 1,
    TimeOut = 2,
    NoInternet = 3,
    ResponseCode = 4,
    MaxRetryAttemptsAchieved = 5,
    ConnectionError = 6,
    DataProcessingError = 7,
    InvalidHeaders = 8,
};

struct VNetworkRequestSucceedResult
{
    std::string Url;
    platform::WebHeaders ResponseHeaders;
    std::int64_t ResponseCode = 0;
    int RetriesDone = 0;
    float LastAttemptSeconds = 0;
    /// None when the model wants it gone after a success.
    std::shared_ptr<net::DownloadHandler> DownloadHandler;
};

struct VNetworkRequestFailedResult
{
    VNetworkRequestFailedReason Reason = VNetworkRequestFailedReason::Undefined;
    /// -1 when there was no answer at all.
    std::int64_t ResponseCode = -1;
    std::string Url = "not_set";
    int Attempt = -1;
    std::string Message;
    /// What came with an error status, for those whose model keeps it; only when nothing follows.
    std::shared_ptr<net::DownloadHandler> DownloadHandler;
};

/// What becomes of a request with a header that can't be sent.
class IVNetworkHeaderStrategy
{
public:
    virtual ~IVNetworkHeaderStrategy() = default;

    /// Else the request goes without it.
    virtual bool IsNeedAbortRequest(const std::string& headerKey) const = 0;
};

class VNetworkHeaderStrategyAbort final : public IVNetworkHeaderStrategy
{
public:
    bool IsNeedAbortRequest(const std::string&) const override { return true; }
};

/// A request as its caller wants it.
struct VNetworkRequestModel
{
    using FailedCallback = std::function<void(const VNetworkRequestFailedResult&)>;

    inline static const std::vector<int> DefaultDelays = {60, 120, 240, 300};

    std::string Url;
    /// Without one the content is kept in memory.
    net::DownloadHandlerProvider DownloadHandlerProvider;
    /// Higher ones first; among equals the newest.
    int Priority = 0;
    RequestHeaders Headers;
    platform::Bytes Data;
    /// 0 for none.
    float TimeOutSeconds = 0;
    /// Either this or `OnFailed` is called, once. Failures that are known at once come inside the call that
    /// sends.
    std::function<void(const VNetworkRequestSucceedResult&)> OnSuccess;
    FailedCallback OnFailed;
    /// Asks for a network before each attempt. Only such requests are tried again.
    bool InternetCheck = true;
    bool DisposeDownloadHandlerAfterSuccess = true;
    /// Seconds before each further attempt.
    std::vector<int> RetryDelays = DefaultDelays;
    /// After every attempt that failed, also the last.
    FailedCallback OnFailedAttempt;
    std::shared_ptr<const IVNetworkHeaderStrategy> HeaderStrategy =
        std::make_shared<VNetworkHeaderStrategyAbort>();
    bool DisposeDownloadHandlerAfterFailByProtocol = true;
    std::vector<platform::WebRequest::FormSection> MultipartFormSections;
};

} // namespace net
