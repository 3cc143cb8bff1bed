#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace localization
{

/// An amount in few letters: 999, 1.5K, 2M. Its decimals are cut, never rounded. The texts of the keys
/// `KEYS_mask`, `KEYS_k` and `KEYS_m` say how the language writes it.
std::string CounterText(std::int64_t amount, std::string_view keys, int decimals, bool withPlus = false);

} // namespace localization
