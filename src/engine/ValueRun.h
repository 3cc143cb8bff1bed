#pragma once

#include "engine/TweenRun.h"

namespace engine
{

/// Moves one value from its start to its end.
template <class T>
class ValueRun final : public TweenRun
{
public:
    using Getter = std::function<T()>;
    using Setter = std::function<void(T)>;

    /// With a getter `from` is taken when it begins.
    ValueRun(Getter get, Setter set, T from, T to, double seconds, Ease ease)
        : TweenRun(seconds, ease), m_get(std::move(get)), m_set(std::move(set)), m_from(from), m_to(to)
    {
    }

    void ChangeEnd(T end)
    {
        m_endBefore = EndAt(m_shownAt);
        m_changedAt = m_shownAt < Length ? std::max(m_shownAt, 0.) : 0;
        m_to = end;
    }

    void Forget() override
    {
        TweenRun::Forget();
        m_get = nullptr;
        m_set = nullptr;
    }

protected:
    void Begin() override
    {
        if (m_get) m_from = m_get();
    }

    void Show(double time, const TweenPass&) override
    {
        if (time >= Length) m_changedAt = 0;
        m_shownAt = time;
        m_set(Between(m_from, EndAt(time), Eased(time) + (LoopKind == Loop::Adding ? Round() : 0)));
    }

private:
    static T Between(T from, T to, double share)
    {
        if (share == 1) return to;
        if constexpr (std::is_integral_v<T>)
            return T(std::llround(double(from) + (double(to) - double(from)) * share));
        else
            return Lerp(from, to, float(share));
    }

    /// An end that was changed on the way is reached without a jump.
    T EndAt(double time) const
    {
        if (m_changedAt == 0) return m_to;
        return Between(m_endBefore, m_to, std::max(time - m_changedAt, 0.) / (Length - m_changedAt));
    }

    Getter m_get;
    Setter m_set;
    T m_from;
    T m_to;
    T m_endBefore{};
    double m_changedAt = 0;
    double m_shownAt = 0;
};

} // namespace engine
