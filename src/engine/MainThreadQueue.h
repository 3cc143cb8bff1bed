#pragma once

#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine
{

/// Actions from any thread for the main thread. No lock is held while an action runs.
class MainThreadQueue
{
public:
    /// An empty action is ignored.
    void Post(std::function<void()> action);

    /// Runs what was posted, in order, and what these actions post themselves; what other threads post
    /// meanwhile waits for the next call. When an action throws, the rest waits for the next call too.
    void Drain();

    bool IsEmpty() const;

private:
    mutable std::mutex m_mutex;
    std::deque<std::function<void()>> m_actions;
    /// Posted by the draining thread: they run in the same drain, after what was there when it began.
    std::deque<std::function<void()>> m_ownActions;
    std::thread::id m_drainingThread;
};

} // namespace engine
