#pragma once

#include "Package.h"

namespace packages
{

/// The stamps of each postcard fill a square, and at its end there is a medal. Draws the boards of the
/// levels.
void CheckPostcards(Package& package);

} // namespace packages
