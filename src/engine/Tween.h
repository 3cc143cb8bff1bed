#pragma once

#include "engine/Routine.h"
#include "engine/Tinted.h"
#include "engine/ValueRun.h"

namespace engine
{

namespace detail
{

template <class Result, class T>
std::decay_t<T> ArgumentOf(const std::function<Result(T)>&);

/// What a setter takes is what the tween moves: numbers, colours, places.
template <class Setter>
using MovedBy = decltype(ArgumentOf(std::function(std::declval<Setter>())));

} // namespace detail

/// A motion over some frames. It runs by itself from the next update on; copies of this handle mean the same
/// one, and are safe when it is over. A routine may `co_await` it.
///
/// Unless said otherwise it runs on game time and eases by `OutQuad`. It takes its start value when it
/// begins, and ends with the object that it moves. `Sequence` plays several.
class Tween
{
public:
    static constexpr int Endless = TweenRun::Endless;

    /// How a turn reaches an angle.
    enum class Turn
    {
        Shortest, ///< never more than half a turn; a half one goes the way the numbers go
        AsGiven,  ///< full turns count
        Added,    ///< the angle is added to the one at the start
    };

    /// None: it counts as over.
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : m_run(std::move(run)) {}

    // In the world. The forms for one axis, and those for X and Y, leave the rest to others.
    static Tween Move(TweenTarget target, Vector3 to, double seconds, Ease ease = {});
    static Tween Move(TweenTarget target, Vector2 to, double seconds, Ease ease = {});
    static Tween MoveX(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween MoveY(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween MoveLocal(TweenTarget target, Vector3 to, double seconds, Ease ease = {});
    static Tween MoveLocal(TweenTarget target, Vector2 to, double seconds, Ease ease = {});
    static Tween MoveLocalX(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween MoveLocalY(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween MoveAnchored(TweenTarget target, Vector2 to, double seconds, Ease ease = {});
    static Tween MoveAnchoredX(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween MoveAnchoredY(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween Scale(TweenTarget target, Vector3 to, double seconds, Ease ease = {});
    static Tween Scale(TweenTarget target, float to, double seconds, Ease ease = {});
    static Tween Rotate(
        TweenTarget target, float degrees, double seconds, Ease ease = {}, Turn turn = Turn::Shortest);
    static Tween Size(TweenTarget target, Vector2 to, double seconds, Ease ease = {});
    static Tween Tint(ObjectRef<ITinted> target, Colour to, double seconds, Ease ease = {});
    static Tween Fade(ObjectRef<ITinted> target, float alpha, double seconds, Ease ease = {});
    static Tween Fade(ObjectRef<IOpacity> target, float opacity, double seconds, Ease ease = {});

    /// Anything else. Nothing ties it to an object but `TiedTo`.
    template <class Setter, class T = detail::MovedBy<Setter>>
    static Tween Value(
        std::type_identity_t<T> from, std::type_identity_t<T> to, double seconds, Setter set, Ease ease = {})
    {
        return Start(std::make_shared<ValueRun<T>>(nullptr, std::move(set), from, to, seconds, ease));
    }
    template <class Getter, class Setter, class T = detail::MovedBy<Setter>>
    static Tween To(Getter get, Setter set, std::type_identity_t<T> end, double seconds, Ease ease = {})
    {
        return Start(std::make_shared<ValueRun<T>>(std::move(get), std::move(set), end, end, seconds, ease));
    }
    /// One call, later.
    static Tween Delay(double seconds, std::function<void()> action);

    // Settings for one that has not begun.
    Tween After(double seconds) const;
    Tween Eased(Ease ease) const;
    /// `rounds` in all, or `Endless`.
    Tween Loops(int rounds, Loop loop = Loop::Restart) const;
    /// Game time may be slowed or held, real time goes on.
    Tween RealTime() const;
    /// Killed with this object or component, also when it moves another one.
    Tween TiedTo(TweenTarget owner) const;
    /// What identifies it for `KillGroup`.
    Tween Group(TweenTarget object) const;

    // Several callbacks of a kind run in the order in which they were given. None but `OnKill` runs when the
    // target or owner is gone.
    /// Before the start value is taken.
    Tween OnStart(std::function<void()> call) const;
    /// In every frame, after the motion.
    Tween OnStep(std::function<void()> call) const;
    Tween OnComplete(std::function<void()> call) const;
    /// At the very end: after the completion, or when it is killed early. The target's memory is still there.
    Tween OnKill(std::function<void()> call) const;

    /// False from the moment of its end steps on, and once its target or owner is gone.
    bool IsActive() const { return m_run && m_run->IsActive(); }

    // All of these are harmless when it is over. A step of a sequence leaves them to its sequence.
    void Pause() const;
    void Resume() const;
    /// Jumps to the end, an endless one to that of its round. All callbacks that lie on the way run inside
    /// the call.
    void Complete() const;
    /// Stops it where it is. In its own end steps too, so that what `OnKill` clears is clear before another
    /// one takes its place.
    void Kill() const;
    /// Reaches another end at the time at which it would have ended.
    template <class T>
    void ChangeEnd(T end) const
    {
        if (!IsActive()) return;

        auto* run = dynamic_cast<ValueRun<T>*>(m_run.get());
        if (!run) throw std::logic_error("The tween moves a value of another type");
        run->ChangeEnd(end);
    }

    // Sequences are found by their own settings, not by their steps.
    static void KillGroup(TweenTarget object);
    /// By the object that they move.
    static void KillMoving(TweenTarget target);
    static void CompleteMoving(TweenTarget target);

protected:
    friend class Sequence;
    friend Wait WaitFor(const Tween& tween);

    static Tween Start(std::shared_ptr<TweenRun> run);
    TweenRun& Unbegun() const;

    std::shared_ptr<TweenRun> m_run;
};

/// For `co_await`: until the frame in which it ends, or is killed, or its target is gone.
Wait WaitFor(const Tween& tween);

} // namespace engine
