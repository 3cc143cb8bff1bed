#pragma once

#include "engine/Host.h"
#include "shell/Options.h"

namespace shell
{

/// Tells a fresh host what device it is and which scenes there are, and asks for the first one: the same for
/// a window and without a display.
void StartGame(engine::Host& host, const Options& options);

} // namespace shell
