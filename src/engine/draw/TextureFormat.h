#pragma once

namespace engine
{

/// How a texture's pixels are stored.
enum class TextureFormat
{
    Colours, ///< as in a `Picture`
    Grey,    ///< one byte a pixel

    // Packed ones, as they come in files. Alpha isn't multiplied in.
    PvrtcRgb2,
    PvrtcRgba2,
    PvrtcRgb4,
    PvrtcRgba4,
    Etc1,
    Etc2Rgb,
    Etc2Rgba1,
    Etc2Rgba8,
    Dxt1,
    Dxt5,
    Bc4,
    Bc5,
    Bc7,
    Yuy2,
    Astc4x4,
    Astc5x5,
    Astc6x6,
    Astc8x8,
    Astc10x10,
    Astc12x12,
};

} // namespace engine
