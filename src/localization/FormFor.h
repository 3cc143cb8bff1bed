#pragma once

#include <cstdint>
#include <string_view>

namespace localization
{

/// Of a text with several forms, as "pip|pips", the one that stands with this number. Two forms are for 1 and
/// for all others; where there are three, the second is for 3 to 10, and for what ends like these from 103
/// on.
std::string_view FormFor(std::int64_t amount, std::string_view text);

} // namespace localization
