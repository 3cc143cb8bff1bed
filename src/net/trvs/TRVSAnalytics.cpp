#include "net/trvs/TRVSAnalytics.h"

#include "native_bridge/analytics/VellMontAnalytics.h"

namespace net
{

namespace
{

constexpr std::string_view TRVSName = "trvs";
constexpr std::string_view TRVSVersion = "1.3.1";

} // namespace

void TRVSAnalytics::SendGameHandledException(
    TRVSExceptionReason reason, const std::string& object, const std::string& message)
{
    native_bridge::VellMontAnalytics::Create("game_handled_exception")
        .AddParam("module", TRVSName)
        .AddParam("version", TRVSVersion)
        .AddParam("source", TRVSName)
        .AddParam("reason", reason)
        .AddParam("object", object)
        .AddParam("message", message)
        .Send();
}

void TRVSAnalytics::SendCrcFailed(const std::string& relativePath, std::uint32_t expectedCrc,
    std::uint32_t calculatedCrc, const std::string& host)
{
    native_bridge::VellMontAnalytics::Create("trvs_crcfail")
        .AddParam("module", TRVSName)
        .AddParam("version", TRVSVersion)
        .AddParam("path", relativePath)
        .AddParam("exp_crc", expectedCrc)
        .AddParam("calc_crc", calculatedCrc)
        .AddParam("cdn", host)
        .Send();
}

} // namespace net
