#include "table/tutorial/TutorialStepMoveCheckersWithArrow.h"

#include "engine/Template.h"

namespace table
{

namespace
{

// Seconds.
constexpr float MoveDelay = 0.15f;
constexpr float MinMoveTime = 0.4f;

} // namespace

TutorialStepMoveCheckersWithArrow::TutorialStepMoveCheckersWithArrow(
    const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data)
    : TutorialStepMoveCheckers(table, hand, data),
      m_arrow(engine::MakeFromTemplate("table/checkers_arrow", table.BoardView.Owner())
                  .Find<CheckersArrowAnimation>())
{
    SetMinAnimationTime(MinMoveTime);
}

TutorialStepMoveCheckersWithArrow::~TutorialStepMoveCheckersWithArrow()
{
    if (!m_arrow) return; // the board is gone

    SetMinAnimationTime(0);
    m_arrow->Owner().Destroy();
}

void TutorialStepMoveCheckersWithArrow::SetMinAnimationTime(float seconds)
{
    for (const game::Checker& checker : Table().Board.Checkers())
        checker.View.SetMinAnimationTime(seconds);
}

void TutorialStepMoveCheckersWithArrow::OnHolderSelected(const MoveInfo& move)
{
    const auto spotOf = [this](int id)
    { return Table().BoardView.Station(id).SpotPosition(Table().Board.Station(id).CheckersCount()).XY(); };
    std::vector<engine::Vector2> passed;
    for (int id = move.From + DirectionOf(Side()); id != move.To; id += DirectionOf(Side()))
        passed.push_back(spotOf(id));
    m_arrow->Show(spotOf(move.From),
        Table()
            .BoardView.Station(move.To)
            .GetCirclePosition(Table().Board.Station(move.To).CheckersCount())
            .XY(),
        passed);
}

void TutorialStepMoveCheckersWithArrow::ClearTable()
{
    TutorialStepMoveCheckers::ClearTable();
    m_arrow->Hide();
}

engine::Routine TutorialStepMoveCheckersWithArrow::BeforeMove()
{
    m_arrow->Hide();
    co_await engine::Seconds(MoveDelay);
}

} // namespace table
