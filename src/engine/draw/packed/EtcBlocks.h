#pragma once

#include "engine/draw/packed/PixelBlock.h"

namespace engine
{

// Blocks of the formats that phones read. The last takes 16 bytes, the others 8.

/// ETC1 is a part of it.
PixelBlock UnpackEtc2(const std::uint8_t* bytes);
/// Pixels are there or not.
PixelBlock UnpackEtc2WithHoles(const std::uint8_t* bytes);
PixelBlock UnpackEtc2WithAlpha(const std::uint8_t* bytes);

} // namespace engine
