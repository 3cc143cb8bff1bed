#pragma once

#include "core/di/ContextBase.h"
#include "modules/rateus/RateUsController.h"

namespace bindings
{

/// The game finds `modules::rateus::RateUsController` in the project container.
void BindRateUs(core::ContextBase& project);

} // namespace bindings
