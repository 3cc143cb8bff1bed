#include "net/kavs/KAVSAnalytics.h"

#include "engine/Host.h"
#include "native_bridge/analytics/VellMontAnalytics.h"
#include "platform/Application.h"

namespace net
{

namespace
{

constexpr std::string_view KAVSName = "KAVS";
constexpr std::string_view KAVSVersion = "1.8.0";

struct KAVSResourceStateSwitch
{
    bool IsOn = false;
    engine::Subscription ConfigUpdated;
};

} // namespace

void KAVSAnalytics::Init(native_bridge::IConfigController& configController)
{
    auto& reports = engine::Host::Current().State<KAVSResourceStateSwitch>();
    const auto update = [&]
    {
        if (configController.IsInitialized())
            reports.IsOn = configController.GetConfigValue("kavs_dev_analytics_enabled", 0) == 1;
    };
    reports.ConfigUpdated = configController.ConfigUpdated().Subscribe(update);
    update();
}

void KAVSAnalytics::SendGameHandledException(
    KAVSExceptionReason reason, const std::string& object, const std::optional<std::string>& message)
{
    native_bridge::VellMontAnalytics::Create("game_handled_exception")
        .AddParam("module", KAVSName)
        .AddParam("version", KAVSVersion)
        .AddParam("source", KAVSName)
        .AddParam("reason", reason)
        .AddParamIfNotNull("object", object)
        .AddParamIfNotNull("message", message)
        .Send();
}

void KAVSAnalytics::SendResourceStateChanged(const std::string& resourceId, ResourceState state)
{
    if (!engine::Host::Current().State<KAVSResourceStateSwitch>().IsOn) return;

    native_bridge::VellMontAnalytics::Create("kavs_resource_state")
        .AddParam("module_ver", KAVSVersion)
        .AddParam("version", platform::Application::Version)
        .AddParam("object", resourceId)
        .AddParam("state", state)
        .Send();
}

} // namespace net
