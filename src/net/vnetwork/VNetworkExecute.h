#pragma once

#include "native_bridge/IVellAppController.h"
#include "net/vnetwork/VNetworkRequest.h"

#include <functional>

namespace net
{

/// Flags of the remote configuration.
enum class VNetworkConfigSettings : std::uint32_t
{
    UseRetryOnDataProcessingError = 1,
    UseAnalyticsOnDataProcessingError = 2,
    DefaultValue = 3,
};

/// Runs single attempts and tells how they ended.
class VNetworkExecute
{
public:
    using RequestFail = std::function<void(
        const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canTryRetry)>;
    using RequestDone =
        std::function<void(const VNetworkRequestPtr& request, const VNetworkRequestSucceedResult& result)>;

    VNetworkExecute(const native_bridge::IVellAppController& appController, RequestFail requestFail,
        RequestDone requestDone)
        : m_appController(appController), m_requestFail(std::move(requestFail)),
          m_requestDone(std::move(requestDone))
    {
    }

    VNetworkConfigSettings Settings() const { return m_settings; }
    void SetSettings(VNetworkConfigSettings settings) { m_settings = settings; }

    /// Begins an attempt. Only headers that are refused or can't be had are reported before it returns.
    void ExecuteRequest(const VNetworkRequestPtr& request);
    /// Once a frame for a running one.
    void ProcessRequest(const VNetworkRequestPtr& request, float seconds);

private:
    bool HasSetting(VNetworkConfigSettings flag) const
    {
        return (std::uint32_t(m_settings) & std::uint32_t(flag)) != 0;
    }
    /// None when a header is refused, or the phone can't tell one.
    std::optional<platform::WebRequest> MakeSendable(const VNetworkRequest& request) const;
    void Finish(const VNetworkRequestPtr& request);
    void Fail(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canTryRetry);
    void FailByProtocol(const VNetworkRequestPtr& request);

    const native_bridge::IVellAppController& m_appController;
    RequestFail m_requestFail;
    RequestDone m_requestDone;
    VNetworkConfigSettings m_settings = VNetworkConfigSettings::DefaultValue;
};

} // namespace net
