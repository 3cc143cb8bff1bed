#include "themes/components/ThemedGraphics.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "themes/components/ThemeValues.h"

namespace themes
{

void ThemedColorCommon::OnApply()
{
    if (!Graphic) Graphic = Owner().FindBelow<engine::Graphic>();
    if (!Graphic) return engine::LogError("[ThemeManager] ThemedColor. Try Apply without graphic object");

    ApplyColor(*Graphic, Key, UseAlpha);
}

void ThemedSpriteCommon::OnApply()
{
    if (!Image) Image = Owner().FindBelow<engine::Image>();
    if (!Image) return engine::LogError("[ThemeManager] ThemedSprite. Try Apply without image");

    ApplySprite(*Image, Key, UsePPU);
}

} // namespace themes

template struct engine::Registered<themes::ThemedColorCommon>;
template struct engine::Registered<themes::ThemedSpriteCommon>;
