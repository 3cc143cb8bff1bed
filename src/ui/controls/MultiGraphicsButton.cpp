/*
 * Fades two groups of graphics to a button's state colour, the second with its alpha flipped.
 */
#include "ui/controls/MultiGraphicsButton.h"

#include "engine/Type.h"

namespace ui
{

namespace
{

float FlippedAlpha(float alpha)
{
    // Only the ends are swapped: 0 gives 1, about 1 gives 0, and 0.5 stays.
    if (alpha == 0) return 1;
    return std::abs(alpha - 1) < 0.01f ? 0 : alpha;
}

} // namespace

void MultiGraphicsButton::FadeTo(engine::Colour colour, float seconds)
{
    // Old fades would go on writing to the same graphics.
    for (const engine::Tween& fade : std::exchange(m_fades, {}))
        fade.Kill();
    Fade(m_graphics, colour, seconds);
    Fade(m_flippedAlphaGraphics, colour.WithAlpha(FlippedAlpha(colour.A)), seconds);
}

void MultiGraphicsButton::Fade(const Graphics& graphics, engine::Colour colour, float seconds)
{
    for (const auto& graphic : graphics)
    {
        if (!graphic) continue;
        // The callback holds a plain pointer, so the fade is tied to its graphic.
        if (seconds <= 0)
            graphic->SetStateColour(colour);
        else
            m_fades.push_back(engine::Tween::Value(graphic->StateColour(), colour, seconds,
                [graphic = graphic.Get()](engine::Colour value) { graphic->SetStateColour(value); })
                                  .RealTime()
                                  .TiedTo(*graphic));
    }
}

} // namespace ui

template struct engine::Registered<ui::MultiGraphicsButton>;
