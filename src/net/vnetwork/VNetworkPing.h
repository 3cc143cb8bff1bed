#pragma once

#include "engine/Component.h"
#include "platform/NetworkProbe.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace net
{

struct VNetworkPingSettings
{
    /// Addresses in digits that are asked all at once.
    std::vector<std::string> Ips;
    /// Whose addresses are asked when there are no others.
    std::string HostOrUrl;
    int MaxConnectionAttempts = -1; ///< to find them; no limit below 1
    int ConnectionAttemptsInterval = 5;
    int ResponseWaitLimit = 5000; ///< in milliseconds
    float ResponseCheckRate = 0.01f;

    /// Two that everybody may ask.
    static VNetworkPingSettings GetDefaultSettings() { return {.Ips = {"1.1.1.1", "9.9.9.9"}}; }
    bool IsValid() const;
    std::string GetLogString() const;
};

/// Tells whether the internet can be reached: yes with the first address that answers, no when none does in
/// time. Those who ask while a probe runs share its answer.
class VNetworkPing
{
public:
    using Callback = std::function<void(bool isReachable)>;

    /// The host carries its routines.
    explicit VNetworkPing(engine::Component& host) : m_host(&host) {}

    void Initialize(VNetworkPingSettings settings);
    /// Without addresses nothing is asked, and the answer is yes.
    bool IsPingLogicSkipped() const { return !m_isConnected; }

    /// Called once, maybe inside this call. Answers a number to withdraw by.
    int Ping(Callback callback);
    /// The probe ends when nobody waits for it any more.
    void RemovePingCallback(int number);

private:
    engine::Routine Connect();
    engine::Routine Probe();
    void Answer(bool isReachable);

    engine::ObjectRef<engine::Component> m_host;
    VNetworkPingSettings m_settings;
    bool m_isConnected = false;
    engine::RoutineHandle m_probe;
    int m_lastNumber = 0;
    std::map<int, Callback> m_callbacks;
};

} // namespace net
