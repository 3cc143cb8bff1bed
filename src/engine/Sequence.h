#pragma once

#include "engine/Tween.h"

namespace engine
{

/// Several tweens as one. It moves on from one beginning or end of a step to the next, never by whole frames,
/// so each step finds what the ones before it have left. Whole sequences may be steps too.
///
/// Add all steps before it begins, then its settings: `Eased` bends the time of the whole (linear by
/// default). From then on it alone decides over its steps.
class Sequence final : public Tween
{
public:
    Sequence();
    /// Tied to this object or component, which its callbacks may then use.
    explicit Sequence(TweenTarget owner);

    /// When all that was added so far is over. None is no step.
    Sequence Append(const Tween& step) const;
    /// Together with what was added last.
    Sequence Join(const Tween& step) const;
    Sequence Insert(double seconds, const Tween& step) const;
    /// A pause at the end.
    Sequence Interval(double seconds) const;
    /// At the end, or at a time of its own.
    Sequence Call(std::function<void()> action) const;
    Sequence Call(double seconds, std::function<void()> action) const;
};

} // namespace engine
