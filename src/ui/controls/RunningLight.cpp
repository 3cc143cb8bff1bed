/*
 * Recolours a picture's mesh so that a soft band of light crosses it, rests and starts over.
 * OnFrame moves the clock on and marks the graphic dirty; ModifyMesh then cuts the quads into
 * columns and tints their vertices by BrightnessAt, which reads the same clock.
 */
#include "ui/controls/RunningLight.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/Graphic.h"

namespace ui
{

namespace
{

// Tints sit on vertices and are blended between them, so a quad needs inner columns to show a band
// at all.
constexpr int LightColumns = 16;

engine::Vertex BetweenVertices(const engine::Vertex& from, const engine::Vertex& to, float share)
{
    engine::Vertex vertex = from;
    vertex.Position = Lerp(from.Position, to.Position, share);
    vertex.Uv = Lerp(from.Uv, to.Uv, share);
    vertex.InBox = Lerp(from.InBox, to.InBox, share);
    return vertex;
}

} // namespace

void RunningLight::Play()
{
    m_isPlaying = true;
    m_seconds = 0;
    Redraw();
}

void RunningLight::Stop()
{
    m_isPlaying = false;
    Redraw();
}

void RunningLight::Redraw()
{
    if (auto* graphic = Owner().Find<engine::Graphic>()) graphic->MarkDirty();
}

void RunningLight::OnFrame()
{
    if (!m_isPlaying) return;

    m_seconds += float(GetHost().GameTime().RealDelta());
    Redraw();
    // One clock covers run and rest: with the defaults, 1.2 + 0.3 seconds make a round.
    if (m_seconds < m_duration + m_pause) return;

    m_seconds = 0;
    Finished.Raise();
}

float RunningLight::BrightnessAt(float place) const
{
    if (!m_isPlaying) return 0;

    // The middle starts and ends half a width outside: with a width of 0.7 it goes from -0.35 to
    // 1.35, so the light enters and leaves without a jump. During the pause the share stays at 1,
    // which keeps the light outside.
    const float middle = std::lerp(-m_width / 2, 1 + m_width / 2, std::min(m_seconds / m_duration, 1.f));
    const float distance = std::min(std::abs(place - middle) / (m_width / 2), 1.f);
    // A cosine bell: 1 in the middle, 0.5 halfway to the rim, 0 from the rim on.
    return (1 + std::cos(distance * 3.14159265f)) / 2;
}

void RunningLight::ModifyMesh(engine::GraphicMesh& mesh)
{
    const engine::Rect box = Place().OwnRect();
    if (box.Width <= 0) return;

    std::vector<engine::Vertex> columns;
    columns.reserve(mesh.Vertices.size() * LightColumns);
    for (std::size_t first = 0; first + 4 <= mesh.Vertices.size(); first += 4)
    {
        const engine::Vertex* const quad = &mesh.Vertices[first];
        // The corner beside each, on the same height.
        const bool isNextBeside = std::abs(quad[0].Position.Y - quad[1].Position.Y) <
                                  std::abs(quad[0].Position.Y - quad[3].Position.Y);
        for (int column = 0; column < LightColumns; ++column)
            for (std::size_t corner = 0; corner < 4; ++corner)
            {
                // Corners pair up as 0-1 and 2-3, or as 0-3 and 1-2, depending on which neighbour
                // lies at the same height.
                const std::size_t beside = isNextBeside ? corner ^ 1 : 3 - corner;
                const bool isFar = isNextBeside ? corner == 1 || corner == 2 : corner >= 2;
                const engine::Vertex& from = quad[isFar ? beside : corner];
                const engine::Vertex& to = quad[isFar ? corner : beside];
                // The near side of a column lies at column / 16 and the far side at (column + 1) /
                // 16, so neighbours meet without a gap. Corners keep their order within the quad.
                columns.push_back(BetweenVertices(from, to, float(column + isFar) / LightColumns));
            }
    }
    for (engine::Vertex& vertex : columns)
    {
        const engine::Colour32 old = vertex.Tint;
        // Multiplied, so a tint or transparency that the vertex already has stays in effect.
        vertex.Tint = engine::Colour{old.R / 255.f, old.G / 255.f, old.B / 255.f, old.A / 255.f} *
                      Lerp(m_ground, m_light, BrightnessAt((vertex.Position.X - box.X) / box.Width));
    }
    mesh.Vertices = std::move(columns);
}

} // namespace ui

template struct engine::Registered<ui::RunningLight>;
