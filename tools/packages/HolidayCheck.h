#pragma once

#include "Package.h"

namespace packages
{

/// The packages of a holiday: what its banner needs, what its screen shows, and its levels.
void CheckHoliday(Package& package);

} // namespace packages
