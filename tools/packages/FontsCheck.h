#pragma once

#include "Package.h"

namespace packages
{

/// Each style that `fonts.json` describes has its font.
void CheckFonts(Package& package);

} // namespace packages
