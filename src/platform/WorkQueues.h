#pragma once

#include "engine/OutstandingWork.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

namespace platform
{

/// Runs jobs beside the main thread. Those of one queue run one after another, in the order in which they
/// were asked for; queues run side by side. The host ends only when all jobs are done.
class WorkQueues
{
public:
    /// What a job answers runs on the main thread afterwards; it may be empty.
    using Result = std::function<void()>;
    using Job = std::function<Result()>;

    WorkQueues();
    ~WorkQueues();
    WorkQueues(const WorkQueues&) = delete;
    WorkQueues& operator=(const WorkQueues&) = delete;

    /// Those of the running host.
    static WorkQueues& Current();

    void Run(const std::string& queue, Job job) { RunInAll({queue}, std::move(job)); }
    /// A job that stands in several queues, each named once, runs when it is the first in all of them.
    void RunInAll(std::vector<std::string> queues, Job job);

    /// How many jobs of the queue wait or run.
    std::size_t Count(const std::string& queue) const;
    /// Returns when the queue is empty.
    void Wait(const std::string& queue);
    void WaitForAll();

private:
    struct Entry
    {
        Job Work;
        std::shared_ptr<const engine::OutstandingWork::Job> Outstanding;
        std::vector<std::string> Queues;
        std::size_t BehindOthersCount = 0; ///< of its queues
    };

    void Work();
    void MarkReady(std::shared_ptr<Entry> entry);
    void RemoveFromQueues(const Entry& entry);

    engine::OutstandingWork& m_outstanding;
    mutable std::mutex m_mutex;
    std::unordered_map<std::string, std::deque<std::shared_ptr<Entry>>> m_queues;
    std::deque<std::shared_ptr<Entry>> m_ready;
    std::condition_variable m_isReady;
    std::condition_variable m_isDone;
    std::vector<std::thread> m_threads;
    std::size_t m_idleCount = 0;
    bool m_isEnding = false;
};

} // namespace platform
