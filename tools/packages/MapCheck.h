#pragma once

#include "Package.h"

namespace packages
{

/// Each stage ends with a medal: a gate opens when the player has seen one.
void CheckMap(Package& package);

} // namespace packages
