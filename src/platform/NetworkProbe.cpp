#include "platform/NetworkProbe.h"

#include "engine/Host.h"
#include "platform/Application.h"

#include <netdb.h>
#include <netinet/icmp6.h>
#include <netinet/ip_icmp.h>
#include <sys/socket.h>
#include <unistd.h>

namespace platform
{

namespace
{

using Addresses = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

Addresses FindAddresses(const std::string& host, int flags)
{
    addrinfo wanted{};
    wanted.ai_flags = flags;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    if (host.empty() || getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0) found = nullptr;
    return {found, freeaddrinfo};
}

/// Asks through a socket that needs no special rights. Where even that is forbidden it counts as answered:
/// nothing then speaks against a network.
class DevicePing final : public IPing
{
public:
    explicit DevicePing(const std::string& address)
    {
        const Addresses target = FindAddresses(address, AI_NUMERICHOST);
        if (!target) return;

        const bool isSixth = target->ai_family == AF_INET6;
        const int protocol = isSixth ? int(IPPROTO_ICMPV6) : int(IPPROTO_ICMP);
        m_socket = socket(target->ai_family, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol);
        m_isForbidden = m_socket < 0;
        if (m_isForbidden || connect(m_socket, target->ai_addr, target->ai_addrlen) != 0) return;

        icmphdr question{}; // both versions have the same form
        question.type = isSixth ? ICMP6_ECHO_REQUEST : ICMP_ECHO;
        [[maybe_unused]] const auto sent = send(m_socket, &question, sizeof(question), 0);
    }
    ~DevicePing() override
    {
        if (m_socket >= 0) close(m_socket);
    }

    bool IsAnswered() override
    {
        icmphdr answer{};
        return m_isForbidden || recv(m_socket, &answer, sizeof(answer), 0) == sizeof(answer);
    }

private:
    int m_socket = -1;
    bool m_isForbidden = false;
};

class DeviceNetworkProbe final : public INetworkProbe
{
public:
    std::unique_ptr<IPing> Ping(const std::string& address) override
    {
        return std::make_unique<DevicePing>(address);
    }
    std::vector<std::string> Resolve(const std::string& host) override
    {
        std::vector<std::string> addresses;
        const Addresses found = FindAddresses(host, 0);
        for (const addrinfo* next = found.get(); next; next = next->ai_next)
        {
            char text[NI_MAXHOST];
            if (getnameinfo(
                    next->ai_addr, next->ai_addrlen, text, sizeof(text), nullptr, 0, NI_NUMERICHOST) == 0)
                addresses.emplace_back(text);
        }
        return addresses;
    }
};

class VirtualNetworkProbe final : public INetworkProbe
{
public:
    std::unique_ptr<IPing> Ping(const std::string&) override
    {
        struct VirtualPing final : IPing
        {
            bool IsAnswered() override { return Application::Current().HasNetwork(); }
        };
        return std::make_unique<VirtualPing>();
    }
    std::vector<std::string> Resolve(const std::string&) override { return {"127.0.0.1"}; }
};

struct NetworkProbeInUse
{
    std::shared_ptr<INetworkProbe> Probe;

    NetworkProbeInUse()
    {
        if (engine::Host::Current().WorldClock().IsVirtual())
            Probe = std::make_shared<VirtualNetworkProbe>();
        else
            Probe = std::make_shared<DeviceNetworkProbe>();
    }
};

} // namespace

std::shared_ptr<INetworkProbe> CurrentNetworkProbe()
{
    return engine::Host::Current().State<NetworkProbeInUse>().Probe;
}

void SetNetworkProbe(std::shared_ptr<INetworkProbe> probe)
{
    engine::Host::Current().State<NetworkProbeInUse>().Probe = std::move(probe);
}

bool IsInternetAddress(const std::string& text)
{
    return FindAddresses(text, AI_NUMERICHOST) != nullptr;
}

} // namespace platform
