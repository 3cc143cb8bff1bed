#pragma once

#include "engine/draw/packed/PixelBlock.h"

#include <span>
#include <vector>

namespace engine
{

/// Unpacks a format whose blocks flow into each other: two small pictures are enlarged, and each pixel says
/// how it mixes them. Sides are powers of two. Four bytes a pixel come out, alpha not multiplied in.
std::vector<std::uint8_t> UnpackPvrtc(
    int width, int height, int bitsPerPixel, std::span<const std::uint8_t> data);

} // namespace engine
