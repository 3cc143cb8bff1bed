#pragma once

#include "platform/JavaBridge.h"

namespace platform
{

/// For a handler that Java calls on any thread: it runs on the main thread, first of all in the next frame,
/// one call after another in their order. What it throws ends that call alone.
JavaProxy::Handler BetweenFrames(JavaProxy::Handler handler);

} // namespace platform
