#pragma once

#include <cstdint>
#include <optional>
#include <span>

namespace engine
{

/// What a picture's file says of it before its pixels.
struct PictureHeader
{
    /// As the decoding library calls it.
    const char* Type;
    int Width;
    int Height;

    /// When it is unpacked.
    std::uint64_t ByteCount() const { return std::uint64_t(Width) * std::uint64_t(Height) * 4; }

    /// None unless the file is a PNG, JPEG or WebP: the formats that games are sent. The decoding library
    /// knows others, which nobody has hardened.
    static std::optional<PictureHeader> Read(std::span<const std::uint8_t> file);
    /// Throws when there is none, or when the picture is larger than any screen: it may come from outside.
    static PictureHeader Check(std::span<const std::uint8_t> file);
};

} // namespace engine
