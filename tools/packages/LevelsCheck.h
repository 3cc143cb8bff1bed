#pragma once

#include "modules/liveops/event/LiveOpsLevels.h"

namespace packages
{

/// The levels of an event on a map or of postcards, out of their file: each board comes once, and each stage
/// ends with a medal. They hang nowhere else.
modules::liveops::LiveOpsSequence CheckLevels(const std::string& file);

} // namespace packages
