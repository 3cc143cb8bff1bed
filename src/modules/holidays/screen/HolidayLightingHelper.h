#pragma once

#include "engine/Tween.h"
#include "engine/draw/Material.h"
#include "modules/holidays/FieldSettings.h"

namespace modules::holidays
{

/// Colours that everything below a mood is multiplied or overlaid with.
struct HolidayLightingHelper
{
    static std::shared_ptr<engine::Material> MakeMaterial();
    static void ShowLighting(engine::Material& material, const HolidayLightingSettings& mood);
    /// Without a mood the light goes.
    static engine::Tween GetLightingTween(
        std::shared_ptr<engine::Material> material, const HolidayLightingSettings* mood, double seconds);
};

} // namespace modules::holidays
