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

} // namespace engine
