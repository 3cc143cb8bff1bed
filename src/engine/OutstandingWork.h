#pragma once

#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace engine
{

class Clock;
class MainThreadQueue;

/// All that runs beside the main thread: transfers, jobs on files. On virtual time every frame waits for it,
/// and its results come back in the order in which they were asked for: the same seed gives the same events.
class OutstandingWork
{
    struct Registry;

public:
    /// From the call that asks until its result is posted; also over when nobody holds it any more.
    class Job
    {
    public:
        Job(std::shared_ptr<Registry> registry, std::uint64_t number);
        ~Job();
        Job(const Job&) = delete;
        Job& operator=(const Job&) = delete;

        std::uint64_t Number() const { return m_number; }
        /// From any thread, once. The result runs on the main thread, or never when the host has ended.
        void Finish(std::function<void()> result) const;

    private:
        std::shared_ptr<Registry> m_registry;
        std::uint64_t m_number;
    };

    OutstandingWork(const Clock& clock, MainThreadQueue& queue);
    ~OutstandingWork();
    OutstandingWork(const OutstandingWork&) = delete;
    OutstandingWork& operator=(const OutstandingWork&) = delete;

    /// The name is for the log, where it says what hangs.
    std::shared_ptr<const Job> Begin(std::string name);

    /// Waits until every job is over or held. One that takes longer is named in the log, and waited for no
    /// more.
    void Settle(std::chrono::milliseconds patience = std::chrono::seconds(20));

    /// For a stand-in that answers late: its thread waits here until the virtual clock has reached `seconds`,
    /// and meanwhile nobody waits for the job. It ends early when the job is over.
    void Hold(std::uint64_t number, double seconds);

private:
    std::shared_ptr<Registry> m_registry;
};

} // namespace engine
