#pragma once

#include "Package.h"

namespace packages
{

/// A tournament's screens and texts are there.
void CheckTournament(Package& package);

} // namespace packages
