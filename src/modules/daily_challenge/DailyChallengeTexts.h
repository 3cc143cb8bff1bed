#pragma once

#include "engine/DateTime.h"

#include <string>

namespace modules::daily_challenge
{

/// "March 20", in the game's language.
std::string DayText(engine::DateTime day);
/// "March 2026".
std::string MonthText(engine::DateTime month);

} // namespace modules::daily_challenge
