#pragma once

#include "Package.h"

namespace packages
{

/// Gives the texts the form in which the game reads those of modules, and lists their languages under this
/// name. Each has the same texts.
void PackTexts(Package& package, const std::string& languages);

} // namespace packages
