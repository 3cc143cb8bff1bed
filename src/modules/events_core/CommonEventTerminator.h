#pragma once

#include "core/VTime.h"
#include "modules/common/DateTimer.h"

namespace modules::events_core
{

/// Tells when an event has been over for a while, so that nobody waits for it any more.
class CommonEventTerminator
{
public:
    CommonEventTerminator(std::uint32_t terminateAfterSeconds, std::function<void()> onTerminated)
        : m_terminateAfter(terminateAfterSeconds), m_onTerminated(std::move(onTerminated))
    {
    }

    /// True, and no call, when it is over already.
    bool Launch(std::uint32_t finishDateUnix);
    /// The clock may have been set.
    bool ForceCheck();
    void Stop() { m_timer.Stop(); }
    bool IsTerminated() const { return m_isTerminated; }

private:
    std::uint32_t m_terminateAfter;
    std::function<void()> m_onTerminated;
    engine::DateTime m_end;
    common::DateTimer m_timer;
    bool m_isTerminated = false;
};

} // namespace modules::events_core
