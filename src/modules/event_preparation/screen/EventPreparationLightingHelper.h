#pragma once

#include "engine/Tween.h"
#include "engine/draw/Material.h"
#include "modules/event_preparation/FieldSettings.h"

namespace modules::event_preparation
{

/// Colours that everything below a mood is multiplied or overlaid with.
struct EventPreparationLightingHelper
{
    static std::shared_ptr<engine::Material> MakeMaterial();
    static void ShowLighting(engine::Material& material, const EventPreparationLightingSettings& mood);
    /// Without a mood the light goes.
    static engine::Tween GetLightingTween(std::shared_ptr<engine::Material> material,
        const EventPreparationLightingSettings* mood, double seconds);
};

} // namespace modules::event_preparation
