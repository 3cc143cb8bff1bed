#include "engine/Clock.h"

#include <chrono>
#include <cmath>
#include <ctime>

namespace engine
{

DateTime Clock::ToLocal(DateTime utc) const
{
    return DateTime(utc.AddSeconds(OffsetAt(utc)).Ticks(), DateTimeKind::Local);
}

DateTime Clock::ToUtc(DateTime local) const
{
    // Near a change of the offset the second look decides.
    const DateTime guess = local.AddSeconds(-OffsetAt(local));
    return DateTime(local.AddSeconds(-OffsetAt(guess)).Ticks(), DateTimeKind::Utc);
}

double RealClock::Seconds() const
{
    static const auto start = std::chrono::steady_clock::now();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

DateTime RealClock::UtcNow() const
{
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    const auto ticks = std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
    return DateTime(DateTime::UnixEpochTicks + ticks, DateTimeKind::Utc);
}

int RealClock::OffsetAt(DateTime utc) const
{
    const std::time_t seconds = (utc.Ticks() - DateTime::UnixEpochTicks) / DateTime::TicksPerSecond;
    std::tm local{};
    return localtime_r(&seconds, &local) ? int(local.tm_gmtoff) : 0;
}

double VirtualClock::Seconds() const
{
    return double(m_nanoseconds.load()) * 1e-9;
}

DateTime VirtualClock::UtcNow() const
{
    return DateTime(m_startTicks + m_nanoseconds / 100, DateTimeKind::Utc);
}

void VirtualClock::Advance(double seconds)
{
    m_nanoseconds += std::llround(seconds * 1e9);
}

void VirtualClock::SetUtcNow(DateTime now)
{
    m_startTicks = now.Ticks() - m_nanoseconds / 100;
}

} // namespace engine
