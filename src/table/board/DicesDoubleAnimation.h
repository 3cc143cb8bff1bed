#pragma once

#include "table/board/DiceView.h"

namespace table
{

/// Makes four dice of the two that show a doublet: they move down, and the other two appear above them.
class DicesDoubleAnimation final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("DistanceBetweenDicesY", &DicesDoubleAnimation::m_distanceBetweenDicesY);
        type("StartDelay", &DicesDoubleAnimation::m_startDelay);
        type("TopDicesShowDelay", &DicesDoubleAnimation::m_topDicesShowDelay);
        type("MovingBottomDicesDuration", &DicesDoubleAnimation::m_movingBottomDicesDuration);
        type("ShowingTopDicesDuration", &DicesDoubleAnimation::m_showingTopDicesDuration);
        type("InitialTopDicesScale", &DicesDoubleAnimation::m_initialTopDicesScale);
        type("Curve", &DicesDoubleAnimation::m_curve);
    }

    /// The lower pair first.
    void PlayDoubleAnimation(std::array<DiceView*, 4> dices, std::function<void()> onFinish);

private:
    float m_distanceBetweenDicesY = 0;
    float m_startDelay = 0;
    float m_topDicesShowDelay = 0;
    float m_movingBottomDicesDuration = 0;
    float m_showingTopDicesDuration = 0;
    float m_initialTopDicesScale = 1;
    engine::Ease m_curve;
};

} // namespace table
