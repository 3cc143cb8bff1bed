#include "modules/events_core/SubControllerNetwork.h"

#include "modules/common/BannerType.h"
#include "modules/common/ContentRequests.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "modules/events_core/SubControllerEventsProcessor.h"
#include "net/ServiceLinks.h"
#include "platform/Application.h"

namespace modules::events_core
{

namespace
{

// In seconds.
constexpr float ConfigTimeOut = 15;
constexpr float PackageTimeOut = 180;

} // namespace

SubControllerNetwork::SubControllerNetwork(net::VNetwork& network, const native_bridge::IVellAppInfo& app,
    const native_bridge::IVellAbController& groups, const SubControllerEventsProcessor& processor)
    : m_network(network), m_app(app), m_groups(groups), m_processor(processor),
      m_url(net::ServiceLinks::Find("events"))
{
}

void SubControllerNetwork::RequestMasterConfig(OnAnswer onAnswer)
{
    if (m_processor.EnabledTypes().empty()) return;

    Abort(m_configRequestId);
    m_configRequestId = Get({.Url = m_url + "api/v2/event_core",
                                .Headers = MasterConfigHeaders(),
                                .TimeOutSeconds = ConfigTimeOut},
        std::move(onAnswer));
}

net::RequestHeaders SubControllerNetwork::MasterConfigHeaders() const
{
    const auto version = std::string(platform::Application::Version);
    std::vector<std::uint32_t> cached;
    std::vector<std::string> types;
    for (const EventTypeControllerBase* type : m_processor.EnabledTypes())
    {
        const auto events = type->GetCachedEvents();
        cached.insert(cached.end(), events.begin(), events.end());
        types.push_back(type->EventTypeName() + '=' + type->Version());
    }
    net::RequestHeaders headers = {
        {"user-agent", m_app.Vaid() + '/' + version},
        {"X-Vell-VAID", m_app.Vaid()},
        {"X-Vell-Version", version},
        {"X-Vell-Module-Version", EventsCoreAnalytics::ModuleVersion},
        {"X-Vell-AB", fmt::format("{}", fmt::join(m_groups.ActualGroups(), ","))},
    };
    if (!cached.empty()) headers.Add("X-Vell-Cached", fmt::format("{}", fmt::join(cached, ",")));
    headers.Add("X-Vell-Banner-Type", std::string(common::BannerType));
    headers.Add("X-Vell-Submodule-Version", fmt::format("{}", fmt::join(types, ";")));
    return headers;
}

std::uint64_t SubControllerNetwork::RequestCdn(OnAnswer onAnswer)
{
    return Get({.Url = m_url + "api/v2/coord", .TimeOutSeconds = ConfigTimeOut}, std::move(onAnswer));
}

std::uint64_t SubControllerNetwork::RequestPackage(
    const std::string& url, const std::string& cdn, std::filesystem::path savePath, OnAnswer onAnswer)
{
    return Get({.Url = common::JoinAddress(cdn, url),
                   .DownloadHandlerProvider =
                       net::VNetworkDownloadHandlerProviders::FileHandlerProvider(std::move(savePath)),
                   .TimeOutSeconds = PackageTimeOut},
        std::move(onAnswer));
}

std::uint64_t SubControllerNetwork::Get(net::VNetworkRequestModel model, OnAnswer onAnswer)
{
    const auto answer = [isThere = std::weak_ptr(m_isThere), onAnswer](const EventsAnswer& answer)
    {
        if (!isThere.expired()) onAnswer(answer);
    };
    model.DisposeDownloadHandlerAfterSuccess = false;
    model.OnSuccess = [answer](const net::VNetworkRequestSucceedResult& result) {
        answer({result.DownloadHandler, {}, std::to_string(result.ResponseCode), result.Url});
    };
    model.OnFailed = [answer](const net::VNetworkRequestFailedResult& result) {
        answer({nullptr, std::string(engine::NameOf(result.Reason)), result.Message, result.Url});
    };
    return m_network.Get(std::move(model));
}

} // namespace modules::events_core
