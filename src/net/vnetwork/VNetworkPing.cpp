#include "net/vnetwork/VNetworkPing.h"

#include "engine/Host.h"
#include "engine/Strings.h"
#include "platform/WorkQueues.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace net
{

namespace
{

/// Without scheme and path.
std::string HostOfPingUrl(std::string url)
{
    for (const std::string_view scheme : {"https://", "http://"})
        for (std::size_t at; (at = url.find(scheme)) != url.npos;)
            url.erase(at, scheme.size());
    const std::size_t slash = url.find('/');
    return slash == 0 ? url : url.substr(0, slash);
}

} // namespace

bool VNetworkPingSettings::IsValid() const
{
    const bool hasTarget = Ips.empty()
                               ? !HostOrUrl.empty()
                               : std::ranges::all_of(Ips, [](const auto& ip)
                                     { return platform::IsInternetAddress(std::string(engine::Trim(ip))); });
    return hasTarget && ResponseWaitLimit >= 2 && ResponseCheckRate > 0;
}

std::string VNetworkPingSettings::GetLogString() const
{
    return fmt::format("Ips:{};HostOrUrl:{};MaxConnectionAttempts:{};ConnectionAttemptsInterval:{};"
                       "ResponseWaitLimit:{};ResponseCheckRate:{};",
        Ips.empty() ? "null" : fmt::format("{}", fmt::join(Ips, ",")), HostOrUrl, MaxConnectionAttempts,
        ConnectionAttemptsInterval, ResponseWaitLimit, ResponseCheckRate);
}

void VNetworkPing::Initialize(VNetworkPingSettings settings)
{
    if (!settings.IsValid())
        return engine::LogWarning(
            fmt::format("PingSettings is not valid, setting: '{}'", settings.GetLogString()));

    m_settings = std::move(settings);
    m_host->StartRoutine(Connect());
}

engine::Routine VNetworkPing::Connect()
{
    const std::string host = HostOfPingUrl(m_settings.HostOrUrl);
    for (int attempt = 1; m_settings.Ips.empty(); ++attempt)
    {
        const auto found = std::make_shared<std::optional<std::vector<std::string>>>();
        platform::WorkQueues::Current().Run("Names of hosts",
            [found, host, probe = platform::CurrentNetworkProbe()]() -> platform::WorkQueues::Result
            { return [found, addresses = probe->Resolve(host)] { *found = addresses; }; });
        co_await engine::Until([found] { return found->has_value(); });

        const std::set<std::string> distinct((*found)->begin(), (*found)->end());
        m_settings.Ips.assign(distinct.begin(), distinct.end());
        if (!m_settings.Ips.empty()) break;
        if (m_settings.MaxConnectionAttempts > 0 && attempt >= m_settings.MaxConnectionAttempts) co_return;
        co_await engine::RealSeconds(m_settings.ConnectionAttemptsInterval);
    }
    m_isConnected = true;
}

int VNetworkPing::Ping(Callback callback)
{
    if (IsPingLogicSkipped() || !m_host)
    {
        callback(true);
        return 0;
    }
    m_callbacks[++m_lastNumber] = std::move(callback);
    if (m_callbacks.size() == 1) m_probe = m_host->StartRoutine(Probe());
    return m_lastNumber;
}

engine::Routine VNetworkPing::Probe()
{
    std::vector<std::unique_ptr<platform::IPing>> pings;
    for (const std::string& ip : m_settings.Ips)
        pings.push_back(platform::CurrentNetworkProbe()->Ping(std::string(engine::Trim(ip))));

    const engine::Clock& clock = engine::Host::Current().WorldClock();
    const double limit = clock.Seconds() + m_settings.ResponseWaitLimit / 1000.0;
    for (;;)
    {
        co_await engine::RealSeconds(m_settings.ResponseCheckRate);
        const bool isAnswered =
            std::ranges::any_of(pings, [](const auto& ping) { return ping->IsAnswered(); });
        if (isAnswered || clock.Seconds() > limit) co_return Answer(isAnswered);
    }
}

void VNetworkPing::Answer(bool isReachable)
{
    for (const auto& [number, callback] : std::exchange(m_callbacks, {}))
        callback(isReachable);
}

void VNetworkPing::RemovePingCallback(int number)
{
    if (m_callbacks.erase(number) > 0 && m_callbacks.empty()) m_probe.Stop();
}

} // namespace net
