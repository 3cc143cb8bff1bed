#pragma once

#include "game/Game.h"
#include "table/board/BoardView.h"
#include "table/buttons/UiBoardButton.h"
#include "table/hints/HintServices.h"
#include "table/tutorial/TutorialStepData.h"
#include "table/window/UITutorialStepWithHand.h"
#include "table/window/UiHomeIndicatorView.h"
#include "ui/windows/IWindowsManager.h"

namespace table
{

/// What a lesson is played on. It needs no running game.
struct TutorialTable
{
    game::Board& Board;
    game::GameEvents& Events;
    game::DicesController& DicesController;
    table::BoardView& BoardView;
    UiHomeIndicatorView& UserHomeIndicator;
    ui::IWindowsManager& Windows;
    HintServices Hints;
    // Only a game has them.
    UiBoardButton* EndTurnButton = nullptr;
    UiBoardButton* UndoButton = nullptr;
    const engine::Object* EndTurnTooltipPlace = nullptr;
};

/// A step of a lesson while it is played.
class TutorialStepBase
{
public:
    TutorialStepBase(const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data)
        : m_table(table), m_hand(hand), m_data(data)
    {
    }
    virtual ~TutorialStepBase() = default;

    static std::unique_ptr<TutorialStepBase> Create(
        const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data);

    /// The board is as the step wants it. The step is over when this is.
    virtual engine::Routine Run() = 0;
    /// Puts the table back as the step found it, when `Run` was stopped or has not begun.
    void Reset();
    /// Takes away all that explains something.
    virtual void ClearTable();

    /// Of the player, if they have made one.
    virtual std::optional<MoveInfo> LastMove() const { return {}; }
    /// In place of `Run`: takes that move back, and goes on from there.
    virtual engine::Routine RunFromLastMove() { return Run(); }

protected:
    const TutorialTable& Table() const { return m_table; }
    UITutorialStepWithHand& Hand() const { return m_hand; }
    const TutorialStepData& Data() const { return m_data; }

    /// Shows the step's text until its button is pressed and the box has gone.
    engine::Routine ShowTextWithButton();

private:
    const TutorialTable& m_table;
    UITutorialStepWithHand& m_hand;
    const TutorialStepData& m_data;
};

} // namespace table
