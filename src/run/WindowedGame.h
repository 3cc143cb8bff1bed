#pragma once

#include "shell/Options.h"

namespace run
{

/// Plays in a window until it is closed.
void PlayInWindow(const shell::Options& options);

} // namespace run
