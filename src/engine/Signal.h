#pragma once

#include "engine/Routine.h"

namespace engine
{

/// Lets a routine wait for a call: hand out `Raiser()`, then `co_await` the signal. The call may also come
/// when the routine has ended.
class Signal
{
public:
    std::function<void()> Raiser() const
    {
        return [isRaised = m_isRaised] { *isRaised = true; };
    }

private:
    friend Wait WaitFor(const Signal& signal)
    {
        return Until([isRaised = signal.m_isRaised] { return *isRaised; });
    }

    std::shared_ptr<bool> m_isRaised = std::make_shared<bool>(false);
};

} // namespace engine
