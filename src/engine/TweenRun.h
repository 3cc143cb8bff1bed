#pragma once

#include "engine/Ease.h"
#include "engine/Math.h"
#include "engine/TweenTarget.h"

#include <functional>
#include <memory>
#include <optional>

namespace engine
{

/// What happens when a tween is over and has more rounds to go.
enum class Loop
{
    Restart, ///< jumps back to its start
    Yoyo,    ///< goes back the way it came; only forward callbacks run
    Adding,  ///< goes on from where it has arrived; a sequence restarts
};

/// How a tween is moved on.
struct TweenPass
{
    /// What share of this frame a second of its clock is: callbacks that were due within the frame know by it
    /// how late they are. 0 when no time passes.
    double FramesPerSecond = 0;
    bool IsSilent = false;
};

/// What a `Tween` points to. A sequence owns those that became its steps; all others run by themselves.
class TweenRun
{
public:
    using Callback = std::shared_ptr<const std::function<void()>>;

    static constexpr int Endless = -1;
    /// Seconds. What is shorter would go on for ever within one frame if it started itself anew.
    static constexpr double Shortest = 0.001;

    TweenRun(double length, Ease ease) : Length(std::max(length, 0.)), Curve(ease) {}
    virtual ~TweenRun() = default;
    TweenRun(const TweenRun&) = delete;
    TweenRun& operator=(const TweenRun&) = delete;

    /// From its making until its end steps, as long as what it is tied to lives.
    bool IsActive() const { return !m_isOver && !IsGone(); }
    bool IsGone() const { return Target.IsGone() || Owner.IsGone(); }
    bool HasBegun() const { return m_isBegun; }
    bool IsKilled() const { return m_isKilled; }
    double Total() const;
    /// On its clock.
    double Moment() const;
    /// How long ago it was over, as a share of this frame's length.
    double EndLateness() const;

    /// Forward to a time since its making. All that lies between runs, each at its own moment.
    void Play(double time, const TweenPass& pass);
    /// Back to an earlier time, without callbacks. At its beginning it is as if it had never begun.
    void Rewind(double time);
    void Complete();
    void Kill();
    /// Kills what has lost its target or owner, while their memory is still there.
    virtual void KillGone();
    /// Lets go of all that callbacks hold. From then on it is over.
    virtual void Forget();

    double Length;
    Ease Curve;
    double Delay = 0;
    int Rounds = 1;
    Loop LoopKind = Loop::Restart;
    bool IsRealTime = false;
    bool IsStep = false;
    TweenTarget Target;
    TweenTarget Owner;
    ObjectRef<Object> Group;
    Callback OnStart;
    Callback OnStep;
    Callback OnComplete;
    Callback OnKill;

    // On its clock; without meaning for a step.
    double StartedAt = 0;
    std::optional<double> PausedAt;

protected:
    virtual void Begin() {}
    /// `time` lies within the present round; below 0 it means the start, also of what has no length.
    virtual void Show(double time, const TweenPass& pass) = 0;
    virtual void BeginNextRound() {}
    virtual void KillSteps() {}

    bool IsWayBack() const { return LoopKind == Loop::Yoyo && m_round % 2 == 1; }
    double Eased(double time) const;
    int Round() const { return m_round; }

private:
    double RoundLength() const;
    int RoundAt(double time) const;
    double InRound(double time) const;
    void TryShow(double time, const TweenPass& pass);
    void Call(const Callback& callback, const TweenPass& pass) const;
    static void Run(Callback callback);

    double m_time = 0;
    double m_endLateness = 0;
    std::int64_t m_endFrame = 0;
    int m_round = 0;
    bool m_isBegun = false;
    bool m_isCompleting = false;
    bool m_isOver = false;
    bool m_isKilled = false;
};

} // namespace engine
