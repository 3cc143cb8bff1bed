/*
 * Runs coroutines in steps, each going from one wait to the next. A run keeps a stack of nested
 * coroutines; awaiting calls await_transform, which notes the wait or pushes the inner routine,
 * and Step then looks at the run to see whether to pause or go on. ResumeWaiting and
 * ResumeAtEndOfFrame step the runs whose wait is over, and the latter also tells the alarm how
 * long each live run can rest. The run owns the coroutine frames, while handles share the run.
 */
#include "engine/Routine.h"

#include "engine/Alarm.h"
#include "engine/Component.h"
#include "engine/Host.h"

namespace engine
{

struct RoutineRun
{
    Component* Owner = nullptr;
    /// The innermost one, which is the one that waits, comes last.
    std::vector<Routine::Coroutine> Nested;
    Wait Waiting;
    double WaitUntil = 0;
    // A frame number, so that no wait but EndOfFrame ends in the frame it began in.
    std::int64_t WaitingSince = 0;
    bool IsInStep = false;
    bool IsStopped = false;
    // Tells Step that a coroutine paused to let an inner one run, not to wait.
    bool IsInnerStarted = false;

    bool IsOver() const { return IsStopped || Nested.empty(); }

    void WaitFor(Wait wait)
    {
        const Time& time = Host::Current().GameTime();
        WaitingSince = time.Frame();
        if (wait.What == Wait::Kind::GameSeconds) WaitUntil = time.Moment() + wait.Seconds;
        if (wait.What == Wait::Kind::RealSeconds) WaitUntil = time.RealMoment() + wait.Seconds;
        Waiting = std::move(wait);
    }

    bool IsDue(const Time& time, bool isEndOfFrame) const
    {
        // Comes before the frame check, so that this kind may end in the frame it began in.
        if (isEndOfFrame) return Waiting.What == Wait::Kind::EndOfFrame;
        if (WaitingSince == time.Frame()) return false;

        switch (Waiting.What)
        {
        case Wait::Kind::NextFrame:
            return true;
        case Wait::Kind::EndOfFrame:
            return false;
        case Wait::Kind::GameSeconds:
            return time.Now() >= WaitUntil;
        case Wait::Kind::RealSeconds:
            return time.RealNow() >= WaitUntil;
        case Wait::Kind::Condition:
            return Waiting.IsOver();
        }
        return true;
    }

    /// How long it can do without frames.
    double RestFrom(const Time& time) const
    {
        constexpr double BetweenQuestions = 0.1;
        switch (Waiting.What)
        {
        case Wait::Kind::GameSeconds:
            // In real seconds: 2 game seconds at scale 0.5 take 4. At scale 0 the end cannot be
            // foreseen, so it asks again after 0.1.
            return time.Scale() > 0 ? (WaitUntil - time.Now()) / time.Scale() : BetweenQuestions;
        case Wait::Kind::RealSeconds:
            return WaitUntil - time.RealNow();
        case Wait::Kind::Condition:
            return std::max(Waiting.Seconds, BetweenQuestions);
        default:
            return 0;
        }
    }

    /// What the next step starts begins when this wait was over: chains keep time whatever the frame rate.
    double Lateness(const Time& time) const
    {
        switch (Waiting.What)
        {
        case Wait::Kind::GameSeconds:
            // A wait until 1.00, seen at 1.05 in a frame of 0.1, is late by 0.5 of the frame.
            return time.Delta() > 0 ? (time.Now() - WaitUntil) / time.Delta() : 0;
        case Wait::Kind::RealSeconds:
            return time.RealDelta() > 0 ? (time.RealNow() - WaitUntil) / time.RealDelta() : 0;
        default:
            return Waiting.Lateness ? Waiting.Lateness() : 0;
        }
    }

    void Free()
    {
        while (!Nested.empty())
        {
            const auto innermost = Nested.back();
            // Popped before it is destroyed, since destructors in the coroutine may stop this run
            // again and come back here.
            Nested.pop_back();
            innermost.destroy();
        }
    }
};

Routine::promise_type::Pause Routine::promise_type::await_transform(Wait wait)
{
    Run->WaitFor(std::move(wait));
    return {*this};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Routine inner)
{
    Run->Nested.push_back(inner.Release());
    Run->Nested.back().promise().Run = Run;
    Run->IsInnerStarted = true;
    return {*this};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(RoutineHandle other)
{
    // The handle is polled, not owned: stopping the waiting routine leaves the other running.
    return await_transform(Until([other] { return !other.IsRunning(); }));
}

bool RoutineHandle::IsRunning() const
{
    return m_run && !m_run->IsOver();
}

void RoutineHandle::Stop() const
{
    if (!m_run) return;

    m_run->IsStopped = true;
    // A coroutine must not be destroyed while it runs, so during a step the flag is enough and
    // Step frees it at the end.
    if (!m_run->IsInStep) m_run->Free();
}

RoutineScheduler::~RoutineScheduler()
{
    for (const auto& run : m_runs)
        run->Free();
}

RoutineHandle RoutineScheduler::Start(Component& owner, Routine routine)
{
    auto run = std::make_shared<RoutineRun>();
    run->Owner = &owner;
    run->Nested.push_back(routine.Release());
    run->Nested.back().promise().Run = run.get();
    m_runs.push_back(run);
    // The first step runs before Start returns, with the run already listed so that StopAllOf can
    // find it.
    Step(*run);
    return RoutineHandle(std::move(run));
}

void RoutineScheduler::StopAllOf(const Component& owner)
{
    for (std::size_t i = 0, count = m_runs.size(); i < count; ++i) // freeing one may start others
        if (m_runs[i]->Owner == &owner) RoutineHandle(m_runs[i]).Stop();
}

void RoutineScheduler::ResumeWaiting()
{
    Resume(false);
    std::erase_if(m_runs, [](const auto& run) { return run->IsOver() && !run->IsInStep; });
}

void RoutineScheduler::ResumeAtEndOfFrame()
{
    Resume(true);
    if (m_runs.empty()) return;

    Host& host = Host::Current();
    auto& alarm = host.State<Alarm>();
    for (const auto& run : m_runs)
        if (!run->IsOver()) alarm.RingIn(run->RestFrom(host.GameTime()));
}

void RoutineScheduler::Resume(bool isEndOfFrame)
{
    Time& time = Host::Current().GameTime();
    const std::size_t count = m_runs.size(); // those that start meanwhile have made their step
    for (std::size_t i = 0; i < count; ++i)
    {
        // A copy, since a step may start routines and so move the vector's storage.
        const auto run = m_runs[i];
        if (run->IsOver() || run->IsInStep) continue;

        bool isDue = true;
        try
        {
            isDue = run->IsDue(time, isEndOfFrame);
        }
        catch (...)
        {
            LogCurrentException("A routine's condition failed");
            // `isDue` is still true here, but the stopped run is over and gets skipped below.
            RoutineHandle(run).Stop();
        }
        if (!isDue || run->IsOver()) continue;

        const Time::Late late(time, run->Lateness(time));
        Step(*run);
    }
}

void RoutineScheduler::Step(RoutineRun& run)
{
    run.IsInStep = true;
    Host::Current().State<Alarm>().RingIn(0); // others may wait for what it does
    while (!run.IsOver())
    {
        const auto innermost = run.Nested.back();
        run.IsInnerStarted = false;
        innermost.resume();
        if (!innermost.done())
        {
            if (run.IsInnerStarted) continue;
            break;
        }

        // The error lives in the promise, so it is taken out before the frame is destroyed.
        std::exception_ptr error = std::exchange(innermost.promise().Error, {});
        run.Nested.pop_back();
        innermost.destroy();
        if (!error) continue;

        if (!run.Nested.empty())
        {
            // Unless the run is stopped, the outer routine goes on in this same step and rethrows
            // the error at its `co_await`, where it can catch it.
            run.Nested.back().promise().InnerError = std::move(error);
            continue;
        }
        try
        {
            std::rethrow_exception(error);
        }
        catch (...)
        {
            LogCurrentException("A routine ended with an error");
        }
    }
    run.IsInStep = false;
    if (run.IsStopped) run.Free();
}

} // namespace engine
