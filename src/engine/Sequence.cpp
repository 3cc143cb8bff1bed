/*
 * Plays several tweens as one by moving a single time from one beginning or end of a step to the
 * next. A Sequence is a handle on a SequenceRun, whose Add keeps the steps sorted by start; Show
 * turns the time it is given into a place in the whole and goes on or back to it. m_at is that
 * place, and the first m_begun steps in the list are those that have begun.
 */
#include "engine/Sequence.h"

#include "engine/Host.h"

namespace engine
{

namespace
{

class SequenceRun final : public TweenRun
{
public:
    SequenceRun() : TweenRun(0, Ease::Linear) {}

    void Add(double seconds, std::shared_ptr<TweenRun> run)
    {
        m_lastAdded = std::max(seconds, 0.);
        // The step's own delay moves into its start and is cleared, or it would count twice.
        // m_lastAdded leaves it out, so a later Join isn't delayed with it.
        const double start = m_lastAdded + std::exchange(run->Delay, 0);
        run->IsStep = true;
        Length = std::max(Length, start + run->Total());
        // Steps with the same start keep the order in which they were added.
        const auto place = std::ranges::upper_bound(m_steps, start, {}, &Step::Start);
        m_steps.insert(place, {start, std::move(run)});
    }

    void AddInterval(double seconds)
    {
        m_lastAdded = Length;
        Length += std::max(seconds, 0.);
    }

    double LastAdded() const { return m_lastAdded; }

    void KillGone() override
    {
        TweenRun::KillGone();
        for (const Step& step : m_steps)
            step.Run->KillGone();
    }

    void Forget() override
    {
        TweenRun::Forget();
        for (const Step& step : m_steps)
            step.Run->Forget();
    }

protected:
    void Show(double time, const TweenPass& pass) override
    {
        double to = std::max(time, 0.);
        // The clamp keeps an ease that overshoots within the sequence.
        if (!Curve.IsLinear())
            to = std::clamp(Eased(time), 0., 1.) * Length;
        else if (IsWayBack())
            to = Length - to;
        if (to < m_at)
            GoBack(to);
        else
            GoOn(to, {pass.FramesPerSecond, pass.IsSilent || IsWayBack()});
    }

    void BeginNextRound() override
    {
        if (LoopKind != Loop::Yoyo) GoBack(0);
    }

    void KillSteps() override
    {
        for (const Step& step : m_steps)
            step.Run->Kill();
    }

private:
    struct Step
    {
        double Start;
        std::shared_ptr<TweenRun> Run;
        bool IsOver = false;

        double End() const { return Start + Run->Total(); }
    };

    void GoOn(double to, const TweenPass& pass)
    {
        // Runs at least once, so that a step starting at the present place begins even if no time
        // passes.
        do
        {
            m_at = NextEdge(to);
            // What a callback starts counts from this edge: at normal speed, with the edge at 0.25
            // and the frame going to 0.5, it is 0.25 late.
            const Time::Late late(Host::Current().GameTime(), (to - m_at) * pass.FramesPerSecond);
            // Steps under way move first, so one that ends here leaves its last value before the
            // next begins. Callbacks may end the sequence, hence the check before each move.
            for (std::size_t i = 0; i < m_begun && IsActive(); ++i)
                if (!m_steps[i].IsOver) Move(m_steps[i], pass);
            while (IsActive() && m_begun < m_steps.size() && m_steps[m_begun].Start <= m_at)
                Move(m_steps[m_begun++], pass);
        } while (IsActive() && m_at < to);
    }

    /// The next beginning or end of a step, but no later than `to`.
    double NextEdge(double to) const
    {
        double next = m_begun < m_steps.size() ? std::min(m_steps[m_begun].Start, to) : to;
        for (std::size_t i = 0; i < m_begun; ++i)
            if (!m_steps[i].IsOver) next = std::min(next, m_steps[i].End());
        return next;
    }

    void Move(Step& step, const TweenPass& pass)
    {
        step.IsOver = m_at >= step.End();
        step.Run->Play(step.IsOver ? step.Run->Total() : m_at - step.Start, pass);
    }

    void GoBack(double to)
    {
        // The last one first, so that what several steps have moved ends as the earliest of them leaves it.
        for (std::size_t i = m_begun; i-- > 0;)
        {
            Step& step = m_steps[i];
            // Steps wholly before the new place stay over. One that starts exactly there is taken
            // back and begins again on the way forward, even if it has no length.
            if (step.Start < to && step.End() <= to) continue;

            step.Run->Rewind(to - step.Start);
            step.IsOver = false;
            if (step.Start >= to) m_begun = i;
        }
        m_at = to;
    }

    /// By their start.
    std::vector<Step> m_steps;
    std::size_t m_begun = 0;
    double m_at = 0;
    double m_lastAdded = 0;
};

SequenceRun& SequenceOf(TweenRun& run)
{
    return static_cast<SequenceRun&>(run);
}

} // namespace

Sequence::Sequence() : Tween(Start(std::make_shared<SequenceRun>())) {}

Sequence::Sequence(TweenTarget owner) : Sequence()
{
    TiedTo(owner);
}

Sequence Sequence::Append(const Tween& step) const
{
    // The length covers inserted steps and pauses too, so this may be later than the end of the
    // step added last.
    return Insert(Unbegun().Length, step);
}

Sequence Sequence::Join(const Tween& step) const
{
    return Insert(SequenceOf(Unbegun()).LastAdded(), step);
}

Sequence Sequence::Insert(double seconds, const Tween& step) const
{
    SequenceRun& run = SequenceOf(Unbegun());
    if (!step.m_run) return *this;
    if (step.Unbegun().Rounds == Endless) throw std::logic_error("A step of a sequence must end");

    run.Add(seconds, step.m_run);
    return *this;
}

Sequence Sequence::Interval(double seconds) const
{
    SequenceOf(Unbegun()).AddInterval(seconds);
    return *this;
}

Sequence Sequence::Call(std::function<void()> action) const
{
    return Append(Delay(0, std::move(action)));
}

Sequence Sequence::Call(double seconds, std::function<void()> action) const
{
    return Insert(seconds, Delay(0, std::move(action)));
}

} // namespace engine
