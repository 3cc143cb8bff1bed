#include "net/vnetwork/VNetworkAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>

namespace net
{

namespace
{

constexpr std::string_view VNetworkVersion = "2.2.0";

void ReportInvalidHeader(
    const platform::WebRequest& request, const std::string& key, std::string_view message)
{
    native_bridge::VellMontAnalytics::Create("game_handled_exception")
        .AddParam("module", "vnetwork")
        .AddParam("version", VNetworkVersion)
        .AddParamWithValidation("source", request.Url())
        .AddParam("reason", "invalid_value")
        .AddParamWithValidation("object", fmt::format("'{}'", key))
        .AddParam("message", message)
        .Send(false, "InvalidHeader");
}

} // namespace

void VNetworkAnalytics::RequestError(const platform::WebRequest& request)
{
    native_bridge::VellMontAnalytics::Create("vnetwork_request_error")
        .AddParamWithValidation("url", request.Url())
        .AddParam("result", request.Outcome())
        .AddParamWithValidation("message", request.Error())
        .AddParam("object", "DownloadHandler")
        .AddParamWithValidation("reason", request.Error())
        .AddParam("module_ver", VNetworkVersion)
        .Send(false, "RequestError");
}

void VNetworkAnalytics::InvalidHeaderClient(const platform::WebRequest& request, const std::string& key)
{
    ReportInvalidHeader(request, key, "invalid header (client)");
}

void VNetworkAnalytics::InvalidHeaderAuto(const platform::WebRequest& request, const std::string& key)
{
    ReportInvalidHeader(request, key, "invalid header (auto)");
}

} // namespace net
