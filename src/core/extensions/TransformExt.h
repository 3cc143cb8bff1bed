/*
 * Changes a single axis of a Placement's position or scale. Two helpers read the whole vector,
 * replace one part and set it back, and the setters tell them which part by a pointer to a Vector3
 * member. Adding and flipping compute a new value from the current one and go through the same
 * setters.
 */
#pragma once

#include "engine/Placement.h"

namespace core
{

namespace detail
{

inline void ChangePosition(engine::Placement& place, float engine::Vector3::*part, float value)
{
    engine::Vector3 position = place.Position();
    position.*part = value;
    // The vector above is a local copy, so the placement changes with this call and not before.
    place.SetPosition(position);
}

inline void ChangeScale(engine::Placement& place, float engine::Vector3::*part, float value)
{
    engine::Vector3 scale = place.Scale();
    scale.*part = value;
    place.SetScale(scale);
}

} // namespace detail

// One part of the position in the world, the others staying as they are.

inline void SetPositionX(engine::Placement& place, float x)
{
    detail::ChangePosition(place, &engine::Vector3::X, x);
}
inline void SetPositionY(engine::Placement& place, float y)
{
    detail::ChangePosition(place, &engine::Vector3::Y, y);
}
inline void SetPositionZ(engine::Placement& place, float z)
{
    detail::ChangePosition(place, &engine::Vector3::Z, z);
}

inline void AddPositionX(engine::Placement& place, float x)
{
    SetPositionX(place, place.Position().X + x);
}
inline void AddPositionY(engine::Placement& place, float y)
{
    SetPositionY(place, place.Position().Y + y);
}
inline void AddPositionZ(engine::Placement& place, float z)
{
    SetPositionZ(place, place.Position().Z + z);
}

// One part of the own scale.

inline void SetScaleX(engine::Placement& place, float x)
{
    detail::ChangeScale(place, &engine::Vector3::X, x);
}
inline void SetScaleY(engine::Placement& place, float y)
{
    detail::ChangeScale(place, &engine::Vector3::Y, y);
}
inline void FlipX(engine::Placement& place)
{
    // A scale of 2 becomes -2, and a second flip restores it; the magnitude stays.
    SetScaleX(place, -place.Scale().X);
}
inline void FlipY(engine::Placement& place)
{
    SetScaleY(place, -place.Scale().Y);
}

} // namespace core
