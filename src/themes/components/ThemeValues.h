#pragma once

#include "engine/canvas/Image.h"
#include "themes/ThemeSettings.h"

#include <string_view>

namespace themes
{

// What no theme has leaves everything as it is; then they answer false.
bool ApplyColor(engine::ITinted& graphic, std::string_view key, bool useAlpha);
bool ApplySprite(engine::Image& image, std::string_view key, bool usePpu);

void ApplySprite(engine::Image& image, const ThemeSprite& sprite, bool usePpu);

} // namespace themes
