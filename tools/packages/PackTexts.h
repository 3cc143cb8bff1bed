#pragma once

#include "Package.h"

namespace packages
{

/// The game reads texts of modules as a list.
void PackTexts(Package& package);

} // namespace packages
