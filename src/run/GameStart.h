#pragma once

#include "engine/Host.h"
#include "platform/phone/ScriptedPhone.h"
#include "shell/Options.h"

namespace run
{

/// Tells a fresh host what device it is and which scenes there are, and asks for the first one: the same for
/// a window and without a display. The phone's modules are answered for by what is returned; each call of
/// them goes to `note`, too.
platform::ScriptedPhone& StartGame(
    engine::Host& host, const shell::Options& options, platform::CallNote note = {});

} // namespace run
