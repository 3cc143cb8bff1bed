#pragma once

#include <fmt/format.h>
#include <httplib.h>

#include <string>
#include <string_view>
#include <thread>

namespace platform
{

/// A web server on this machine for tests. Declare it before the host, since it waits for its clients to go.
class TestServer
{
public:
    TestServer()
    {
        Server.set_tcp_nodelay(true);
        m_port = Server.bind_to_any_port("127.0.0.1");
        m_thread = std::thread([this] { Server.listen_after_bind(); });
        while (!Server.is_running()) // it can't be stopped earlier
            std::this_thread::yield();
    }
    ~TestServer()
    {
        while (!Server.is_running())
            std::this_thread::yield(); // stopped before it runs it would never end
        Server.stop();
        m_thread.join();
    }

    std::string At(std::string_view path) const { return fmt::format("http://127.0.0.1:{}{}", m_port, path); }

    httplib::Server Server;

private:
    int m_port;
    std::thread m_thread;
};

} // namespace platform
