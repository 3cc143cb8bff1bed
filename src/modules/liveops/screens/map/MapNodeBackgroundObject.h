#pragma once

#include "engine/canvas/Image.h"

namespace modules::liveops
{

/// A place beside the way, for a picture that stands on its lower edge.
class MapNodeBackgroundObject final : public engine::Component
{
public:
    enum class PositionType
    {
        Left,
        Right,
    };

    static void Describe(auto& type)
    {
        type("Positioning", &MapNodeBackgroundObject::m_positioning);
        type("Image", &MapNodeBackgroundObject::m_image);
    }

    PositionType Positioning() const { return m_positioning; }
    void Setup(const engine::Sprite& picture);

private:
    PositionType m_positioning = PositionType::Left;
    engine::ObjectRef<engine::Image> m_image;
};

} // namespace modules::liveops
