#pragma once

#include "core/di/ContextBase.h"

namespace bindings
{

/// Others find `modules::awards::AwardsManager` in the project container.
void BindAwards(core::ContextBase& project);

} // namespace bindings
