#pragma once

namespace native_bridge
{

enum class StatusBarStyle
{
    Default = 0,
    Light = 1,
    Dark = 2,
};

} // namespace native_bridge
