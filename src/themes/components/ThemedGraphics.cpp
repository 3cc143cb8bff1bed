/*
 * Gives the target found by FindTarget the theme's colour or sprite for Key.
 */
#include "themes/components/ThemedGraphics.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "themes/components/ThemeValues.h"

namespace themes
{

void ThemedColorCommon::OnApply()
{
    engine::Graphic* graphic = FindTarget();
    // ThemedComponent::Apply records the theme after this return too, so the error isn't repeated
    // until another theme is applied.
    if (!graphic) return engine::LogError("[ThemeManager] ThemedColor. Try Apply without graphic object");

    ApplyColor(*graphic, Key, UseAlpha);
}

void ThemedSpriteCommon::OnApply()
{
    engine::Image* image = FindTarget();
    if (!image) return engine::LogError("[ThemeManager] ThemedSprite. Try Apply without image");

    ApplySprite(*image, Key, UsePPU);
}

} // namespace themes

template struct engine::Registered<themes::ThemedColorCommon>;
template struct engine::Registered<themes::ThemedSpriteCommon>;
