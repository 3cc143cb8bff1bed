#include "net/vnetwork/VNetwork.h"

#include "engine/Alarm.h"
#include "net/GuardedCall.h"
#include "net/vnetwork/VNetworkRequestHelper.h"
#include "platform/Application.h"

namespace net
{

namespace
{

/// Seconds. A longer one is the player's absence, in which no answer could be taken.
constexpr float LongestFrame = 1;

} // namespace

VNetwork::VNetwork(int concurrentRequestsLimit, VNetworkPingSettings pingSettings, bool usePingForRequests)
    : m_concurrentRequestsLimit(concurrentRequestsLimit), m_usePingForRequests(usePingForRequests),
      m_helper(engine::Host::Current()
                   .Scenes()
                   .Persistent()
                   .AddChild("[NTWK]RequestHelper")
                   .Add<VNetworkRequestHelper>()),
      m_ping(*m_helper)
{
    m_ping.Initialize(std::move(pingSettings));
}

VNetwork::VNetwork(const native_bridge::IVellAppController& appController,
    native_bridge::IConfigController& configController, int concurrentRequestsLimit)
    : VNetwork(concurrentRequestsLimit)
{
    Initialize(appController, configController);
}

VNetwork::~VNetwork()
{
    for (const auto& [id, request] : m_requests)
        if (request->EngineWebRequest) request->EngineWebRequest->Abort();
    if (m_helper) m_helper->Owner().Destroy();
}

void VNetwork::Initialize(const native_bridge::IVellAppController& appController,
    native_bridge::IConfigController& configController)
{
    if (IsInitialized()) return;

    m_execute = std::make_unique<VNetworkExecute>(
        appController,
        [this](const auto& request, const auto& result, bool canTryRetry)
        { OnRequestFail(request, result, canTryRetry); },
        [this](const auto& request, const auto& result) { OnRequestDone(request, result); });
    m_configController = &configController;
    ReadSettings();
    m_configUpdated = configController.ConfigUpdated().Subscribe([this] { ReadSettings(); });
    m_frame = m_helper->Updated.Subscribe([this] { Update(); });
}

void VNetwork::ReadSettings()
{
    m_execute->SetSettings(VNetworkConfigSettings(
        m_configController->GetConfigValue("vnetwork_settings", std::uint32_t(m_execute->Settings()))));
}

std::uint64_t VNetwork::Request(VNetworkRequestType type, VNetworkRequestModel model)
{
    if (!IsInitialized()) return 0;

    const std::uint64_t id = ++m_requestsCreated;
    const auto request = std::make_shared<VNetworkRequest>(VNetworkRequest{id, type, std::move(model)});
    m_requests[id] = request;
    TryExecuteRequest(request);
    return id;
}

void VNetwork::Update()
{
    const float seconds = engine::Host::Current().GameTime().RealDelta();
    auto& alarm = engine::Host::Current().State<engine::Alarm>();
    for (const auto& request : AllIn(Stage::WaitingForRetry))
    {
        request->AttemptDelaySeconds -= seconds;
        alarm.RingIn(request->AttemptDelaySeconds);
        const bool isStillWaiting = IsAlive(request) && request->Now == Stage::WaitingForRetry;
        if (isStillWaiting && request->AttemptDelaySeconds < 0) TryExecuteRequest(request);
    }
    for (const auto& request : AllIn(Stage::Running))
    {
        alarm.RingIn(0);
        if (IsAlive(request) && request->Now == Stage::Running)
            m_execute->ProcessRequest(request, std::min(seconds, LongestFrame));
    }
}

void VNetwork::TryExecuteRequest(const VNetworkRequestPtr& request)
{
    request->Now = Stage::WaitingForSlot;
    request->WaitingNumber = ++m_waitingNumbers;
    if (!HasFreeSlot()) return;

    const bool needsInternet = request->Model.InternetCheck;
    if (needsInternet && !platform::Application::Current().HasNetwork())
    {
        ++request->AttemptNumber;
        return FailWithoutInternet(request);
    }
    if (needsInternet && m_usePingForRequests)
    {
        request->Now = Stage::WaitingForProbe;
        return AskProbe();
    }
    request->Now = Stage::Running;
    m_execute->ExecuteRequest(request);
}

void VNetwork::AskProbe()
{
    if (m_isAskingProbe) return;

    m_isAskingProbe = true;
    m_pingNumber = m_ping.Ping([this](bool isReachable) { TakeProbeAnswer(isReachable); });
}

void VNetwork::TakeProbeAnswer(bool isReachable)
{
    for (const auto& request : AllIn(Stage::WaitingForProbe))
    {
        if (!IsAlive(request)) continue;
        if (isReachable)
        {
            request->Now = Stage::Running;
            m_execute->ExecuteRequest(request);
        }
        else
        {
            ++request->AttemptNumber;
            FailWithoutInternet(request);
        }
    }
    m_isAskingProbe = false;
    if (!AllIn(Stage::WaitingForProbe).empty()) AskProbe();
    OnRequestsSlotsChanged();
}

void VNetwork::FailWithoutInternet(const VNetworkRequestPtr& request)
{
    const auto result = request->Failed(VNetworkRequestFailedReason::NoInternet, "no internet");
    if (request->IsForceLastAttempt || !request->HasTries())
        GiveUp(request, result);
    else
        RetryLater(request, result);
}

void VNetwork::OnRequestFail(
    const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canTryRetry)
{
    if (canTryRetry && !request->IsForceLastAttempt && request->Model.InternetCheck && request->HasTries())
        RetryLater(request, result);
    else
        GiveUp(request, result);
    OnRequestsSlotsChanged();
}

void VNetwork::OnRequestDone(const VNetworkRequestPtr& request, const VNetworkRequestSucceedResult& result)
{
    m_requests.erase(request->Id);
    CallGuarded(request->Model.OnSuccess, result);
    OnRequestsSlotsChanged();
}

void VNetwork::RetryLater(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result)
{
    request->Now = Stage::WaitingForRetry;
    request->AttemptDelaySeconds = float(request->Model.RetryDelays[std::size_t(request->AttemptNumber - 1)]);
    CallGuarded(request->Model.OnFailedAttempt, result);
}

void VNetwork::GiveUp(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result)
{
    request->Now = Stage::GivingUp;
    CallGuarded(request->Model.OnFailedAttempt, result);
    if (m_requests.erase(request->Id) > 0) CallGuarded(request->Model.OnFailed, result);
}

void VNetwork::OnRequestsSlotsChanged()
{
    const auto comesFirst = [](const VNetworkRequestPtr& a, const VNetworkRequestPtr& b) {
        return std::pair(a->Model.Priority, a->WaitingNumber) >
               std::pair(b->Model.Priority, b->WaitingNumber);
    };
    while (HasFreeSlot())
    {
        const auto waiting = AllIn(Stage::WaitingForSlot);
        if (waiting.empty()) return;
        TryExecuteRequest(*std::ranges::min_element(waiting, comesFirst));
    }
}

void VNetwork::Abort(std::uint64_t id)
{
    const auto aborted = m_requests.extract(id);
    if (!aborted) return;

    const VNetworkRequestPtr request = aborted.mapped();
    if (request->EngineWebRequest) request->EngineWebRequest->Abort();
    if (m_isAskingProbe && AllIn(Stage::WaitingForProbe).empty())
    {
        m_ping.RemovePingCallback(m_pingNumber);
        m_isAskingProbe = false;
    }
    OnRequestsSlotsChanged();
}

void VNetwork::ForceRunLastAttempt(std::uint64_t id)
{
    const auto found = m_requests.find(id);
    if (found == m_requests.end()) return;

    const VNetworkRequestPtr request = found->second;
    request->IsForceLastAttempt = true;
    if (request->Now == Stage::WaitingForRetry) TryExecuteRequest(request);
}

std::vector<VNetworkRequestPtr> VNetwork::AllIn(Stage stage) const
{
    std::vector<VNetworkRequestPtr> all;
    for (const auto& [id, request] : m_requests)
        if (request->Now == stage) all.push_back(request);
    return all;
}

bool VNetwork::HasFreeSlot() const
{
    const auto takesSlot = [](const auto& entry)
    { return entry.second->Now == Stage::Running || entry.second->Now == Stage::WaitingForProbe; };
    return std::ranges::count_if(m_requests, takesSlot) < m_concurrentRequestsLimit;
}

} // namespace net
