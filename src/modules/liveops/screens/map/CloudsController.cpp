#include "modules/liveops/screens/map/CloudsController.h"

#include "engine/Type.h"

namespace modules::liveops
{

namespace
{

struct CloudMeasures
{
    float Open;      ///< how far a bank moves
    float ScreenTop; ///< as long as the gate is this near to the upper edge, they are closed
};
constexpr CloudMeasures CloudsOn[] = {{72.5f, 0.06f}, {100, 0.04f}, {163, 0.04f}};

} // namespace

void CloudsController::SetColors(engine::Colour transparent, engine::Colour solid)
{
    for (const auto& cloud : m_transparentClouds)
        cloud->SetColour(transparent);
    for (const auto& cloud : m_solidClouds)
        cloud->SetColour(solid);
}

void CloudsController::SetDistance(float distance, MapScreen screen, bool isAnimated)
{
    if (!m_isUnlocked) return;

    const CloudMeasures& measures = CloudsOn[std::size_t(screen)];
    const float open = std::clamp((distance - measures.ScreenTop) / (1 - measures.ScreenTop), 0.f, 1.f);
    const float target = -measures.Open * open;
    if (isAnimated && target == m_target) return;

    m_target = target;
    m_move.Kill();
    if (isAnimated)
        m_move = engine::Tween::Value(m_position, target, 0.1, [this](float position) { MoveTo(position); })
                     .RealTime()
                     .TiedTo(*this);
    else
        MoveTo(target);
}

void CloudsController::MoveTo(float position)
{
    m_position = position;
    m_cloudsLeft->Place().SetAnchoredPosition({position, 0});
    m_cloudsRight->Place().SetAnchoredPosition({-position, 0});
}

} // namespace modules::liveops

template struct engine::Registered<modules::liveops::CloudsController>;
