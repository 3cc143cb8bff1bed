#pragma once

#include "engine/Object.h"
#include "engine/Tween.h"
#include "engine/canvas/Image.h"

namespace modules::liveops
{

/// On which the map is seen.
enum class MapScreen
{
    Phone,
    Tablet,
    TurnedTablet,
};

/// Two banks of clouds that hide the stage behind a gate. Once that is open they part as the gate comes down
/// the screen, and close again as it goes up.
class CloudsController final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Left", &CloudsController::m_cloudsLeft);
        type("Right", &CloudsController::m_cloudsRight);
        type("Solid", &CloudsController::m_solidClouds);
        type("Transparent", &CloudsController::m_transparentClouds);
    }

    void SetColors(engine::Colour transparent, engine::Colour solid);
    void SetUnlocked() { m_isUnlocked = true; }
    /// How far the gate lies below the upper edge of the view, as a share of that one's height.
    void SetDistance(float distance, MapScreen screen, bool isAnimated);

private:
    void MoveTo(float position);

    engine::ObjectRef<engine::Object> m_cloudsLeft;
    engine::ObjectRef<engine::Object> m_cloudsRight;
    std::vector<engine::ObjectRef<engine::Image>> m_solidClouds;
    std::vector<engine::ObjectRef<engine::Image>> m_transparentClouds;
    bool m_isUnlocked = false;
    float m_position = 0; ///< of the left bank; the right one mirrors it
    float m_target = 0;
    engine::Tween m_move;
};

} // namespace modules::liveops
