#pragma once

#include "persistence/records/Collections.h"

#include <optional>
#include <string>

namespace net
{

/// An absent value can't be sent; an empty one can.
using RequestHeaders = persistence::Dictionary<std::string, std::optional<std::string>>;

} // namespace net
