#include "modules/daily_challenge/calendar/DailyChallengeStarGround.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/draw/Shapes.h"

namespace modules::daily_challenge
{

void DailyChallengeStarGround::SetHole(engine::Vector2 centre, float radius)
{
    m_centre = centre;
    m_radius = radius;
    MarkDirty();
}

/// Row by row, so that a colour may change from the top to the bottom: what lies to the left of the hole, and
/// what lies to its right. The hole's edge fades within a pixel, or it would have steps.
void DailyChallengeStarGround::Draw(engine::GraphicMesh& mesh)
{
    constexpr int Rows = 160;
    const engine::Rect box = Place().OwnRect();
    const engine::Matrix fromWorld = Place().FromWorld();
    const engine::Vector2 centre = fromWorld * m_centre;
    const float scale = fromWorld.Stretch().Y;
    const float radius = m_radius * scale;
    const float pixel = scale / GetHost().State<engine::Screen>().PixelsPerUnit();
    const auto add = [&](engine::Vector2 place, float opacity)
    {
        engine::Vertex vertex;
        vertex.Position = mesh.ToWorld * engine::Vector2{std::clamp(place.X, box.X, box.Right()), place.Y};
        vertex.Tint = mesh.Tint.WithAlpha(mesh.Tint.A * opacity);
        mesh.Vertices.push_back(vertex);
    };
    const auto addRow = [&](float bottom, float top)
    {
        if (top <= bottom) return;
        const auto half = [&](float y)
        { return std::sqrt(std::max(radius * radius - (y - centre.Y) * (y - centre.Y), 0.f)); };
        const auto inwards = [&](engine::Vector2 edge)
        { return edge + (centre - edge) * std::min(pixel / radius, 1.f); };
        for (const float side : {-1.f, 1.f})
        {
            const engine::Vector2 lower{centre.X + side * half(bottom), bottom};
            const engine::Vector2 upper{centre.X + side * half(top), top};
            const float end = side < 0 ? box.X : box.Right();
            add({end, bottom}, 1);
            add({end, top}, 1);
            add(upper, 1);
            add(lower, 1);
            if (half(bottom) == 0 && half(top) == 0) continue;

            add(lower, 1);
            add(upper, 1);
            add(inwards(upper), 0);
            add(inwards(lower), 0);
        }
    };

    // Even steps round the hole: its upper and lower ends would look flat with rows of one height.
    const auto heightAt = [&](int row)
    {
        const float angle = std::numbers::pi_v<float> * float(row) / Rows;
        return std::clamp(centre.Y - radius * std::cos(angle), box.Y, box.Top());
    };
    addRow(box.Y, heightAt(0));
    for (int row = 0; row < Rows; ++row)
        addRow(heightAt(row), heightAt(row + 1));
    addRow(heightAt(Rows), box.Top());
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::DailyChallengeStarGround>;
