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

void AwardsAnalytics::DownloadSuccess(std::uint32_t eventUid, int time1S, std::int64_t freeBytes)
{
    auto event = VellMontAnalytics::Create("awards_download_success");
    event.AddParam("uid", eventUid).AddParam("time_1s", time1S).AddParam("disk_space", freeBytes >> 20);
    event.AddParam("module_ver", ModuleVersion).Send();
}

void AwardsAnalytics::DownloadError(
    std::uint32_t eventUid, AwardsLoadFailReason reason, std::string_view message, int time1S)
{
    auto event = VellMontAnalytics::Create("awards_download_error");
    event.AddParam("uid", eventUid).AddParam("reason", reason).AddParam("time_1s", time1S);
    event.AddParam("message", message).AddParam("module_ver", ModuleVersion).Send();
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
