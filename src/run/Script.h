#pragma once

#include "shell/Options.h"

#include <string_view>

namespace run
{

/// Plays a script without a display, a step a line; '#' begins a remark, and what stands between `repeat 7`
/// and `end` is done so many times. False when a step failed: one line on the standard error then names it.
///
/// The player:
/// - `wait SECONDS`, `leave SECONDS` (for another program), `rotate` (the device)
/// - `window WIDTH HEIGHT`: gives it this size, in pixels
/// - `tap NAME`, `tap X Y`, `drag X Y X Y`, `press back` (or `left`, `enter`, `selectAll` and so on)
/// - `type "TEXT"`
/// - `play until NAME`: of a window, or of what can be seen or tapped then
/// - `link URL`: comes by it, or back
/// - `skip lessons`: before the first `wait`; they know the game
///
/// All around:
/// - `clock 2026-03-08 09:00`: the device's; before the first `wait` it is when the run begins, for the
///   services, too
/// - `native MESSAGE JSON`, `config KEY VALUE` (of the remote configuration)
/// - `network on|off`, `videos on|off` (whether a rewarded one is there), `keyboard on|off` (the phone's own,
///   which comes when something is typed into)
/// - `tell SERVICE WORD ...`: what it plays; each service says what it understands
/// - `service PATH FAULT AMOUNT`: the faults are at `services::Fault`
///
/// Where it goes on:
/// - `begin SCENE` (the whole program anew), `scene NAME`
/// - `game WHITE BLACK SIDE DIE DIE ANSWER GAMES`: with a stored one, at once if another is being
///   played, else from the menu. Both sides' checkers as "23:2 12:5", whose throw it is, what the player has
///   said in the welcome, and how many games they have begun
/// - `win 2026-02-01 27`: so many days of the daily challenge, from a date on
///
/// Looking:
/// - `shot FILE.png`, `show log`
/// - `expect log "..."`, `expect window ID`, `expect text NAME "..."`
/// - `expect picture FILE.png`: which may be smaller than the screen, and transparent where anything may be
///   seen. Where the screen has changed, the step fails and says how to take the new picture
bool PlayScript(std::string_view name, std::string_view script, const shell::Options& options);

} // namespace run
