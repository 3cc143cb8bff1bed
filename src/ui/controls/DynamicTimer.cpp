/*
 * Turns the hand in an endless real-time loop, begun anew from 0 at each enabling.
 */
#include "ui/controls/DynamicTimer.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace ui
{

void DynamicTimer::OnEnabled()
{
    m_arrowDynamic->Place().SetRotation(0);
    engine::Sequence turn(*this);
    // Ending on 0 joins the loops; by default a round takes 4 * (0.7 + 0.3) = 4 seconds.
    for (const float angle : {-90.f, -180.f, -270.f, 0.f})
        turn.Interval(m_quarterDelay)
            .Append(engine::Tween::Rotate(m_arrowDynamic, angle, m_quarterDuration, engine::Ease::OutSine));
    m_turning = turn.Loops(engine::Tween::Endless).RealTime();
}

} // namespace ui

template struct engine::Registered<ui::DynamicTimer>;
