#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Graphic.h"

namespace modules::holidays
{

/// A gift that leaves the strip, shakes in the middle of the picture, and opens.
class HolidayGiftBoxAnimation final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Graphics", &HolidayGiftBoxAnimation::m_graphics);
        type("Speed", &HolidayGiftBoxAnimation::m_speed);
    }

    /// The target is a place of the world.
    engine::Tween GetSequence(engine::Vector2 target, std::function<void()> onOpen);

private:
    std::vector<engine::ObjectRef<engine::Graphic>> m_graphics;
    float m_speed = 0.59f; ///< all durations are divided by it
};

} // namespace modules::holidays
