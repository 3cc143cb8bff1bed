#include "modules/daily_challenge/calendar/DailyChallengeStarGround.h"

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
/// what lies to its right.
void DailyChallengeStarGround::Draw(engine::GraphicMesh& mesh)
{
    constexpr int Rows = 160;
    const engine::Rect box = Place().OwnRect();
    const engine::Matrix fromWorld = Place().FromWorld();
    const engine::Vector2 centre = fromWorld * m_centre;
    const float radius = m_radius * fromWorld.Stretch().Y;
    const auto add = [&](engine::Vector2 lowerLeft, engine::Vector2 upperLeft, engine::Vector2 upperRight,
                         engine::Vector2 lowerRight)
    {
        for (const engine::Vector2 corner : {lowerLeft, upperLeft, upperRight, lowerRight})
        {
            engine::Vertex vertex;
            vertex.Position = mesh.ToWorld * corner;
            vertex.Tint = mesh.Tint;
            mesh.Vertices.push_back(vertex);
        }
    };
    const auto addRow = [&](float bottom, float top)
    {
        if (top <= bottom) return;
        const auto half = [&](float y)
        { return std::sqrt(std::max(radius * radius - (y - centre.Y) * (y - centre.Y), 0.f)); };
        const auto within = [&](float x) { return std::clamp(x, box.X, box.Right()); };
        add({box.X, bottom}, {box.X, top}, {within(centre.X - half(top)), top},
            {within(centre.X - half(bottom)), bottom});
        add({within(centre.X + half(bottom)), bottom}, {within(centre.X + half(top)), top},
            {box.Right(), top}, {box.Right(), bottom});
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
