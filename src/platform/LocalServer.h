#pragma once

#include <httplib.h>

#include <string>
#include <string_view>
#include <thread>

namespace platform
{

/// A web server on this machine, for tests and stand-ins. It ends at any time without waiting for its clients
/// to go. Its handlers run on threads of its own until then: declare it after all that they use.
class LocalServer
{
public:
    /// On a free port when none is given.
    explicit LocalServer(int port = 0);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    /// The path begins with "/".
    std::string At(std::string_view path) const;

    httplib::Server Server;

private:
    int m_port;
    std::thread m_thread;
};

} // namespace platform
