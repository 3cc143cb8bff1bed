/*
 * Adds the waiting time to the finish date and either answers at once that this end has passed or
 * starts a timer for it: finish 1000 and 60 seconds give 1060.
 */
#include "modules/events_core/CommonEventTerminator.h"

#include "core/extensions/DateTimeExt.h"

namespace modules::events_core
{

bool CommonEventTerminator::Launch(std::uint32_t finishDateUnix)
{
    Stop();
    if (finishDateUnix == 0) return false;

    m_end = core::FromUnixTimestamp(finishDateUnix).AddSeconds(m_terminateAfter);
    if (ForceCheck()) return true;
    m_timer.Start(m_end,
        [this]
        {
            m_isTerminated = true;
            m_onTerminated();
        });
    return false;
}

bool CommonEventTerminator::ForceCheck()
{
    // At exactly the end it isn't over yet.
    if (core::VTime::Now() <= m_end) return false;
    m_isTerminated = true;
    return true;
}

} // namespace modules::events_core
