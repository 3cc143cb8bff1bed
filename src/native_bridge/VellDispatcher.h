#pragma once

#include "engine/Event.h"

#include <functional>
#include <string>

namespace native_bridge
{

/// Hands the messages of the native modules to all who listen, on the main thread and between frames, one
/// after another in the order in which they were sent. An error of a listener ends that message.
class VellDispatcher
{
public:
    using Listener = std::function<void(const std::string& message, const std::string& data)>;

    /// The first one connects to the phone. A listener picks out the messages that it knows.
    static engine::Subscription RegisterListener(Listener listener);
};

} // namespace native_bridge
