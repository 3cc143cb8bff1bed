#pragma once

#include "shell/Options.h"

namespace shell
{

/// Plays in a window until it is closed.
void PlayInWindow(const Options& options);

} // namespace shell
