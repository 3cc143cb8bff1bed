#include "profile/GameException.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

namespace profile
{

void SendGameException(const GameExceptionData& data)
{
    auto event = native_bridge::VellMontAnalytics::Create("game_handled_exception");
    event.AddParam("module", data.Module);
    event.AddParamWithValidation("source", data.Source);
    event.AddParam("reason", data.Reason);
    if (!data.Version.empty()) event.AddParamWithValidation("version", data.Version);
    if (!data.ObjectName.empty()) event.AddParamWithValidation("object", data.ObjectName);
    if (!data.Message.empty()) event.AddParamWithValidation("message", data.Message);
    event.Send();
}

} // namespace profile
