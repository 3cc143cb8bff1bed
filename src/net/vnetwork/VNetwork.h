#pragma once

#include "core/di/VInitializeBase.h"
#include "native_bridge/IConfigController.h"
#include "net/vnetwork/VNetworkExecute.h"
#include "net/vnetwork/VNetworkPing.h"

namespace net
{

class VNetworkRequestHelper;

/// The network client of the modules. Some requests run at once, the others wait by their priority; failed
/// ones are tried again later. Main thread only; callbacks may send and abort others.
class VNetwork
{
public:
    static constexpr int DefaultConcurrentRequestsLimit = 7;

    /// Of no use before `Initialize`. With the probe in use, requests ask it for internet before each
    /// attempt.
    explicit VNetwork(int concurrentRequestsLimit = DefaultConcurrentRequestsLimit,
        VNetworkPingSettings pingSettings = VNetworkPingSettings::GetDefaultSettings(),
        bool usePingForRequests = false);
    VNetwork(const native_bridge::IVellAppController& appController,
        native_bridge::IConfigController& configController,
        int concurrentRequestsLimit = DefaultConcurrentRequestsLimit);
    ~VNetwork();
    VNetwork(const VNetwork&) = delete;
    VNetwork& operator=(const VNetwork&) = delete;

    /// Once; later calls do nothing.
    void Initialize(const native_bridge::IVellAppController& appController,
        native_bridge::IConfigController& configController);
    bool IsInitialized() const { return m_execute != nullptr; }

    /// Answer the request's number, or 0 when nothing can be sent yet.
    std::uint64_t Get(VNetworkRequestModel model)
    {
        return Request(VNetworkRequestType::Get, std::move(model));
    }
    std::uint64_t Post(VNetworkRequestModel model)
    {
        return Request(VNetworkRequestType::Post, std::move(model));
    }

    /// No callback follows.
    void Abort(std::uint64_t id);
    /// Its next attempt is its last, and one that waits for its delay starts at once.
    void ForceRunLastAttempt(std::uint64_t id);

    VNetworkPing& Ping() { return m_ping; }

private:
    using Stage = VNetworkRequest::Stage;

    std::uint64_t Request(VNetworkRequestType type, VNetworkRequestModel model);
    void ReadSettings();
    void Update();

    void TryExecuteRequest(const VNetworkRequestPtr& request);
    void AskProbe();
    void TakeProbeAnswer(bool isReachable);
    void FailWithoutInternet(const VNetworkRequestPtr& request);
    void OnRequestFail(
        const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canTryRetry);
    void OnRequestDone(const VNetworkRequestPtr& request, const VNetworkRequestSucceedResult& result);
    void RetryLater(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result);
    void GiveUp(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result);
    void OnRequestsSlotsChanged();

    std::vector<VNetworkRequestPtr> AllIn(Stage stage) const;
    bool HasFreeSlot() const;
    bool IsAlive(const VNetworkRequestPtr& request) const { return m_requests.contains(request->Id); }

    int m_concurrentRequestsLimit;
    bool m_usePingForRequests;
    engine::ObjectRef<VNetworkRequestHelper> m_helper;
    VNetworkPing m_ping;
    int m_pingNumber = 0;
    bool m_isAskingProbe = false;
    std::unique_ptr<VNetworkExecute> m_execute;
    std::map<std::uint64_t, VNetworkRequestPtr> m_requests; ///< all that are not over
    std::uint64_t m_requestsCreated = 0;
    std::uint64_t m_waitingNumbers = 0;
    native_bridge::IConfigController* m_configController = nullptr;
    engine::Subscription m_configUpdated;
    engine::Subscription m_frame;
};

} // namespace net
