#pragma once

#include "engine/Object.h"

namespace modules::common
{

/// The sample of a template that a package names; null when the program has none. A package can't lead to any
/// other file. It is read here, so that the frame that needs it doesn't wait for it.
const engine::Object* FindTemplate(const std::string& name);

} // namespace modules::common
