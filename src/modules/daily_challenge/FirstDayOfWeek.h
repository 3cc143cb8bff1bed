#pragma once

#include <string>

namespace modules::daily_challenge
{

/// As calendars of a country begin, 0 for Sunday; also Sunday where nobody knows the country.
int FirstDayOfWeek(const std::string& country);

} // namespace modules::daily_challenge
