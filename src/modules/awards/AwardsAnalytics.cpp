#include "modules/awards/AwardsAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

namespace modules::awards
{

using native_bridge::VellMontAnalytics;

void AwardsAnalytics::Open()
{
    VellMontAnalytics::Create("g_awards_open").AddParam("module_ver", ModuleVersion).Send();
}

void AwardsAnalytics::Action(AwardsActions action)
{
    auto event = VellMontAnalytics::Create("g_awards_action");
    event.AddParam("action", action).AddParam("module_ver", ModuleVersion).Send();
}

void AwardsAnalytics::ToastShow(ToastType type)
{
    auto event = VellMontAnalytics::Create("awards_toast_show");
    event.AddParam("type", type).AddParam("module_ver", ModuleVersion).Send();
}

void AwardsAnalytics::SendGameHandledException(std::string_view source, GameHandledException reason,
    const std::optional<std::string>& object, const std::optional<std::string>& message)
{
    auto event = VellMontAnalytics::Create("game_handled_exception");
    event.AddParam("module", "awards").AddParam("version", ModuleVersion);
    event.AddParam("source", source).AddParam("reason", reason);
    event.AddParamIfNotNull("object", object).AddParamIfNotNull("message", message).Send();
}

} // namespace modules::awards
