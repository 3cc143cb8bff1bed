#include "table/board/DicesDoubleAnimation.h"

#include "engine/Type.h"

namespace table
{

using game::DiceStates;
using game::Motion;

void DicesDoubleAnimation::PlayDoubleAnimation(std::array<DiceView*, 4> dices, std::function<void()> onFinish)
{
    const engine::Rect& pivot = dices[0]->Pivot();
    const float away = (pivot.Height + m_distanceBetweenDicesY) / 2;
    const engine::Sequence sequence(*this);
    for (DiceView* dice : {dices[0], dices[1]})
    {
        dice->SetState(DiceStates::Active, Motion::Instant);
        sequence.Insert(m_startDelay,
            engine::Tween::MoveLocalY(*dice, pivot.Centre().Y - away, m_movingBottomDicesDuration));
    }
    for (DiceView* dice : {dices[2], dices[3]})
    {
        dice->UpdatePosition();
        dice->Place().SetLocalPosition(dice->Place().LocalPosition() + engine::Vector3(0, away));
        dice->SetState(DiceStates::Active, Motion::Instant);
        sequence.Insert(m_startDelay + m_topDicesShowDelay,
            dice->Appear(0, 1, m_initialTopDicesScale, m_showingTopDicesDuration, m_curve));
    }
    sequence.Call(std::move(onFinish));
}

} // namespace table

template struct engine::Registered<table::DicesDoubleAnimation>;
