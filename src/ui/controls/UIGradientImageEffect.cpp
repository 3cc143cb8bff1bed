#include "ui/controls/UIGradientImageEffect.h"

#include "engine/Type.h"
#include "engine/canvas/Graphic.h"

namespace ui
{

void UIGradientImageEffect::SetImageColours(const Colours& colours)
{
    if (colours == ImageColours()) return;

    std::tie(m_colour1, m_colour2, m_colour3, m_colour4) =
        std::tie(colours[0], colours[1], colours[2], colours[3]);
    if (auto* graphic = Owner().Find<engine::Graphic>()) graphic->MarkDirty();
}

void UIGradientImageEffect::ModifyMesh(engine::GraphicMesh& mesh)
{
    const auto packed = [](const engine::Colour& colour, float more) {
        return std::array{colour.R, colour.G, colour.B, more};
    };
    // The fourth colour lies behind the three others.
    mesh.Coordinates.assign(mesh.Vertices.size(),
        {packed(m_colour1, m_colour4.R), packed(m_colour2, m_colour4.G), packed(m_colour3, m_colour4.B)});
}

} // namespace ui

template struct engine::Registered<ui::UIGradientImageEffect>;
