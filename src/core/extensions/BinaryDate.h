#pragma once

#include "engine/DateTime.h"

#include <cstdint>
#include <optional>

namespace core
{

// A date with its kind in one number, as it is stored. Local time is stored as the moment that it is.

std::int64_t ToBinaryDate(engine::DateTime date);
/// None when the number stands for no date.
std::optional<engine::DateTime> FromBinaryDate(std::int64_t number);

} // namespace core
