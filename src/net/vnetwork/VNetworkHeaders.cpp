#include "net/vnetwork/VNetworkHeaders.h"

#include "net/vnetwork/VNetworkAnalytics.h"
#include "platform/Application.h"

#include <fmt/format.h>

namespace net
{

namespace
{

bool AssignProvidedHeaders(
    platform::WebRequest& request, const RequestHeaders& headers, const IVNetworkHeaderStrategy& strategy)
{
    for (const auto& [key, value] : headers)
    {
        if (!key.empty() && value && request.SetHeader(key, *value)) continue;

        VNetworkAnalytics::InvalidHeaderClient(request, key);
        if (!key.empty() && strategy.IsNeedAbortRequest(key)) return false;
    }
    return true;
}

void AssignOwnHeader(platform::WebRequest& request, const std::string& key, const std::string& value)
{
    if (!request.SetHeader(key, value)) VNetworkAnalytics::InvalidHeaderAuto(request, key);
}

} // namespace

bool VNetworkHeaders::AssignHeaders(platform::WebRequest& request, const RequestHeaders& headers,
    const native_bridge::IVellAppController& appController, const IVNetworkHeaderStrategy& strategy)
{
    if (!AssignProvidedHeaders(request, headers, strategy)) return false;

    const std::string vaid = appController.Vaid();
    AssignOwnHeader(request, "user-agent", fmt::format("{}/{}", vaid, platform::Application::Version));
    AssignOwnHeader(request, "X-VELL-VAID", vaid);
    AssignOwnHeader(request, "X-VELL-VUID", appController.Vuid());

    const std::string connection = request.Header("connection");
    if (connection.empty()) request.SetHeader("connection", "keep-alive");
    if (connection.empty() || connection == "keep-alive")
        request.SetHeader("keep-alive", "timeout=600, max=1000");
    return true;
}

} // namespace net
