/*
 * Places a side's bar, marks the checkers on it and shows their number, which moves and grows or
 * shrinks while a checker is selected. Init must come first: it works out the scale and the
 * counter's resting place, to which the later calls return.
 */
#include "table/board/BarView.h"

#include "engine/Sequence.h"
#include "engine/Type.h"

namespace table
{

namespace
{

constexpr std::size_t MinCheckersCountToShowText = 2;

} // namespace

void BarView::Init(const UiBoardLayout::Side& layout)
{
    const float scale = layout.Bar.Width / Place().Size().X;
    Place().SetLocalPosition(layout.Bar.Centre());
    Place().SetScale(scale);
    // The counter is placed inside the scaled bar, so the distance is divided by the scale: 30
    // units on the board at scale 0.5 become 60 here.
    m_counterPosition = (layout.BarCounter.Centre() - layout.Bar.Centre()) / scale;
    ResetCounterPosition();
    UpdateView({});
}

void BarView::UpdateView(std::span<game::ICheckerView* const> checkers)
{
    for (game::ICheckerView* checker : checkers)
    {
        checker->SetIsStacked(false);
        checker->SetCheckerLocation(game::CheckerLocation::Bar);
    }
    m_checkersCount->SetText(fmt::to_string(checkers.size()));
    m_checkersCount->Owner().SetActive(checkers.size() >= MinCheckersCountToShowText);
}

void BarView::MoveCounterForSelectedChecker()
{
    ResetCounterPosition();
    m_counterMoving = engine::Sequence(*this)
                          .Append(engine::Tween::MoveLocalY(
                              m_checkersCount, m_counterPosition.Y + m_selectShift, m_selectDuration))
                          .Join(engine::Tween::Scale(m_checkersCount, m_selectScale, m_selectDuration));
}

void BarView::ResetCounterPosition()
{
    // A sequence still running would carry the counter away again.
    m_counterMoving.Kill();
    m_checkersCount->Place().SetLocalPosition(m_counterPosition);
    m_checkersCount->Place().SetScale(1);
}

} // namespace table

template struct engine::Registered<table::BarView>;
