#pragma once

#include <memory>
#include <string>
#include <vector>

namespace platform
{

/// A sign of life that another computer was asked for. Letting go of it ends the wait.
class IPing
{
public:
    virtual ~IPing() = default;

    virtual bool IsAnswered() = 0;
};

/// What a device can find out about the internet.
class INetworkProbe
{
public:
    virtual ~INetworkProbe() = default;

    /// The address is in digits.
    virtual std::unique_ptr<IPing> Ping(const std::string& address) = 0;
    /// The addresses of a host by its name; none when it isn't found. On any thread, and it takes its time.
    virtual std::vector<std::string> Resolve(const std::string& host) = 0;
};

/// That of the running host. On virtual time nobody is asked, and everybody answers while there is a network.
std::shared_ptr<INetworkProbe> CurrentNetworkProbe();
void SetNetworkProbe(std::shared_ptr<INetworkProbe> probe);

/// In digits, of the fourth or sixth version.
bool IsInternetAddress(const std::string& text);

} // namespace platform
