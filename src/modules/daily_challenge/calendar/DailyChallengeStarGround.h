#pragma once

#include "engine/canvas/Graphic.h"

namespace modules::daily_challenge
{

/// A plain surface with a round hole.
class DailyChallengeStarGround final : public engine::Graphic
{
public:
    /// In the world.
    void SetHole(engine::Vector2 centre, float radius);
    void Draw(engine::GraphicMesh& mesh) override;

private:
    engine::Vector2 m_centre;
    float m_radius = 0;
};

} // namespace modules::daily_challenge
