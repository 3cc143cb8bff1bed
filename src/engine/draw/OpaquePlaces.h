#pragma once

#include "engine/Math.h"
#include "engine/draw/PixelLevels.h"

namespace engine
{

/// Some hundred places spread over what isn't transparent, as shares of the size of this part from its lower
/// left corner.
std::vector<Vector2> FindOpaquePlaces(const PixelLevels::Level& pixels, const PixelRect& part);

} // namespace engine
