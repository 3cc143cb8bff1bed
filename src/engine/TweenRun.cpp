/*
 * Carries a tween through its delay, rounds and end. Play walks forward and closes each round it
 * passed before it shows the present one; Rewind sets the state straight to an earlier time.
 * Callbacks may kill the tween, so Play asks IsActive again before it goes on to another round or
 * to the end.
 */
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
    // An endless tween without length would otherwise make RoundAt divide by zero.
    return Rounds == Endless ? std::max(Length, Shortest) : Length;
}

double TweenRun::Total() const
{
    return Rounds == Endless ? std::numeric_limits<double>::infinity() : Delay + Length * Rounds;
}

int TweenRun::RoundAt(double time) const
{
    // With Delay 1, Length 2 and 3 Rounds, time 4 gives int(1.5) = 1. At 7 the division would give
    // 3, one past the last round.
    return time >= Total() ? Rounds - 1 : int((time - Delay) / RoundLength());
}

double TweenRun::InRound(double time) const
{
    return std::clamp(time - Delay - m_round * RoundLength(), 0., Length);
}

double TweenRun::Eased(double time) const
{
    double share = 0;
    if (time >= 0) share = Length > 0 ? time / Length : 1;
    // The way back mirrors the share before the curve: 0.25 is eased as 0.75.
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
        // Runs before m_round grows, so Round() still names the round that has just ended.
        BeginNextRound();
    }

    const double total = Total();
    m_time = std::min(time, total);
    if (time < total)
    {
        TryShow(InRound(time), pass);
        Call(OnStep, pass);
        return;
    }

    const Time::Late late(TweenTime(), (time - total) * pass.FramesPerSecond);
    TryShow(Length, pass);
    Call(OnStep, pass);
    if (!IsActive()) return;

    // Set before OnComplete, so a Complete from there returns at once. A step stays active, and
    // can be rewound and played again.
    m_isOver = !IsStep;
    Call(OnComplete, pass);
    if (!IsStep) Kill();
}

void TweenRun::Rewind(double time)
{
    if (!m_isBegun || !IsActive()) return;

    m_isBegun = time > 0;
    m_time = time;
    m_round = m_isBegun ? RoundAt(time) : 0;
    TryShow(m_isBegun ? InRound(time) : -1, {.IsSilent = true});
}

void TweenRun::TryShow(double time, const TweenPass& pass)
{
    Host::Current().Guard([&] { Show(time, pass); });
}

void TweenRun::Call(const Callback& callback, const TweenPass& pass) const
{
    if (!pass.IsSilent && !IsGone()) Run(callback);
}

void TweenRun::Run(Callback callback)
{
    // A copy, since it may set another in its place.
    if (callback) Host::Current().Guard(*callback);
}

void TweenRun::Complete()
{
    if (m_isOver || std::exchange(m_isCompleting, true)) return;

    // Total would be infinite; in round 3 this makes it 4 Rounds, so the present one is the last.
    if (Rounds == Endless) Rounds = m_round + 1;
    Play(Total(), {});
}

void TweenRun::Kill()
{
    if (std::exchange(m_isKilled, true)) return;

    m_isOver = true;
    m_endFrame = TweenTime().Frame();
    m_endLateness = TweenTime().Lateness();
    // Not through Call, which would leave OnKill out once the target is gone.
    Run(OnKill);
    KillSteps();
}

double TweenRun::EndLateness() const
{
    return m_endFrame == TweenTime().Frame() ? m_endLateness : 0;
}

void TweenRun::KillGone()
{
    if (IsGone()) Kill();
}

void TweenRun::Forget()
{
    m_isOver = m_isKilled = true;
    OnStart = OnStep = OnComplete = OnKill = nullptr;
}

} // namespace engine
