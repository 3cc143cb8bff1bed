#include "engine/draw/MaskTable.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace engine
{

void MaskTable::Clear()
{
    m_masks.resize(1);
    m_sets.resize(1);
}

MaskId MaskTable::Add(const Mask& mask, MaskId outer)
{
    if (m_masks.size() > std::numeric_limits<MaskId>::max()) throw std::length_error("Too many masks");

    // Its own lengths are the world's, so that round corners stay round when it is stretched.
    const Vector2 scale = mask.ToWorld.Stretch();
    const Vector2 centre = mask.Box.Centre() * scale;
    PlacedMask placed;
    placed.FromWorld = Matrix{scale.X, 0, 0, scale.Y, -centre.X, -centre.Y} * mask.ToWorld.Inverse();
    placed.HalfSize = mask.Box.Size() * scale / 2;
    placed.Radius =
        std::min({mask.Radius * std::sqrt(scale.X * scale.Y), placed.HalfSize.X, placed.HalfSize.Y});
    placed.Outer = outer;
    m_masks.push_back(placed);
    return MaskId(m_masks.size() - 1);
}

std::optional<std::uint16_t> MaskTable::SetFor(std::span<const Vertex> surface, MaskId innermost)
{
    Set cutting{};
    std::size_t count = 0;
    for (MaskId id = innermost; id != 0; id = m_masks[id].Outer)
    {
        const PlacedMask& mask = m_masks[id];
        const auto isInside = [&](const Vertex& corner) { return mask.Outside(corner.Position) < 0.01f; };
        if (std::ranges::all_of(surface, isInside)) continue;
        if (!mask.Overlaps(surface)) return std::nullopt;
        if (count < cutting.size()) cutting[count++] = id;
    }
    if (count == 0) return 0;

    if (m_sets.back() != cutting) m_sets.push_back(cutting);
    if (m_sets.size() > std::numeric_limits<std::uint16_t>::max()) throw std::length_error("Too many masks");
    return std::uint16_t(m_sets.size() - 1);
}

std::vector<float> MaskTable::Pixels() const
{
    const std::size_t rows = (m_sets.size() + SetsPerRow - 1) / SetsPerRow;
    std::vector<float> pixels;
    pixels.reserve(rows * PixelsPerRow * 4);
    for (const Set& set : m_sets)
        for (const MaskId id : set)
        {
            const auto& [from, half, radius, outer] = m_masks[id];
            pixels.insert(pixels.end(),
                {from.A, from.B, from.C, from.D, from.X, from.Y, half.X, half.Y, radius, 0, 0, 0});
        }
    pixels.resize(rows * PixelsPerRow * 4);
    return pixels;
}

/// How far the place lies outside of the rounded box; inside it is negative.
float MaskTable::PlacedMask::Outside(Vector2 place) const
{
    const Vector2 inBox = FromWorld * place;
    const float x = std::abs(inBox.X) - HalfSize.X + Radius;
    const float y = std::abs(inBox.Y) - HalfSize.Y + Radius;
    return std::hypot(std::max(x, 0.0f), std::max(y, 0.0f)) + std::min(std::max(x, y), 0.0f) - Radius;
}

bool MaskTable::PlacedMask::Overlaps(std::span<const Vertex> surface) const
{
    bool isLeft = true, isRight = true, isBelow = true, isAbove = true;
    for (const Vertex& corner : surface)
    {
        const Vector2 place = FromWorld * corner.Position;
        isLeft &= place.X <= -HalfSize.X;
        isRight &= place.X >= HalfSize.X;
        isBelow &= place.Y <= -HalfSize.Y;
        isAbove &= place.Y >= HalfSize.Y;
    }
    return !(isLeft || isRight || isBelow || isAbove);
}

} // namespace engine
