#pragma once

#include "modules/events_core/EventsAdapters.h"
#include "native_bridge/IVellAbController.h"
#include "native_bridge/IVellAppController.h"
#include "net/vnetwork/VNetwork.h"

namespace modules::events_core
{

class SubControllerEventsProcessor;

/// What has come of a request.
struct EventsAnswer
{
    std::shared_ptr<net::DownloadHandler> Content; ///< none after a failure
    std::string Reason;                            ///< of the failure
    std::string Message;                           ///< about it; after a success the status
    std::string Url;

    explicit operator bool() const { return Content != nullptr; }
};

/// The service for events, and its mirrors. Nobody is called back when it has ended.
class SubControllerNetwork
{
public:
    using OnAnswer = std::function<void(const EventsAnswer&)>;

    SubControllerNetwork(net::VNetwork& network, const native_bridge::IVellAppInfo& app,
        const native_bridge::IVellAbController& groups, const SubControllerEventsProcessor& processor);

    /// In the place of one that is under way. Nothing is asked when no event type is enabled.
    void RequestMasterConfig(OnAnswer onAnswer);
    std::uint64_t RequestCdn(OnAnswer onAnswer);
    /// Into a file, whose place has to be safe. Answers the request's number.
    std::uint64_t RequestPackage(
        const std::string& url, const std::string& cdn, std::filesystem::path savePath, OnAnswer onAnswer);

    void ForceRunLastAttempt(std::uint64_t requestId) { m_network.ForceRunLastAttempt(requestId); }
    void Abort(std::uint64_t requestId) { m_network.Abort(requestId); }

private:
    std::uint64_t Get(net::VNetworkRequestModel model, OnAnswer onAnswer);
    net::RequestHeaders MasterConfigHeaders() const;

    net::VNetwork& m_network;
    const native_bridge::IVellAppInfo& m_app;
    const native_bridge::IVellAbController& m_groups;
    const SubControllerEventsProcessor& m_processor;
    std::string m_url;
    std::uint64_t m_configRequestId = 0;
    /// Nobody is called back without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

} // namespace modules::events_core
