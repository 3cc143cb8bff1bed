#pragma once

#include "engine/Component.h"

namespace engine
{

/// Draws all that lies below an object so many order numbers higher than where it belongs. The parts keep
/// their order among each other, and their places stay in the care of their layout.
class Lift final : public Component
{
public:
    /// 0 puts it back.
    static void Set(Object& object, int orders);

    void JoinPainting(PaintWalk& walk) override;

private:
    int m_orders = 0;
};

} // namespace engine
