#pragma once

#include <cstdint>
#include <vector>

namespace engine
{

/// A part of a picture in pixels, from its upper left corner.
struct PixelRect
{
    int X = 0;
    int Y = 0;
    int Width = 0;
    int Height = 0;

    bool operator==(const PixelRect&) const = default;
    bool IsEmpty() const { return Width <= 0 || Height <= 0; }
    /// The smallest one that holds both.
    PixelRect Including(const PixelRect& other) const;
    /// What lies in both; empty when they are apart.
    PixelRect Within(const PixelRect& other) const;
    /// What lies outside of a hole: up to four parts.
    std::vector<PixelRect> Without(const PixelRect& hole) const;
};

/// Pixels, then copies of half the size each: what a device needs to draw them smaller.
class PixelLevels
{
public:
    struct Level
    {
        int Width;
        int Height;
        std::uint8_t* Pixels;
    };

    /// Neighbours on a page that are 4 pixels apart, on multiples of 4, don't run into each other.
    static constexpr int MostLevels = 3;

    PixelLevels() = default;
    /// `pixels` of the full size, or none for all zero.
    PixelLevels(int width, int height, int bytesPerPixel, std::vector<std::uint8_t> pixels = {});

    int Count() const { return m_count; }
    Level At(int level);
    int BytesPerPixel() const { return m_bytesPerPixel; }
    /// The same part, seen on a smaller level.
    PixelRect OnLevel(const PixelRect& part, int level) const;

    /// Brings the smaller copies up to date with a changed part.
    void Shrink(const PixelRect& part);

    /// The largest parts through which nothing is seen, at any size. Only large pictures have some.
    const std::vector<PixelRect>& OpaqueParts() const { return m_opaqueParts; }
    /// Looks for one within this part, whose pixels stay from now on.
    void FindOpaquePart(const PixelRect& part);

private:
    int m_width = 0;
    int m_height = 0;
    int m_bytesPerPixel = 0;
    int m_count = 0;
    std::vector<std::uint8_t> m_pixels;
    std::vector<PixelRect> m_opaqueParts;
};

} // namespace engine
