#pragma once

#include "engine/Colour32.h"
#include "engine/Math.h"

#include <array>
#include <cstdint>

namespace engine
{

/// One draw call can hold all kinds.
enum class Surface : std::uint8_t
{
    Plain,   ///< only the tint
    Picture, ///< `Uv` is a place on the picture page
    Letter,  ///< `Uv` is a place on the page of letters' distance fields
};

/// All lengths are world units.
struct Vertex
{
    Vector2 Position;
    /// From 0 to 1, downwards.
    Vector2 Uv;
    Colour32 Tint;
    /// Where in its own rounded box the vertex is, seen from the middle.
    Vector2 InBox;
    /// Half the box's size; none means no box. Letters: X is what the values of the distance field span.
    Vector2 HalfBox;
    /// Of the box's corners. Letters: how far they reach beyond their edge.
    float Radius = 0;
    /// The width of a shadow's edge to both sides. Letters: of their whole edge.
    float Softness = 0;
    /// Written by the draw list.
    std::uint16_t Mask = 0;
    Surface Kind = Surface::Plain;
    /// Adds its light to what lies below.
    bool IsAdditive = false;
};

/// What a vertex may bring for a shader of one's own, which sees them as `coordinates[0]` to
/// `coordinates[2]`.
using MoreCoordinates = std::array<std::array<float, 4>, 3>;

} // namespace engine
