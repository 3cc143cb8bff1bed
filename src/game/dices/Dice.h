#pragma once

#include "game/Views.h"

namespace game
{

/// One of a side's four dice on the board.
class Dice
{
public:
    explicit Dice(IDiceView& view) : m_view(view) { SetState(DiceStates::Hidden); }

    IDiceView& View() const { return m_view; }
    DiceStates State() const { return m_state; }
    void SetState(DiceStates state, Motion motion = Motion::Instant)
    {
        m_state = state;
        m_view.SetState(state, motion);
    }

    /// 0 until it is first thrown.
    int Side() const { return m_side; }
    void SetSide(int side)
    {
        m_side = side;
        m_view.SetSide(side);
    }

private:
    IDiceView& m_view;
    DiceStates m_state = DiceStates::Hidden;
    int m_side = 0;
};

} // namespace game
