#pragma once

#include "engine/Host.h"

#include <map>
#include <string>

namespace platform
{

/// What happens around the device without a touch, and a script plays.
struct Surroundings
{
    static Surroundings& Current() { return engine::Host::Current().State<Surroundings>(); }

    /// How far the player has set the clock ahead, in ticks. The world's time doesn't care.
    std::int64_t ClockIsAhead = 0;
    /// What the maker has changed in the remote configuration: JSON, or else a text.
    std::map<std::string, std::string> Config;
    /// By which the player comes. It is given out until the program takes it.
    std::string Link;
    /// A rewarded video can be shown.
    bool HasVideos = true;
    /// The phone shows its keyboard: there are no real keys.
    bool HasKeyboard = true;

    /// What time it really is, in UTC.
    static engine::DateTime WorldTime()
    {
        const engine::DateTime now = engine::Host::Current().WorldClock().UtcNow();
        return engine::DateTime(now.Ticks() - Current().ClockIsAhead, engine::DateTimeKind::Utc);
    }
};

} // namespace platform
