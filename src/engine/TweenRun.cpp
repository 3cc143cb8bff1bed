#include "engine/TweenRun.h"

#include "engine/Host.h"

namespace engine
{

namespace
{

Time& TweenTime()
{
    return Host::Current().GameTime();
}

} // namespace

double TweenRun::Moment() const
{
    return IsRealTime ? TweenTime().RealMoment() : TweenTime().Moment();
}

double TweenRun::RoundLength() const
{
    return Rounds == Endless ? std::max(Length, Shortest) : Length;
}

double TweenRun::Total() const
{
    return Rounds == Endless ? std::numeric_limits<double>::infinity() : Delay + Length * Rounds;
}

int TweenRun::RoundAt(double time) const
{
    return time >= Total() ? Rounds - 1 : int(std::max(time - Delay, 0.) / RoundLength());
}

double TweenRun::ElapsedShare() const
{
    if (Length == 0) return m_isOver ? 1 : 0;
    return std::clamp((m_time - Delay - m_round * RoundLength()) / Length, 0., 1.);
}

double TweenRun::Eased(double time) const
{
    double share = 0;
    if (time >= 0) share = Length > 0 ? time / Length : 1;
    return Curve(IsWayBack() ? 1 - share : share);
}

void TweenRun::Play(double time, const TweenPass& pass)
{
    if (time < Delay || !IsActive()) return;

    if (!m_isBegun)
    {
        const Time::Late late(TweenTime(), (time - Delay) * pass.FramesPerSecond);
        m_isBegun = true;
        m_round = 0;
        Call(OnStart, pass);
        if (!IsActive()) return;
        Host::Current().Guard([&] { Begin(); });
    }
    const double length = RoundLength();
    for (const int round = RoundAt(time); m_round < round; ++m_round)
    {
        const Time::Late late(TweenTime(), (time - Delay - (m_round + 1) * length) * pass.FramesPerSecond);
        TryShow(Length, pass);
        if (!IsActive()) return;
        BeginNextRound();
    }

    const double total = Total();
    m_time = std::min(time, total);
    if (time < total)
    {
        TryShow(std::min(time - Delay - m_round * length, Length), pass);
        Call(OnStep, pass);
        return;
    }

    const Time::Late late(TweenTime(), (time - total) * pass.FramesPerSecond);
    TryShow(Length, pass);
    Call(OnStep, pass);
    if (!IsActive()) return;

    m_isOver = !IsStep;
    Call(OnComplete, pass);
    if (!IsStep) Kill();
}

void TweenRun::Rewind(double time)
{
    if (!m_isBegun || !IsActive()) return;

    m_isBegun = time > 0;
    m_time = time;
    m_round = RoundAt(time);
    TryShow(m_isBegun ? time - m_round * RoundLength() : -1, {.IsSilent = true});
}

void TweenRun::TryShow(double time, const TweenPass& pass)
{
    Host::Current().Guard([&] { Show(time, pass); });
}

void TweenRun::Call(const Callback& callback, const TweenPass& pass) const
{
    if (!callback || pass.IsSilent || IsGone()) return;

    const Callback kept = callback; // it may set another in its place
    Host::Current().Guard(*kept);
}

void TweenRun::Complete()
{
    if (m_isOver || std::exchange(m_isCompleting, true)) return;

    if (Rounds == Endless) Rounds = m_round + 1;
    Play(Total(), {});
}

void TweenRun::Kill()
{
    if (std::exchange(m_isKilled, true)) return;

    m_isOver = true;
    if (OnKill) Host::Current().Guard(*Callback(OnKill));
    KillSteps();
}

void TweenRun::KillGone()
{
    if (IsGone()) Kill();
}

void TweenRun::Forget()
{
    OnStart = OnStep = OnComplete = OnKill = nullptr;
}

} // namespace engine
