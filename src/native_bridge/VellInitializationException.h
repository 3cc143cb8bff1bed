#pragma once

#include <stdexcept>

namespace native_bridge
{

/// The remote configuration, or the groups of the A/B tests, were read before they were there.
struct VellInitializationException : std::logic_error
{
    using logic_error::logic_error;
};

} // namespace native_bridge
