#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstring>

namespace engine
{

/// Red, green, blue, and alpha that isn't multiplied in.
using PackedColour = std::array<std::uint8_t, 4>;

/// Four by four pixels, in rows from the top.
using PixelBlock = std::array<PackedColour, 16>;

inline std::uint8_t ToByte(int value)
{
    return std::uint8_t(std::clamp(value, 0, 255));
}

/// A whole number stored from its lowest byte on.
template <class T>
T ReadLittleEndian(const std::uint8_t* bytes)
{
    T value = 0;
    for (std::size_t i = 0; i < sizeof(T); ++i)
        value |= T(bytes[i]) << (8 * i);
    return value;
}

/// A channel of fewer bits, spread over eight so that the largest value becomes 255.
inline int WidenTo8(std::uint32_t value, int bits)
{
    const std::uint32_t top = value << (8 - bits);
    return int(top | top >> bits);
}

} // namespace engine
