#pragma once

#include "modules/common/PackageThemes.h"

namespace modules::events_core
{

using EventThemesProvider = common::PackageThemes;

} // namespace modules::events_core
