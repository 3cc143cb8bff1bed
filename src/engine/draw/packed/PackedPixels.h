#pragma once

#include "engine/draw/TextureFormat.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine
{

/// The bytes that so many pixels take in a packed format.
std::uint64_t PackedSize(TextureFormat format, std::uint64_t width, std::uint64_t height);

/// For devices that can't read the format. Four bytes a pixel come out, alpha not multiplied in. Throws when
/// the data doesn't have its size.
std::vector<std::uint8_t> UnpackPixels(
    TextureFormat format, int width, int height, std::span<const std::uint8_t> data);

} // namespace engine
