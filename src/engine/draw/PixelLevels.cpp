#include "engine/draw/PixelLevels.h"

#include <algorithm>
#include <cstring>

namespace engine
{

namespace
{

/// The mean of four pixels, two channels at a time.
std::uint32_t MeanColour(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d)
{
    constexpr std::uint32_t Odd = 0x00FF00FF;
    constexpr std::uint32_t Halves = 0x00020002;
    const std::uint32_t odd = ((a & Odd) + (b & Odd) + (c & Odd) + (d & Odd) + Halves) >> 2 & Odd;
    const std::uint32_t even =
        ((a >> 8 & Odd) + (b >> 8 & Odd) + (c >> 8 & Odd) + (d >> 8 & Odd) + Halves) >> 2;
    return odd | (even & Odd) << 8;
}

std::uint32_t ReadColour(const std::uint8_t* pixel)
{
    std::uint32_t colour;
    std::memcpy(&colour, pixel, 4);
    return colour;
}

} // namespace

PixelRect PixelRect::Including(const PixelRect& other) const
{
    if (IsEmpty()) return other;
    if (other.IsEmpty()) return *this;

    const int x = std::min(X, other.X), y = std::min(Y, other.Y);
    const int right = std::max(X + Width, other.X + other.Width);
    const int bottom = std::max(Y + Height, other.Y + other.Height);
    return {x, y, right - x, bottom - y};
}

PixelRect PixelRect::Within(const PixelRect& other) const
{
    const int x = std::max(X, other.X), y = std::max(Y, other.Y);
    const int right = std::min(X + Width, other.X + other.Width);
    const int bottom = std::min(Y + Height, other.Y + other.Height);
    return {x, y, right - x, bottom - y};
}

std::vector<PixelRect> PixelRect::Without(const PixelRect& hole) const
{
    const PixelRect inner = Within(hole);
    if (inner.IsEmpty()) return {*this};

    const int right = inner.X + inner.Width, bottom = inner.Y + inner.Height;
    std::vector<PixelRect> parts{{X, Y, Width, inner.Y - Y}, {X, bottom, Width, Y + Height - bottom},
        {X, inner.Y, inner.X - X, inner.Height}, {right, inner.Y, X + Width - right, inner.Height}};
    std::erase_if(parts, [](const PixelRect& part) { return part.IsEmpty(); });
    return parts;
}

PixelLevels::PixelLevels(int width, int height, int bytesPerPixel, std::vector<std::uint8_t> pixels)
    : m_width(width), m_height(height), m_bytesPerPixel(bytesPerPixel), m_pixels(std::move(pixels))
{
    std::size_t size = 0;
    while (m_count < MostLevels && (m_count == 0 || std::min(width, height) >> m_count > 0))
    {
        size += std::size_t(width >> m_count) * (height >> m_count) * bytesPerPixel;
        ++m_count;
    }
    const bool isFilled = !m_pixels.empty();
    m_pixels.resize(size);
    if (isFilled) Shrink({0, 0, width, height});
}

PixelLevels::Level PixelLevels::At(int level)
{
    std::size_t offset = 0;
    for (int i = 0; i < level; ++i)
        offset += std::size_t(m_width >> i) * (m_height >> i) * m_bytesPerPixel;
    return {m_width >> level, m_height >> level, m_pixels.data() + offset};
}

PixelRect PixelLevels::OnLevel(const PixelRect& part, int level) const
{
    const int right = std::min(((part.X + part.Width - 1) >> level) + 1, m_width >> level);
    const int bottom = std::min(((part.Y + part.Height - 1) >> level) + 1, m_height >> level);
    return {part.X >> level, part.Y >> level, right - (part.X >> level), bottom - (part.Y >> level)};
}

void PixelLevels::FindOpaquePart(const PixelRect& part)
{
    constexpr int Block = 16, LeastSide = 100;
    if (part.Width < LeastSide || part.Height < LeastSide) return;

    const Level full = At(0);
    const auto isOpaque = [&](int column, int row)
    {
        const std::size_t corner =
            std::size_t(part.Y + row * Block) * m_width + std::size_t(part.X + column * Block);
        std::uint8_t least = 255;
        for (int y = 0; y < Block; ++y)
            for (int x = 0; x < Block; ++x)
                least &= full.Pixels[(corner + std::size_t(y) * m_width + std::size_t(x)) * 4 + 3];
        return least == 255;
    };
    // The largest rectangle of opaque blocks that ends with each row: as high as its lowest column.
    PixelRect largest;
    std::vector<int> heights(std::size_t(part.Width / Block));
    for (int row = 0; row < part.Height / Block; ++row)
        for (int right = 0; right < int(heights.size()); ++right)
        {
            int& height = heights[std::size_t(right)];
            height = isOpaque(right, row) ? height + 1 : 0;
            for (int left = right, lowest = height; left >= 0 && lowest > 0;)
            {
                const int width = right - left + 1;
                if (width * lowest > largest.Width * largest.Height)
                    largest = {left, row - lowest + 1, width, lowest};
                if (--left >= 0) lowest = std::min(lowest, heights[std::size_t(left)]);
            }
        }
    // The smaller copies mix neighbours.
    constexpr int Edge = 1 << MostLevels;
    const PixelRect opaque{part.X + largest.X * Block + Edge, part.Y + largest.Y * Block + Edge,
        largest.Width * Block - 2 * Edge, largest.Height * Block - 2 * Edge};
    if (!opaque.IsEmpty()) m_opaqueParts.push_back(opaque);
}

void PixelLevels::Shrink(const PixelRect& part)
{
    for (int i = 1; i < m_count; ++i)
    {
        const Level from = At(i - 1), to = At(i);
        const PixelRect changed = OnLevel(part, i);
        for (int y = changed.Y; y < changed.Y + changed.Height; ++y)
        {
            const std::uint8_t* upper =
                from.Pixels + (std::size_t(2 * y) * from.Width + 2 * changed.X) * m_bytesPerPixel;
            const std::uint8_t* lower = upper + std::size_t(from.Width) * m_bytesPerPixel;
            std::uint8_t* out = to.Pixels + (std::size_t(y) * to.Width + changed.X) * m_bytesPerPixel;
            if (m_bytesPerPixel == 1)
            {
                for (int x = 0; x < changed.Width; ++x, upper += 2, lower += 2)
                    *out++ = std::uint8_t((upper[0] + upper[1] + lower[0] + lower[1] + 2) / 4);
                continue;
            }
            for (int x = 0; x < changed.Width; ++x, upper += 8, lower += 8, out += 4)
            {
                const std::uint32_t mean = MeanColour(
                    ReadColour(upper), ReadColour(upper + 4), ReadColour(lower), ReadColour(lower + 4));
                std::memcpy(out, &mean, 4);
            }
        }
    }
}

} // namespace engine
