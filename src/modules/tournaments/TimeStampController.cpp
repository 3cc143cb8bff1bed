#include "modules/tournaments/TimeStampController.h"

#include "core/VTime.h"

namespace modules::tournaments
{

UnixTime TimeStampController::DeviceTime()
{
    return (core::VTime::UtcNow().Ticks() - engine::DateTime::UnixEpochTicks) /
           engine::DateTime::TicksPerSecond;
}

void TimeStampController::UpdateTimeStamp(UnixTime serverTime)
{
    m_deviceIsAhead = DeviceTime() - serverTime;
    m_hasServerTimeStamp = true;
    OnTimestamp.Raise();
}

} // namespace modules::tournaments
