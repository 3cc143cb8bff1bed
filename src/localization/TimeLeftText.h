#pragma once

#include <string>
#include <string_view>

namespace localization
{

/// The time left in its two largest units: 2d 05h, 1h 00m, 0m 59s. Empty when it is over. The texts of the
/// keys `KEYS_d`, `KEYS_h`, `KEYS_m` and `KEYS_s` say how the language writes the units; those that were
/// registered under `provider` go first.
std::string TimeLeftText(double seconds, std::string_view keys, std::string_view provider = {});
/// For so many more seconds it reads the same.
double SecondsToNextTimeLeftText(double seconds);

} // namespace localization
