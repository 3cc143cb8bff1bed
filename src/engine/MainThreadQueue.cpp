/*
 * Collects actions under a mutex and runs them unlocked on the thread that drains. Post compares
 * the calling thread with the draining one to choose the list, so the drain sees only its own
 * additions. The alarm rings after the lock is released.
 */
#include "engine/MainThreadQueue.h"

#include "engine/Alarm.h"

#include <iterator>
#include <utility>

namespace engine
{

void MainThreadQueue::Post(std::function<void()> action)
{
    if (!action) return;

    {
        std::lock_guard lock(m_mutex);
        auto& actions = m_drainingThread == std::this_thread::get_id() ? m_ownActions : m_actions;
        actions.push_back(std::move(action));
    }
    Alarm::Ring();
}

void MainThreadQueue::Drain()
{
    std::unique_lock lock(m_mutex);
    // A drain called from inside an action returns here; the outer loop runs what is left.
    if (m_drainingThread == std::this_thread::get_id()) return;

    m_drainingThread = std::this_thread::get_id();
    m_ownActions.swap(m_actions);
    struct End
    {
        ~End()
        {
            // After a throw the lock is open. The leftovers go in front of what other threads
            // posted meanwhile, which keeps the order.
            if (!Lock.owns_lock()) Lock.lock();
            auto& rest = Queue.m_ownActions;
            Queue.m_actions.insert(Queue.m_actions.begin(), std::make_move_iterator(rest.begin()),
                std::make_move_iterator(rest.end()));
            rest.clear();
            Queue.m_drainingThread = {};
        }
        MainThreadQueue& Queue;
        std::unique_lock<std::mutex>& Lock;
    } end{*this, lock};

    while (!m_ownActions.empty())
    {
        auto action = std::move(m_ownActions.front());
        m_ownActions.pop_front();
        lock.unlock();
        action();
        action = nullptr; // what it holds may post when it is freed
        lock.lock();
    }
}

bool MainThreadQueue::IsEmpty() const
{
    std::lock_guard lock(m_mutex);
    return m_actions.empty() && m_ownActions.empty();
}

} // namespace engine
