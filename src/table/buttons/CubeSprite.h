#pragma once

#include "engine/draw/SpriteLibrary.h"

#include <fmt/format.h>

namespace table
{

/// The face of the doubling cube; that of 2 for a value which it doesn't have.
inline const engine::Sprite& CubeSprite(int multiplier)
{
    for (int face = 2; face <= 64; face *= 2)
        if (face == multiplier) return engine::FindSprite(fmt::format("cube_{}", face));
    return engine::FindSprite("cube_2");
}

} // namespace table
