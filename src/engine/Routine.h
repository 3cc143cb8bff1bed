#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace engine
{

class Component;
struct RoutineRun;

/// A running or finished routine. Copies mean the same one.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : m_run(std::move(run)) {}

    bool IsRunning() const;
    /// Takes effect at the next wait, when called from the routine's own step. Harmless when it is over.
    void Stop() const;

private:
    std::shared_ptr<RoutineRun> m_run;
};

/// What a routine is waiting for. `co_await` takes any of these, another routine (it then belongs to the one
/// that waits, and hands back within the same step), a handle, or a tween.
struct Wait
{
    enum class Kind
    {
        NextFrame,
        EndOfFrame,
        GameSeconds,
        RealSeconds,
        Condition,
    };

    Kind What = Kind::NextFrame;
    double Seconds = 0;
    std::function<bool()> IsOver;
    /// How long ago a condition has come true, as a share of this frame's length.
    std::function<double()> Lateness;
};

inline Wait NextFrame()
{
    return {};
}
/// After drawing.
inline Wait EndOfFrame()
{
    return {.What = Wait::Kind::EndOfFrame};
}
/// A time scale of 0 holds it.
inline Wait Seconds(double seconds)
{
    return {.What = Wait::Kind::GameSeconds, .Seconds = seconds};
}
inline Wait RealSeconds(double seconds)
{
    return {.What = Wait::Kind::RealSeconds, .Seconds = seconds};
}
/// Asked once a frame, from the next one on.
inline Wait Until(std::function<bool()> isOver)
{
    return {.What = Wait::Kind::Condition, .IsOver = std::move(isOver)};
}

/// Several steps over several frames, written as one function. Parameters come by value, and no capturing
/// lambda may be one: both would be gone after the first step.
class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    explicit Routine(Coroutine coroutine) : m_coroutine(coroutine) {}
    Routine(Routine&& other) noexcept : m_coroutine(std::exchange(other.m_coroutine, {})) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(m_coroutine, other.m_coroutine);
        return *this;
    }
    ~Routine()
    {
        if (m_coroutine) m_coroutine.destroy();
    }

    Coroutine Release() { return std::exchange(m_coroutine, {}); }

private:
    Coroutine m_coroutine;
};

struct Routine::promise_type
{
    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { Error = std::current_exception(); }

    struct Pause
    {
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const
        {
            if (Promise.InnerError) std::rethrow_exception(std::exchange(Promise.InnerError, {}));
        }
        promise_type& Promise;
    };

    Pause await_transform(Wait wait);
    Pause await_transform(Routine inner);
    Pause await_transform(RoutineHandle other);
    /// Anything else says itself what to wait for: `Wait WaitFor(const T&)`, found by its argument.
    template <class T>
    Pause await_transform(const T& other)
    {
        return await_transform(WaitFor(other));
    }

    RoutineRun* Run = nullptr;
    std::exception_ptr Error;
    std::exception_ptr InnerError;
};

/// Resumes waiting routines in the order in which they started.
class RoutineScheduler
{
public:
    ~RoutineScheduler();

    RoutineHandle Start(Component& owner, Routine routine);
    void StopAllOf(const Component& owner);
    /// At most one step for each routine and frame.
    void ResumeWaiting();
    void ResumeAtEndOfFrame();
    std::size_t Count() const { return m_runs.size(); }

private:
    void Resume(bool isEndOfFrame);
    void Step(RoutineRun& run);

    std::vector<std::shared_ptr<RoutineRun>> m_runs;
};

} // namespace engine
