/*
 * Keeps a job as one entry in all of its queues and counts in how many of them it stands behind
 * others. At zero it goes to the ready list, from which up to three threads take it, run it
 * without the lock and remove it, which may make the next ones ready. One mutex guards the queues,
 * the ready list and the counts.
 */
#include "platform/WorkQueues.h"

#include "engine/Host.h"

namespace platform
{

namespace
{

constexpr std::size_t ThreadLimit = 3;

// An exception that left the thread would end the program. Caught here, the job counts as done
// without a result, and its queues go on.
WorkQueues::Result RunGuarded(const WorkQueues::Job& job)
{
    try
    {
        return job();
    }
    catch (...)
    {
        engine::LogCurrentException("A job beside the main thread failed");
        return {};
    }
}

} // namespace

WorkQueues::WorkQueues() : m_outstanding(engine::Host::Current().Outstanding()) {}

WorkQueues::~WorkQueues()
{
    {
        // Set under the lock, so that a thread between its check and its sleep can't miss the
        // notice.
        std::lock_guard lock(m_mutex);
        m_isEnding = true;
    }
    m_isReady.notify_all();
    for (std::thread& thread : m_threads)
        thread.join();
}

WorkQueues& WorkQueues::Current()
{
    return engine::Host::Current().State<WorkQueues>();
}

void WorkQueues::RunInAll(std::vector<std::string> queues, Job job)
{
    // Needs at least one queue. Braces evaluate from left to right, so the first name is read
    // before the list is moved away.
    const auto entry =
        std::make_shared<Entry>(Entry{std::move(job), m_outstanding.Begin(queues[0]), std::move(queues)});
    // Held over all queues, so that two jobs stand in the same order in each queue they share.
    // Otherwise each could wait behind the other for ever.
    std::lock_guard lock(m_mutex);
    for (const std::string& queue : entry->Queues)
    {
        auto& entries = m_queues[queue];
        if (!entries.empty()) ++entry->BehindOthersCount;
        entries.push_back(entry);
    }
    if (entry->BehindOthersCount == 0) MarkReady(entry);
}

// Call it with the mutex held. A thread that was notified but hasn't woken still counts as idle,
// so the list's length decides: with 2 ready and 1 idle, another thread starts.
void WorkQueues::MarkReady(std::shared_ptr<Entry> entry)
{
    m_ready.push_back(std::move(entry));
    if (m_ready.size() > m_idleCount && m_threads.size() < ThreadLimit)
        m_threads.emplace_back([this] { Work(); });
    else
        m_isReady.notify_one();
}

void WorkQueues::Work()
{
    std::unique_lock lock(m_mutex);
    for (;;)
    {
        ++m_idleCount;
        // At the end the queues must be empty, not just the ready list: a running job may still
        // make others ready.
        m_isReady.wait(lock, [&] { return !m_ready.empty() || (m_isEnding && m_queues.empty()); });
        --m_idleCount;
        // The others may sleep since before the last job went, so the first to leave wakes them.
        if (m_ready.empty()) return m_isReady.notify_all();

        const auto entry = std::move(m_ready.front());
        m_ready.pop_front();
        lock.unlock();
        // What the job holds goes first: afterwards it may be in use on the main thread, and this the last to
        // hold it.
        auto result = RunGuarded(std::exchange(entry->Work, nullptr));
        // Handed over before the entry leaves its queues, so whoever returns from Wait finds that
        // done.
        if (result) entry->Outstanding->Finish(std::move(result));
        entry->Outstanding.reset();
        lock.lock();

        RemoveFromQueues(*entry);
        m_isDone.notify_all();
    }
}

// Call it with the mutex held. A job runs only as the first in all its queues, so it is the front
// of each. Emptied queues are erased, since the waits and the ending take a missing queue for a
// finished one.
void WorkQueues::RemoveFromQueues(const Entry& entry)
{
    for (const std::string& queue : entry.Queues)
    {
        auto& entries = m_queues[queue];
        entries.pop_front();
        if (entries.empty())
            m_queues.erase(queue);
        else if (--entries.front()->BehindOthersCount == 0)
            MarkReady(entries.front());
    }
}

std::size_t WorkQueues::Count(const std::string& queue) const
{
    std::lock_guard lock(m_mutex);
    const auto found = m_queues.find(queue);
    return found == m_queues.end() ? 0 : found->second.size();
}

// A job must not wait for a queue it stands in: it leaves only after it has returned.
void WorkQueues::Wait(const std::string& queue)
{
    std::unique_lock lock(m_mutex);
    m_isDone.wait(lock, [&] { return !m_queues.contains(queue); });
}

void WorkQueues::WaitForAll()
{
    std::unique_lock lock(m_mutex);
    m_isDone.wait(lock, [&] { return m_queues.empty(); });
}

} // namespace platform
