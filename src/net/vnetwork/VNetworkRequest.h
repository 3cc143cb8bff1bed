#pragma once

#include "net/vnetwork/VNetworkRequestModel.h"

namespace net
{

enum class VNetworkRequestType
{
    Get = 0,
    Post = 1,
    Delete = 2,
};

/// An accepted request on its way through its attempts.
struct VNetworkRequest
{
    enum class Stage
    {
        WaitingForSlot,
        WaitingForProbe,
        Running,
        WaitingForRetry,
        GivingUp,
    };

    std::uint64_t Id = 0;
    VNetworkRequestType Type = VNetworkRequestType::Get;
    VNetworkRequestModel Model;

    Stage Now = Stage::WaitingForSlot;
    /// Its place among those that wait for a slot: higher for who came later.
    std::uint64_t WaitingNumber = 0;
    /// Attempts so far, network checks that failed among them.
    int AttemptNumber = 0;
    bool IsForceLastAttempt = false;
    /// Left before the next attempt.
    float AttemptDelaySeconds = 0;

    // Of the running attempt.
    std::optional<platform::WebRequest> EngineWebRequest;
    std::shared_ptr<net::DownloadHandler> DownloadHandler;
    std::optional<float> TimeOutSecondsLast;
    float LastAttemptSeconds = 0;

    int AttemptsLimit() const { return int(Model.RetryDelays.size()) + 1; }
    bool HasTries() const { return AttemptNumber < AttemptsLimit(); }
    bool TimedOut() const { return TimeOutSecondsLast && *TimeOutSecondsLast < 0; }

    VNetworkRequestFailedResult Failed(
        VNetworkRequestFailedReason reason, std::string message, std::int64_t responseCode = -1) const
    {
        return {reason, responseCode, Model.Url, AttemptNumber, std::move(message), {}};
    }
};

using VNetworkRequestPtr = std::shared_ptr<VNetworkRequest>;

} // namespace net
