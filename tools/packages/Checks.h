#pragma once

#include "Package.h"

namespace packages
{

/// What the game's modules need of a package beyond its form. Throws with the fault, which breaks the build.
void Check(Package& package);

} // namespace packages
