#pragma once

#include "engine/Math.h"

#include <cmath>

namespace core
{

// Whether places are nearly the same: each part by less than `epsilon`.

inline constexpr float PlaceEpsilon = 0.00001f;

inline bool EqualsXY(engine::Vector2 a, engine::Vector2 b, float epsilon = PlaceEpsilon)
{
    return std::abs(a.X - b.X) < epsilon && std::abs(a.Y - b.Y) < epsilon;
}

inline bool EqualsXY(engine::Vector3 a, engine::Vector3 b, float epsilon = PlaceEpsilon)
{
    return EqualsXY(a.XY(), b.XY(), epsilon);
}

inline bool EqualsXYZ(engine::Vector3 a, engine::Vector3 b, float epsilon = PlaceEpsilon)
{
    return EqualsXY(a, b, epsilon) && std::abs(a.Z - b.Z) < epsilon;
}

} // namespace core
