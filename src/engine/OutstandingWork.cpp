/*
 * Numbers jobs as they are asked for, so that the main thread runs the results that are there
 * lowest number first, whichever thread finished first. Begin enters a job in the registry, Finish
 * trades the entry for a stored result and a posted task, and Settle blocks until no entry is left
 * that still counts. One mutex guards both tables, and one condition variable wakes Settle and
 * Hold alike. Jobs and posted tasks share the registry, so it can outlive the object that made it.
 */
#include "engine/OutstandingWork.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/MainThreadQueue.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace engine
{

struct OutstandingWork::Registry
{
    struct Running
    {
        std::string Name;
        double HeldUntil = 0;
        bool IsGivenUp = false;
    };

    const Clock& WorldClock;
    MainThreadQueue& Queue;
    std::mutex Mutex;
    std::condition_variable Changed;
    std::uint64_t LastNumber = 0;
    std::map<std::uint64_t, Running> Jobs; // empty for good when the host has ended
    std::map<std::uint64_t, std::function<void()>> Results;

    // The caller holds the mutex. A number that is already gone does no harm, which ~Job relies on
    // after Finish.
    void End(std::uint64_t number)
    {
        Jobs.erase(number);
        Changed.notify_all();
    }

    bool IsSettled() const
    {
        const double now = WorldClock.Seconds();
        return std::ranges::all_of(
            Jobs, [&](const auto& job) { return job.second.IsGivenUp || job.second.HeldUntil > now; });
    }

    /// Of the results that are there, the one that was asked for first.
    void RunNextResult()
    {
        std::unique_lock lock(Mutex);
        const auto result = Results.extract(Results.begin());
        // The result runs unlocked because it may begin or finish jobs, which takes the same
        // mutex.
        lock.unlock();
        result.mapped()();
    }
};

OutstandingWork::OutstandingWork(const Clock& clock, MainThreadQueue& queue)
    : m_registry(new Registry{clock, queue})
{
}

OutstandingWork::~OutstandingWork()
{
    std::map<std::uint64_t, std::function<void()>>
        results; // freed without the lock, since they may hold jobs
    std::lock_guard lock(m_registry->Mutex);
    m_registry->Jobs.clear();
    m_registry->Results.swap(results);
    m_registry->Changed.notify_all();
}

std::shared_ptr<const OutstandingWork::Job> OutstandingWork::Begin(std::string name)
{
    std::lock_guard lock(m_registry->Mutex);
    const std::uint64_t number = ++m_registry->LastNumber;
    m_registry->Jobs[number].Name = std::move(name);
    return std::make_shared<Job>(m_registry, number);
}

void OutstandingWork::Settle(std::chrono::milliseconds patience)
{
    std::string hanging;
    {
        std::unique_lock lock(m_registry->Mutex);
        m_registry->Changed.notify_all(); // the clock has moved for those that are held
        if (m_registry->Changed.wait_for(lock, patience, [&] { return m_registry->IsSettled(); })) return;

        const double now = m_registry->WorldClock.Seconds();
        for (auto& [number, job] : m_registry->Jobs)
        {
            // A held job is skipped before the exchange and so stays unmarked; any other is
            // marked, and named the first time only.
            if (job.HeldUntil > now || std::exchange(job.IsGivenUp, true)) continue;
            hanging += (hanging.empty() ? "" : ", ") + job.Name;
        }
    }
    LogError(fmt::format("Outstanding work hangs: {}", hanging));
}

void OutstandingWork::Hold(std::uint64_t number, double seconds)
{
    // This copy keeps the mutex and the condition variable alive if the host ends while the thread
    // waits.
    const auto registry = m_registry;
    std::unique_lock lock(registry->Mutex);
    const auto job = registry->Jobs.find(number);
    if (job == registry->Jobs.end()) return;

    job->second.HeldUntil = seconds;
    registry->Changed.notify_all();
    // Once the clock reads `seconds`, IsSettled no longer counts the job as held, so Settle waits
    // for the answer that follows.
    registry->Changed.wait(
        lock, [&] { return !registry->Jobs.contains(number) || registry->WorldClock.Seconds() >= seconds; });
}

OutstandingWork::Job::Job(std::shared_ptr<Registry> registry, std::uint64_t number)
    : m_registry(std::move(registry)), m_number(number)
{
}

OutstandingWork::Job::~Job()
{
    std::lock_guard lock(m_registry->Mutex);
    m_registry->End(m_number);
}

void OutstandingWork::Job::Finish(std::function<void()> result) const
{
    std::lock_guard lock(m_registry->Mutex);
    if (!m_registry->Jobs.contains(m_number)) return;

    // Storing, posting and ending happen under one lock: once Settle sees the job gone, its task
    // is already in the queue.
    m_registry->Results[m_number] = std::move(result);
    m_registry->Queue.Post([registry = m_registry] { registry->RunNextResult(); });
    m_registry->End(m_number);
}

} // namespace engine
