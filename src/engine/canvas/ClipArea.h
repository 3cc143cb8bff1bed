#pragma once

#include "engine/Component.h"

namespace engine
{

/// What lies on this object and below is seen, and touched, only inside its rectangle. Such areas nest.
class ClipArea final : public Component
{
public:
    static void Describe(auto& type) { type("Radius", &ClipArea::m_radius); }

    float Radius() const { return m_radius; }

    void JoinPainting(PaintWalk& walk) override;

private:
    float m_radius = 0;
};

} // namespace engine
