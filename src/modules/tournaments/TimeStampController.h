#pragma once

#include "engine/Event.h"

#include <cstdint>

namespace modules::tournaments
{

/// Seconds since 1970 in UTC, as the service counts them.
using UnixTime = std::int64_t;
/// The end of the year 9999. What the service says beyond it is no time.
inline constexpr UnixTime LatestTime = 253'402'300'799;

/// The service's clock. The player may set the device's, so it is never trusted for a tournament.
class TimeStampController
{
public:
    engine::Event<TimeStampController> OnTimestamp;

    /// What the device's own clock says.
    static UnixTime DeviceTime();

    /// That of the service. Without an answer of this session it may be wrong.
    UnixTime ServerTimeStamp() const { return DeviceTime() - m_deviceIsAhead; }
    bool HasServerTimeStamp() const { return m_hasServerTimeStamp; }
    UnixTime ApplyServerTimeStamp(UnixTime deviceTime) const { return deviceTime - m_deviceIsAhead; }

    void UpdateTimeStamp(UnixTime serverTime);
    /// The device's clock may have been set since.
    void ResetTimeStamp() { m_hasServerTimeStamp = false; }

    /// When the service wants to be asked next; seconds from this moment on.
    void UpdateNextUpdateTimeStamp(UnixTime time) { m_nextRequestDelay = time - ServerTimeStamp(); }
    void SetNextRequestDelay(std::int64_t seconds) { m_nextRequestDelay = seconds; }
    std::int64_t NextRequestDelay() const { return m_nextRequestDelay; }

private:
    std::int64_t m_deviceIsAhead = 0;
    std::int64_t m_nextRequestDelay = 0;
    bool m_hasServerTimeStamp = false;
};

} // namespace modules::tournaments
