#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"

namespace ui
{

/// Shows its state on several graphics at once. The flipped ones are seen exactly where the state's colour
/// is transparent.
class MultiGraphicsButton final : public engine::Button
{
public:
    static void Describe(auto& type)
    {
        Button::Describe(type);
        type("Graphics", &MultiGraphicsButton::m_graphics);
        type("FlippedAlphaGraphics", &MultiGraphicsButton::m_flippedAlphaGraphics);
    }

protected:
    void FadeTo(engine::Colour colour, float seconds) override;

private:
    using Graphics = std::vector<engine::ObjectRef<engine::Graphic>>;

    void Fade(const Graphics& graphics, engine::Colour colour, float seconds);

    Graphics m_graphics;
    Graphics m_flippedAlphaGraphics;
    std::vector<engine::Tween> m_fades;
};

} // namespace ui
