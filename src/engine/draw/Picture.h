#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

namespace engine
{

/// Pixels in rows from the top, each red, green, blue and alpha, the colours already multiplied by alpha.
struct Picture
{
    int Width = 0;
    int Height = 0;
    std::vector<std::uint8_t> Pixels;

    Picture() = default;
    Picture(int width, int height) : Width(width), Height(height), Pixels(std::size_t(width) * height * 4) {}

    std::uint8_t* At(int x, int y) { return &Pixels[(std::size_t(y) * Width + x) * 4]; }
    const std::uint8_t* At(int x, int y) const { return &Pixels[(std::size_t(y) * Width + x) * 4]; }
};

/// Four bytes a pixel, alpha last.
void MultiplyByAlpha(std::span<std::uint8_t> pixels);

/// Reads PNG, JPEG and WebP, on any thread. Throws when the bytes are none of them, damaged, or larger than
/// any screen: they may come from outside.
Picture LoadPicture(std::span<const std::uint8_t> bytes);
Picture LoadPicture(const std::filesystem::path& file);

void SavePng(const Picture& picture, const std::filesystem::path& file);

} // namespace engine
