#pragma once

#include "engine/Component.h"
#include "engine/canvas/GraphicMesh.h"

namespace ui
{

/// Hands four colours to the material of its graphic, which makes the picture of them. Their alphas stay
/// behind.
class UIGradientImageEffect final : public engine::Component, public engine::IMeshModifier
{
public:
    using Colours = std::array<engine::Colour, 4>;

    static void Describe(auto& type)
    {
        type("ImageColor1", &UIGradientImageEffect::m_colour1);
        type("ImageColor2", &UIGradientImageEffect::m_colour2);
        type("ImageColor3", &UIGradientImageEffect::m_colour3);
        type("ImageColor4", &UIGradientImageEffect::m_colour4);
    }

    Colours ImageColours() const { return {m_colour1, m_colour2, m_colour3, m_colour4}; }
    void SetImageColours(const Colours& colours);

    void ModifyMesh(engine::GraphicMesh& mesh) override;

private:
    engine::Colour m_colour1{1, 0, 0};
    engine::Colour m_colour2{0, 1, 0};
    engine::Colour m_colour3{0, 0, 1};
    engine::Colour m_colour4{1, 1, 1};
};

} // namespace ui
