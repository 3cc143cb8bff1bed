#include "engine/draw/OpaquePlaces.h"

namespace engine
{

std::vector<Vector2> FindOpaquePlaces(const PixelLevels::Level& pixels, const PixelRect& part)
{
    constexpr int Steps = 32;

    std::vector<Vector2> places;
    for (int i = 0; i < Steps * Steps; ++i)
    {
        const Vector2 share{(float(i % Steps) + 0.5f) / Steps, (float(i / Steps) + 0.5f) / Steps};
        const int x = part.X + int(share.X * float(part.Width));
        const int y = part.Y + int((1 - share.Y) * float(part.Height));
        if (pixels.Pixels[(std::size_t(y) * std::size_t(pixels.Width) + std::size_t(x)) * 4 + 3] > 127)
            places.push_back(share);
    }
    return places;
}

PixelRect FindOpaquePart(const PixelLevels::Level& pixels)
{
    constexpr int Block = 16, LeastSide = 100;
    if (pixels.Width < LeastSide || pixels.Height < LeastSide) return {};

    const auto isOpaque = [&](int column, int row)
    {
        for (int y = row * Block; y < (row + 1) * Block; ++y)
        {
            const std::uint8_t* pixel =
                pixels.Pixels +
                (std::size_t(y) * std::size_t(pixels.Width) + std::size_t(column * Block)) * 4;
            for (int x = 0; x < Block; ++x)
                if (pixel[4 * x + 3] != 255) return false;
        }
        return true;
    };
    // The largest rectangle of opaque blocks that ends with each row: as high as its lowest column.
    PixelRect largest;
    std::vector<int> heights(std::size_t(pixels.Width / Block));
    for (int row = 0; row < pixels.Height / Block; ++row)
        for (int right = 0; right < int(heights.size()); ++right)
        {
            int& height = heights[std::size_t(right)];
            height = isOpaque(right, row) ? height + 1 : 0;
            int lowest = height;
            for (int left = right; left >= 0; --left)
            {
                lowest = std::min(lowest, heights[std::size_t(left)]);
                if (lowest == 0) break;
                if ((right - left + 1) * lowest > largest.Width * largest.Height)
                    largest = {left, row - lowest + 1, right - left + 1, lowest};
            }
        }
    constexpr int Edge = 1 << PixelLevels::MostLevels;
    return {largest.X * Block + Edge, largest.Y * Block + Edge, largest.Width * Block - 2 * Edge,
        largest.Height * Block - 2 * Edge};
}

} // namespace engine
