#pragma once

#include "shell/Options.h"

#include <string_view>

namespace run
{

/// Plays a script without a display, a step a line; '#' begins a remark. False when a step failed: one line
/// on the standard error then names it.
///
/// `wait SECONDS`, `tap NAME`, `tap X Y`, `drag X Y X Y`, `press back`, `rotate`, `leave SECONDS`,
/// `native MESSAGE JSON`, `network on|off`, `service PATH FAULT AMOUNT` (the faults are at
/// `services::Fault`), `begin SCENE` (with the program), `scene NAME`, `play until NAME` (a window, or what
/// can be seen or tapped then), `shot FILE.png`, `show log`, `expect log "..."`, `expect window ID`,
/// `expect text NAME "..."`, `expect picture FILE.png` (which may be smaller than the screen)
bool PlayScript(std::string_view name, std::string_view script, const shell::Options& options);

} // namespace run
