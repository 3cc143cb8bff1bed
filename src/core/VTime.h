#pragma once

#include "engine/Host.h"

namespace core
{

/// The device's clock, as the live modules ask for it.
class VTime
{
public:
    static engine::DateTime Now() { return engine::Host::Current().WorldClock().Now(); }
    static engine::DateTime UtcNow() { return engine::Host::Current().WorldClock().UtcNow(); }
};

} // namespace core
