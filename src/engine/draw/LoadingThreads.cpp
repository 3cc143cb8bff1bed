#include "engine/draw/LoadingThreads.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine
{

namespace
{

struct Loading
{
    std::mutex Mutex;
    std::condition_variable HasEnded;
    std::deque<std::function<void()>> Waiting;
    unsigned Threads = 0;

    ~Loading()
    {
        std::unique_lock lock(Mutex);
        Waiting.clear();
        HasEnded.wait(lock, [this] { return Threads == 0; });
    }

    /// A thread's whole life.
    void Work()
    {
        std::unique_lock lock(Mutex);
        while (!Waiting.empty())
        {
            auto work = std::move(Waiting.front());
            Waiting.pop_front();
            lock.unlock();
            std::exchange(work, nullptr)();
            lock.lock();
        }
        --Threads;
        HasEnded.notify_all();
    }
};

} // namespace

void LoadingThreads::Run(std::function<void()> work)
{
    static Loading loading;

    const unsigned most = std::max(2u, std::thread::hardware_concurrency()) - 1;
    std::lock_guard lock(loading.Mutex);
    if (loading.Threads < most)
    {
        std::thread([] { loading.Work(); }).detach();
        ++loading.Threads;
    }
    loading.Waiting.push_back(std::move(work));
}

} // namespace engine
