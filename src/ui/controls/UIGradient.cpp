#include "ui/controls/UIGradient.h"

#include "engine/Object.h"
#include "engine/Type.h"
#include "engine/canvas/Graphic.h"

namespace ui
{

void UIGradient::ManualUpdate()
{
    if (auto* graphic = Owner().Find<engine::Graphic>()) graphic->MarkDirty();
}

void UIGradient::ModifyMesh(engine::GraphicMesh& mesh)
{
    const engine::Rect box = Place().OwnRect();
    if (box.Width <= 0 || box.Height <= 0) return;

    const float radians = Angle * 0.017453292f;
    engine::Vector2 way{std::cos(radians), std::sin(radians)};
    if (!IgnoreRatio)
    {
        way.X *= box.Height / box.Width;
        way = way / way.Length();
    }
    for (engine::Vertex& vertex : mesh.Vertices)
    {
        const float x = (vertex.Position.X - box.X) / box.Width - 0.5f;
        const float y = (vertex.Position.Y - box.Y) / box.Height - 0.5f;
        const float share = std::clamp(way.Y * x + way.X * y + 0.5f, 0.f, 1.f);
        const engine::Colour32 old = vertex.Tint;
        vertex.Tint = engine::Colour{old.R / 255.f, old.G / 255.f, old.B / 255.f, old.A / 255.f} *
                      Lerp(Color2, Color1, share);
    }
}

} // namespace ui

template struct engine::Registered<ui::UIGradient>;
