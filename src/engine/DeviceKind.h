#pragma once

#include "engine/Screen.h"

namespace engine
{

/// By its shape and its size in inches. All that differs between phones and tablets asks here.
bool IsTablet(const Device& device);

/// What the layouts, templates and pictures for such a device are called.
std::string_view KindOf(const Device& device);
/// Of the one that is played on.
std::string_view KindOfDevice();

} // namespace engine
