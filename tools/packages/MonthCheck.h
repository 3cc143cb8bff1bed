#pragma once

#include "Package.h"

namespace packages
{

/// The levels of a month: one for each day, in a leap year, too.
void CheckMonth(Package& package);

} // namespace packages
