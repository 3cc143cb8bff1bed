/*
 * Looks a key up in the current theme and puts the colour or sprite on a graphic.
 */
#include "themes/components/ThemeValues.h"

#include "themes/ThemeManager.h"

namespace themes
{

bool ApplyColor(engine::ITinted& graphic, std::string_view key, bool useAlpha)
{
    const auto colour = ThemeManager::GetColorStatic(key);
    if (!colour) return false;

    // Without useAlpha only the tint changes: a graphic at alpha 0.5 stays at 0.5.
    graphic.SetColour(useAlpha ? *colour : colour->WithAlpha(graphic.GetColour().A));
    return true;
}

bool ApplySprite(engine::Image& image, std::string_view key, bool usePpu)
{
    const auto sprite = ThemeManager::GetSpriteStatic(key);
    if (sprite) ApplySprite(image, *sprite, usePpu);
    return sprite.has_value();
}

void ApplySprite(engine::Image& image, const ThemeSprite& sprite, bool usePpu)
{
    image.SetSprite(sprite.Value);
    // The scale is the inverse: a multiplier of 2 gives 0.5.
    if (usePpu) image.SetBorderScale(sprite.PPUMultiplier == 0 ? 1 : 1 / sprite.PPUMultiplier);
}

} // namespace themes
