#include "table/tutorial/TutorialStepBase.h"

#include "engine/Signal.h"
#include "table/tutorial/TutorialStepAutoMoveCheckers.h"
#include "table/tutorial/TutorialStepMoveCheckers.h"
#include "table/tutorial/TutorialStepMoveCheckersWithArrow.h"
#include "table/tutorial/TutorialStepShowPopoverWithArrow.h"
#include "table/tutorial/TutorialStepShowVellPopup.h"

namespace table
{

std::unique_ptr<TutorialStepBase> TutorialStepBase::Create(
    const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data)
{
    const auto make = [&]<class Step>(std::type_identity<Step>)
    { return std::make_unique<Step>(table, hand, data); };
    switch (data.Kind)
    {
    case TutorialStepKind::AutoMoveCheckers:
        return make(std::type_identity<TutorialStepAutoMoveCheckers>());
    case TutorialStepKind::AutoMoveCheckersWithPopover:
        return make(std::type_identity<TutorialStepAutoMoveCheckersWithPopover>());
    case TutorialStepKind::MoveCheckers:
        return make(std::type_identity<TutorialStepMoveCheckers>());
    case TutorialStepKind::MoveCheckersWithArrow:
        return make(std::type_identity<TutorialStepMoveCheckersWithArrow>());
    case TutorialStepKind::NoPossibleMoves:
        return make(std::type_identity<TutorialStepNoPossibleMoves>());
    case TutorialStepKind::ShowPopoverWithArrow:
        return make(std::type_identity<TutorialStepShowPopoverWithArrow>());
    case TutorialStepKind::ShowVellPopup:
        return make(std::type_identity<TutorialStepShowVellPopup>());
    }
    throw std::logic_error("A step of no kind");
}

void TutorialStepBase::Reset()
{
    ClearTable();
    m_table.Board.Init(m_data.Board);
}

void TutorialStepBase::ClearTable()
{
    m_hand.HideHand();
    m_table.Hints.TooltipController.Hide();
    m_table.Hints.PopoverController.Hide();
    m_table.Hints.DiceHighlightController.Hide();
    m_table.Hints.BackgroundController.Hide();
    m_table.BoardView.NoPossibleTurns().ShowText(false);
    for (UiBoardButton* button : {m_table.UndoButton, m_table.EndTurnButton})
        if (button) button->Show(false);
    m_table.Board.Home(m_data.Side()).Highlight(false);
}

engine::Routine TutorialStepBase::ShowTextWithButton()
{
    IPopoverController& popover = m_table.Hints.PopoverController;
    popover.ShowWithButton(m_data.TextKey, m_data.ButtonTextKey);
    co_await engine::Until([&popover] { return !popover.IsShown(); });
}

} // namespace table
