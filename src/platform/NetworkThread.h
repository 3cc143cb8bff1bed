#pragma once

#include "engine/Host.h"
#include "platform/RunningTransfer.h"

#include <functional>
#include <map>
#include <mutex>
#include <thread>

typedef void CURLM;

namespace platform
{

/// Serves all transfers of a host. Made by the first one.
class NetworkThread
{
public:
    NetworkThread();
    ~NetworkThread();

    void Start(std::shared_ptr<WebTransfer> transfer);
    /// Ends it here and now with this text; what still arrives is dropped.
    void Cancel(std::shared_ptr<WebTransfer> transfer, std::string error);

private:
    void CancelHopeless();
    void Do(std::function<void()> task);
    void Run();
    void Add(std::shared_ptr<WebTransfer> transfer);
    std::unique_ptr<RunningTransfer> Remove(CURL* handle);
    void Finish(CURL* handle, int error);

    engine::Host& m_host = engine::Host::Current();
    std::vector<std::shared_ptr<WebTransfer>> m_started; ///< those that are over go with the next frame
    engine::Subscription m_frame;

    CURLM* m_transfers;
    std::map<CURL*, std::unique_ptr<RunningTransfer>> m_running; // the network thread's
    std::mutex m_mutex;
    std::vector<std::function<void()>> m_tasks;
    bool m_isEnding = false;
    std::thread m_thread; // last member: it uses all others
};

} // namespace platform
