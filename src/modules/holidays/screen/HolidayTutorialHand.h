#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Image.h"

namespace modules::holidays
{

/// Shows where to tap, again and again.
class HolidayTutorialHand final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Hand", &HolidayTutorialHand::m_hand);
        type("StartPosition", &HolidayTutorialHand::m_startPosition);
    }

    void StartAnimation();
    void StopAnimation();

protected:
    void OnCreated() override { StopAnimation(); }

private:
    engine::ObjectRef<engine::Image> m_hand;
    engine::Vector2 m_startPosition{26, -24}; ///< from which it comes
    engine::Tween m_running;
};

} // namespace modules::holidays
