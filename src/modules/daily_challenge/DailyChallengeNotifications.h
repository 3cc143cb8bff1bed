#pragma once

#include "engine/DateTime.h"

#include <string>
#include <vector>

namespace modules::daily_challenge
{

/// Tells a player who is away of the day's level.
struct DailyReminder
{
    std::uint32_t Id = 0;
    std::string Title;
    std::string Body;
    /// On the device's own clock.
    engine::DateTime TimeToShow;
};

/// For the seven days from tomorrow on, in the game's language.
std::vector<DailyReminder> GetNotifications();

} // namespace modules::daily_challenge
