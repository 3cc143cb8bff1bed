#pragma once

#include "engine/Math.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine
{

/// Four channels of 0 to 255, alpha not multiplied in.
struct Colour32
{
    std::uint8_t R = 255;
    std::uint8_t G = 255;
    std::uint8_t B = 255;
    std::uint8_t A = 255;

    Colour32() = default;
    Colour32(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255) : R(r), G(g), B(b), A(a) {}
    Colour32(const Colour& colour)
        : R(ToByte(colour.R)), G(ToByte(colour.G)), B(ToByte(colour.B)), A(ToByte(colour.A))
    {
    }
    bool operator==(const Colour32&) const = default;

private:
    static std::uint8_t ToByte(float share)
    {
        return std::uint8_t(std::nearbyint(std::clamp(share, 0.0f, 1.0f) * 255));
    }
};

} // namespace engine
