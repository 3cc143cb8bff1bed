#pragma once

#include "engine/Object.h"

#include <optional>

namespace modules::liveops
{

/// Has another place while a tablet is turned.
class LiveOpsDeviceDependedRectTransform final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("LandscapePosition", &LiveOpsDeviceDependedRectTransform::m_landscapePosition);
        type("LandscapeSize", &LiveOpsDeviceDependedRectTransform::m_landscapeSize);
    }

    void OnRotate(bool isLandscape);

private:
    struct RectPlace
    {
        engine::Vector2 Position;
        engine::Vector2 Size;
    };

    engine::Vector2 m_landscapePosition;
    engine::Vector2 m_landscapeSize;
    std::optional<RectPlace> m_portrait; ///< that of the template
};

} // namespace modules::liveops
