#include "table/tutorial/TutorialStepMoveCheckers.h"

#include "engine/Signal.h"

namespace table
{

using game::CheckerLocation;
using game::StationStates;

namespace
{

constexpr float MoveBackDelay = 0.5f; // seconds

/// A checker that isn't on a point is lifted as on the lower row.
bool IsAtBottom(const game::CheckerHolder& holder)
{
    return holder.Location() != CheckerLocation::Station ||
           static_cast<const game::Station&>(holder).IsBottom();
}

} // namespace

TutorialStepMoveCheckers::TutorialStepMoveCheckers(
    const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data)
    : TutorialStepMoveCheckersBase(table, hand, data),
      m_holderTapped(
          table.BoardView.HolderTapped().Subscribe([this](std::optional<int> id) { m_tapped = id; }))
{
}

engine::Routine TutorialStepMoveCheckers::Run()
{
    co_await ThrowDices();
    co_await PlayMoves(Data().Moves.front().Id);
}

std::optional<MoveInfo> TutorialStepMoveCheckers::LastMove() const
{
    if (m_made.empty()) return {};
    return m_made.back();
}

engine::Routine TutorialStepMoveCheckers::RunFromLastMove()
{
    const MoveInfo move = m_made.back();
    m_made.pop_back();
    co_await TakeBack(move);
    co_await PlayMoves(move.Id);
}

engine::Routine TutorialStepMoveCheckers::PlayMoves(int id)
{
    for (m_nextMoveId = id; m_nextMoveId != MoveInfo::LastMoveId;)
    {
        std::vector<MoveInfo> offered;
        std::ranges::copy_if(Data().Moves, std::back_inserter(offered),
            [this](const MoveInfo& move) { return move.Id == m_nextMoveId; });
        co_await OfferMoves(std::move(offered));
    }
    co_await AfterLastMove();

    IPopoverController& popover = Table().Hints.PopoverController;
    popover.Hide();
    if (Data().HasEndTurnButton)
    {
        // The button lies where the text was.
        co_await engine::Until([&popover] { return !popover.IsShown(); });
        co_await EndTurn();
    }
    Table().Hints.BackgroundController.Hide();
}

engine::Routine TutorialStepMoveCheckers::BeforeMove()
{
    co_return;
}

engine::Routine TutorialStepMoveCheckers::AfterLastMove()
{
    co_return;
}

engine::Routine TutorialStepMoveCheckers::OfferMoves(std::vector<MoveInfo> offered)
{
    const MoveInfo& first = offered.front();
    if (!first.PopoverTextKey.empty())
        Table().Hints.PopoverController.ShowWithoutButton(first.PopoverTextKey);
    co_await SelectHolder(first);
    ShowTargets(offered, true);
    LightUp(first, true);
    OnHolderSelected(first);

    const game::CheckerHolder& to = HolderOf(first.To);
    const bool isPoint = to.Location() == CheckerLocation::Station;
    PointAt(isPoint ? Table().BoardView.Station(to.Id()).GetCirclePosition(to.CheckersCount()).XY()
                    : Table().BoardView.Home(Side()).SpotPosition(to.CheckersCount() + 1).XY(),
        first.IsHandMirrored);
    std::vector<int> targets;
    for (const MoveInfo& move : offered)
        targets.push_back(move.To);
    co_await WaitForTap(targets);
    const MoveInfo made = *std::ranges::find(offered, *m_tapped, &MoveInfo::To);
    m_nextMoveId = made.NextMoveId;

    Hand().HideHand();
    ShowTargets(offered, false);
    Table().Hints.DiceHighlightController.Hide();
    co_await BeforeMove();
    game::CheckerHolder& from = HolderOf(made.From);
    from.LastChecker()->Select(IsAtBottom(from), false);
    m_made.push_back(made);
    co_await MakeMove(made);
    if (made.IsReversible)
    {
        co_await engine::Seconds(MoveBackDelay);
        m_made.pop_back();
        co_await TakeBack(made);
    }
    if (made.DelayAfterMove > 0) co_await engine::Seconds(made.DelayAfterMove);
}

/// What waits on the bar needs no tap.
engine::Routine TutorialStepMoveCheckers::SelectHolder(MoveInfo move)
{
    game::CheckerHolder& from = HolderOf(move.From);
    if (from.Location() == CheckerLocation::Station)
    {
        LightUp(move, false);
        PointAt(Table().BoardView.Station(from.Id()).SpotPosition(from.CheckersCount()).XY(),
            move.IsHandMirrored);
        co_await WaitForTap({move.From});
        Hand().HideHand();
    }
    from.LastChecker()->Select(IsAtBottom(from), true);
}

engine::Routine TutorialStepMoveCheckers::WaitForTap(std::vector<int> holders)
{
    m_tapped.reset();
    co_await engine::Until([this, holders = std::move(holders)]
        { return m_tapped && std::ranges::find(holders, *m_tapped) != holders.end(); });
}

void TutorialStepMoveCheckers::ShowTargets(const std::vector<MoveInfo>& moves, bool areShown)
{
    for (const MoveInfo& move : moves)
    {
        HolderOf(move.To).Highlight(areShown);
        for (const int point : move.ImpossibleCircles)
            Table().Board.Station(point).SetState(
                areShown ? StationStates::ImpossibleMove : StationStates::Normal);
    }
}

void TutorialStepMoveCheckers::LightUp(const MoveInfo& move, bool isSelected)
{
    IBackgroundController& background = Table().Hints.BackgroundController;
    std::vector<ElementAboveBackground> elements = Data().ElementsAboveBackground;
    if (isSelected && move.To == game::HomeOf(Side())) elements.push_back(ElementAboveBackground::WhiteHome);
    background.Show(elements, BoardTouches::PassThrough);
    for (const int point : Data().PointsAboveBackground)
        background.MoveCheckersOnStationAboveBackground(point);
    background.MoveLastCheckerOnStationAboveBackground(move.From);
    const game::Dice* dice = FindDice(move.Dice, game::DiceStates::Active);
    if (dice) background.MoveDiceAboveBackground(Side(), int(dice - Dices().data()));
    if (!isSelected) return;

    background.MoveCircleOnStationAboveBackground(move.To);
    for (const int point : move.ImpossibleCircles)
        background.MoveCircleOnStationAboveBackground(point);
    if (dice) Table().Hints.DiceHighlightController.Show(dynamic_cast<const DiceView&>(dice->View()));
}

void TutorialStepMoveCheckers::PointAt(engine::Vector2 place, bool isMirrored)
{
    Hand().ShowHand(Table().BoardView.Owner(), place, isMirrored);
}

void TutorialStepMoveCheckers::ShowTurnButtons(bool areShown)
{
    for (UiBoardButton* button : {Table().UndoButton, Table().EndTurnButton})
        if (button)
        {
            button->Enable(false);
            button->Show(areShown);
        }
}

engine::Routine TutorialStepMoveCheckers::EndTurn()
{
    ShowTurnButtons(true); // not before: their counter would look out from under the text
    UiBoardButton& button = *Table().EndTurnButton;
    const HintServices& hints = Table().Hints;
    button.Enable(true);
    hints.BackgroundController.Show({ElementAboveBackground::EndTurnButton}, BoardTouches::PassThrough);
    if (Data().HasEndTurnTooltip)
        hints.TooltipController.Show(Table().EndTurnTooltipPlace->Place().Position().XY(),
            TooltipType::EndTurnButton, TooltipClosing::ByHand);
    Hand().ShowHand(button.Owner(), {}, true);

    const engine::Signal pressed;
    const engine::Subscription clicked = button.Clicked().Subscribe(pressed.Raiser());
    co_await pressed;
    Hand().HideHand();
    hints.TooltipController.Hide();
    ShowTurnButtons(false);
}

engine::Routine TutorialStepNoPossibleMoves::AfterLastMove()
{
    const engine::Signal shown;
    Table().BoardView.NoPossibleTurns().PlayAnimation(true, shown.Raiser());
    co_await shown;
}

} // namespace table
