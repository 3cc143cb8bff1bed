/*
 * Stretches the mesh of a graphic that would be less than one pixel high, and leaves others alone.
 */
#include "ui/controls/HairLine.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"

namespace ui
{

void HairLine::ModifyMesh(engine::GraphicMesh& mesh)
{
    const engine::Rect box = Place().OwnRect();
    const float scale = std::sqrt(std::abs(Place().ToWorld().Determinant()));
    const float pixels = box.Height * scale * GetHost().State<engine::Screen>().PixelsPerUnit();
    if (pixels <= 0 || pixels >= 1) return;

    // At a quarter of a pixel, heights above the lower edge grow fourfold, to exactly one.
    for (engine::Vertex& vertex : mesh.Vertices)
        vertex.Position.Y = box.Y + (vertex.Position.Y - box.Y) / pixels;
}

} // namespace ui

template struct engine::Registered<ui::HairLine>;
