#pragma once

#include "engine/draw/packed/PixelBlock.h"

namespace engine
{

// Blocks of the formats that desktop devices read. BC1 and BC4 take 8 bytes, the others 16.

PixelBlock UnpackBc1(const std::uint8_t* bytes);
PixelBlock UnpackBc3(const std::uint8_t* bytes);
/// Only red.
PixelBlock UnpackBc4(const std::uint8_t* bytes);
/// Only red and green.
PixelBlock UnpackBc5(const std::uint8_t* bytes);
PixelBlock UnpackBc7(const std::uint8_t* bytes);

} // namespace engine
