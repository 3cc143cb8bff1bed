/*
 * Gives a side's hit checkers one common place and a counter that moves on selection. The
 * described fields bring in the text and the movement's shift, scale and duration, while Init
 * derives the resting place that both counter methods start from.
 */
#pragma once

#include "engine/Tween.h"
#include "engine/canvas/Text.h"
#include "game/Views.h"
#include "table/board/UiBoardLayout.h"

namespace table
{

/// A side's checkers that were hit: all on one spot, with their number beside them.
class BarView final : public engine::Component, public game::IBarView
{
public:
    static void Describe(auto& type)
    {
        type("CheckersCount", &BarView::m_checkersCount);
        type("SelectShift", &BarView::m_selectShift);
        type("SelectScale", &BarView::m_selectScale);
        type("SelectDuration", &BarView::m_selectDuration);
    }

    void Init(const UiBoardLayout::Side& layout);

    // The number is ignored, as the checkers lie on top of each other at the bar's own position.
    engine::Vector3 SpotPosition(int) const override { return Place().LocalPosition(); }
    void UpdateView(std::span<game::ICheckerView* const> checkers) override;
    void MoveCounterForSelectedChecker() override;
    void ResetCounterPosition() override;

private:
    engine::ObjectRef<engine::Text> m_checkersCount;
    // With these defaults a selection leaves the counter as it is.
    float m_selectShift = 0;
    float m_selectScale = 1;
    float m_selectDuration = 0;
    engine::Vector2 m_counterPosition;
    engine::Tween m_counterMoving;
};

} // namespace table
