/*
 * Lights the picture through two colours of one material, one that multiplies and one that
 * overlays. A mood uses one of them and the other is made fully transparent, so a change between
 * moods of different types fades one colour out while the other fades in.
 */
#include "modules/holidays/screen/HolidayLightingHelper.h"

#include "engine/Host.h"
#include "engine/Sequence.h"

namespace modules::holidays
{

namespace
{

constexpr const char* MultiplyColour = "_Color1";
constexpr const char* OverlayColour = "_Color2";

const char* ColourOf(LightingOverlayType type)
{
    return type == LightingOverlayType::Multiply ? MultiplyColour : OverlayColour;
}

/// A colour that can't be seen has no hue of its own: the light would pass through black.
engine::Tween FadeColour(
    std::shared_ptr<engine::Material> material, const char* name, engine::Colour to, double seconds)
{
    engine::Colour from = material->GetColour(name);
    // Coming from (0, 0, 0, 0) to a tint, the fade starts at the tint's own red, green and blue
    // with alpha 0, so just the alpha moves.
    if (from.A == 0) from = to.WithAlpha(0);
    if (to.A == 0) to = from.WithAlpha(0);
    return engine::Tween::Value(
        from, to, seconds,
        [material = std::move(material), name](engine::Colour colour)
        {
            material->SetColour(name, colour);
            engine::Host::Current().MarkPictureChanged();
        },
        engine::Ease::OutSine);
}

} // namespace

std::shared_ptr<engine::Material> HolidayLightingHelper::MakeMaterial()
{
    return std::make_shared<engine::Material>(engine::Shader::MultiplyThenOverlay);
}

void HolidayLightingHelper::ShowLighting(engine::Material& material, const HolidayLightingSettings& mood)
{
    for (const char* name : {MultiplyColour, OverlayColour})
        material.SetColour(name, engine::Colour(0, 0, 0, 0));
    material.SetColour(ColourOf(mood.Type), mood.Tint());
}

engine::Tween HolidayLightingHelper::GetLightingTween(
    std::shared_ptr<engine::Material> material, const HolidayLightingSettings* mood, double seconds)
{
    const engine::Sequence change;
    for (const char* name : {MultiplyColour, OverlayColour})
    {
        // Compares pointers, not text, which works because ColourOf returns the same two constants
        // that the loop goes through.
        const bool isMeant = mood && ColourOf(mood->Type) == name;
        change.Insert(
            0, FadeColour(material, name, isMeant ? mood->Tint() : engine::Colour(0, 0, 0, 0), seconds));
    }
    return change;
}

} // namespace modules::holidays
