#pragma once

#include "engine/DateTime.h"

#include <atomic>

namespace engine
{

/// Where all time comes from. It may be asked from any thread.
class Clock
{
public:
    virtual ~Clock() = default;

    /// Seconds since some moment before the first call; never goes back.
    virtual double Seconds() const = 0;
    virtual DateTime UtcNow() const = 0;
    /// How many seconds local time was ahead of UTC at a moment given in UTC.
    virtual int OffsetAt(DateTime utc) const = 0;
    /// Nothing may then reach the world outside the program, or depend on its pace.
    virtual bool IsVirtual() const { return false; }

    DateTime Now() const { return ToLocal(UtcNow()); }
    DateTime ToLocal(DateTime utc) const;
    DateTime ToUtc(DateTime local) const;
};

/// The computer's own clock and time zone.
class RealClock final : public Clock
{
public:
    double Seconds() const override;
    DateTime UtcNow() const override;
    int OffsetAt(DateTime utc) const override;
};

/// Moves only when told to.
class VirtualClock final : public Clock
{
public:
    /// Noon of 1 March 2026, in UTC.
    static constexpr DateTime DefaultStart{639'079'632'000'000'000, DateTimeKind::Utc};

    explicit VirtualClock(DateTime start = DefaultStart, int offset = 0)
        : m_startTicks(start.Ticks()), m_offset(offset)
    {
    }

    double Seconds() const override;
    DateTime UtcNow() const override;
    int OffsetAt(DateTime) const override { return m_offset; }
    bool IsVirtual() const override { return true; }

    void Advance(double seconds);
    /// The player sets the device's clock; Seconds() knows nothing of it.
    void SetUtcNow(DateTime now);

private:
    std::atomic<std::int64_t> m_nanoseconds = 0;
    std::atomic<std::int64_t> m_startTicks;
    int m_offset;
};

} // namespace engine
