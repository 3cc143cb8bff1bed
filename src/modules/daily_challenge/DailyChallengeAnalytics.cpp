#include "modules/daily_challenge/DailyChallengeAnalytics.h"

#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "native_bridge/analytics/VellMontAnalytics.h"

#include <fmt/format.h>

namespace modules::daily_challenge
{

namespace
{

/// "2024_03"; empty for what is no month's key.
std::string YearAndMonth(const std::string& key)
{
    const auto date = FromDateStringBackend(key);
    if (!date) return {};
    const auto fields = date->Calendar();
    return fmt::format("{:04}_{:02}", fields.Year, fields.Month);
}

/// Never in the middle of a character.
std::string Shortened(std::string text, std::size_t length)
{
    if (text.size() <= length) return text;
    while (length > 0 && (std::uint8_t(text[length]) & 0xC0) == 0x80)
        --length;
    text.resize(length);
    return text;
}

} // namespace

void DailyChallengeAnalytics::DailyChallengeError(ErrorCode code, const std::string& context, ErrorType type)
{
    constexpr std::size_t LongestMessage = 32;
    auto event = native_bridge::VellMontAnalytics::Create("dc_error");
    event.AddParam("type", type);
    event.AddParam("message", Shortened(fmt::format("{}:{}", int(code), context), LongestMessage));
    event.AddParam("module_ver", ModuleVersion).Send();
}

void DailyChallengeAnalytics::DailyChallengeDownloadCatalogFinished(
    const std::string& from, const std::string& to, const std::string& error)
{
    auto event = native_bridge::VellMontAnalytics::Create("dc_download_catalog_finish");
    event.AddParam("from", YearAndMonth(from)).AddParam("to", YearAndMonth(to));
    event.AddParam("success", error.empty() ? 1 : 0).AddParam("error", error);
    event.AddParam("module_ver", ModuleVersion).Send();
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackStart(const std::string& month)
{
    auto event = native_bridge::VellMontAnalytics::Create("dc_download_pack_start");
    event.AddParam("month", YearAndMonth(month)).AddParam("module_ver", ModuleVersion).Send();
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackFinish(
    const std::string& month, const std::string& error)
{
    auto event = native_bridge::VellMontAnalytics::Create("dc_download_pack_finish");
    event.AddParam("month", YearAndMonth(month));
    event.AddParam("success", error.empty() ? 1 : 0).AddParam("error", error);
    event.AddParam("module_ver", ModuleVersion).Send();
}

} // namespace modules::daily_challenge
