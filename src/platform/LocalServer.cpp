#include "platform/LocalServer.h"

#include <fmt/format.h>

#include <arpa/inet.h>
#include <filesystem>
#include <future>
#include <sys/socket.h>

namespace platform
{

namespace
{

constexpr const char* Loopback = "127.0.0.1";

/// Each kept connection holds a thread, and a fixed number of them would have to be enough.
class ThreadForEach final : public httplib::TaskQueue
{
public:
    void enqueue(std::function<void()> task) override
    {
        const auto isOver = [](const std::future<void>& running)
        { return running.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
        std::erase_if(m_running, isOver);
        m_running.push_back(std::async(std::launch::async, std::move(task)));
    }
    void shutdown() override { m_running.clear(); } // each waits for its end

private:
    std::vector<std::future<void>> m_running;
};

/// The library's own choice would let two programs share a port, each getting some of the requests.
void ShareNoPort(socket_t server)
{
    const int yes = 1;
    setsockopt(server, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
}

/// A kept connection would hold its thread for seconds, until the library no longer expects a request.
void EndConnectionsAt(int port)
{
    std::error_code error;
    for (std::filesystem::directory_iterator entry("/proc/self/fd", error), end; entry != end;
         entry.increment(error))
    {
        const int file = std::stoi(entry->path().filename());
        sockaddr_in address{};
        socklen_t size = sizeof(address);
        const bool isSocket = getsockname(file, reinterpret_cast<sockaddr*>(&address), &size) == 0;
        if (isSocket && address.sin_family == AF_INET && ntohs(address.sin_port) == port)
            shutdown(file, SHUT_RDWR);
    }
}

} // namespace

LocalServer::LocalServer(int port) : m_port(port)
{
    Server.set_socket_options(ShareNoPort);
    Server.set_tcp_nodelay(true);
    Server.set_keep_alive_max_count(std::numeric_limits<std::size_t>::max());
    Server.new_task_queue = [] { return new ThreadForEach; };
    if (port == 0) m_port = Server.bind_to_any_port(Loopback);
    const bool isBound = port == 0 ? m_port > 0 : Server.bind_to_port(Loopback, port);
    if (!isBound) throw std::runtime_error(fmt::format("The port {} can't be used", port));
    m_thread = std::thread([this] { Server.listen_after_bind(); });
    while (!Server.is_running()) // it can't be stopped earlier
        std::this_thread::yield();
}

LocalServer::~LocalServer()
{
    Server.stop();
    EndConnectionsAt(m_port);
    m_thread.join();
}

std::string LocalServer::At(std::string_view path) const
{
    return fmt::format("http://{}:{}{}", Loopback, m_port, path);
}

} // namespace platform
