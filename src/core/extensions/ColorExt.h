#pragma once

#include "engine/Math.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>

namespace core
{

/// Lighter or darker; nothing is clamped.
inline engine::Colour MultiplayRGB(engine::Colour color, float coef)
{
    return {color.R * coef, color.G * coef, color.B * coef, color.A};
}

namespace detail
{

/// Two digits for 0 to 1; more for what lies outside.
inline std::string ChannelToHex(float channel)
{
    return fmt::format("{:02X}", std::uint32_t(std::int32_t(std::nearbyint(channel * 255))));
}

} // namespace detail

inline std::string ToStringHexRGB(engine::Colour color)
{
    return '#' + detail::ChannelToHex(color.R) + detail::ChannelToHex(color.G) +
           detail::ChannelToHex(color.B);
}

inline std::string ToStringHexRGBA(engine::Colour color)
{
    return ToStringHexRGB(color) + detail::ChannelToHex(color.A);
}

// Tags that the text components understand.

template <class T>
std::string ToStringColorize(const T& value, engine::Colour color)
{
    for (float* channel : {&color.R, &color.G, &color.B, &color.A})
        *channel = std::clamp(*channel, 0.f, 1.f);
    return fmt::format("<color={}>{}</color>", ToStringHexRGBA(color), value);
}

template <class T>
std::string ToStringSized(const T& value, float size)
{
    return fmt::format("<size={}>{}</size>", size, value);
}

} // namespace core
