#include "table/tutorial/TutorialStepMoveCheckersBase.h"

#include "engine/Signal.h"

namespace table
{

using game::CheckerHolder;
using game::DiceStates;

CheckerHolder& TutorialStepMoveCheckersBase::HolderOf(int id) const
{
    game::Board& board = Table().Board;
    if (id == game::BarOf(Side())) return board.Bar(Side());
    if (id == game::HomeOf(Side())) return board.Home(Side());
    return board.Station(id);
}

game::Dice* TutorialStepMoveCheckersBase::FindDice(int value, DiceStates state) const
{
    for (const std::size_t index : game::DicesController::DicesUsingOrderDoublet)
        if (Dices()[index].Side() == value && Dices()[index].State() == state) return &Dices()[index];
    return nullptr;
}

engine::Routine TutorialStepMoveCheckersBase::ThrowDices()
{
    const profile::ThrownDicesData& thrown = Data().ThrownDices;
    if (!thrown.HasProgress()) co_return;

    const engine::Signal shown;
    Table().DicesController.ShowThrowDicesAnimation(
        Side(), game::PlayerTypes::User, {thrown.Value1, thrown.Value2}, shown.Raiser());
    co_await shown;
    for (game::Dice& dice : Dices().first(thrown.IsDoublet() ? 4 : 2))
        dice.SetState(DiceStates::Active);
}

engine::Routine TutorialStepMoveCheckersBase::MakeMove(MoveInfo move)
{
    CheckerHolder& to = HolderOf(move.To);
    const bool hasBeat = HitOpponent(to);
    const engine::Signal landed;
    to.AddChecker(HolderOf(move.From).RemoveChecker(), game::Motion::Animated, game::MoveSound::Played,
        landed.Raiser());
    if (game::Dice* dice = FindDice(move.Dice, DiceStates::Active)) dice->SetState(DiceStates::Used);
    Table().Events.Tutorial.CheckerMoved.Raise(Side(), hasBeat);
    co_await landed;
}

/// What was hit stays on the bar.
engine::Routine TutorialStepMoveCheckersBase::TakeBack(MoveInfo move)
{
    const engine::Signal landed;
    HolderOf(move.From).AddChecker(
        HolderOf(move.To).RemoveChecker(), game::Motion::Animated, game::MoveSound::Played, landed.Raiser());
    if (game::Dice* dice = FindDice(move.Dice, DiceStates::Used)) dice->SetState(DiceStates::Active);
    Table().Events.Tutorial.CheckerMoved.Raise(Side(), false);
    co_await landed;
}

/// A checker that stands alone.
bool TutorialStepMoveCheckersBase::HitOpponent(CheckerHolder& holder)
{
    const game::OwnerTypes opponent = GetOppositeOwnerType(Side());
    if (holder.Location() != game::CheckerLocation::Station || !holder.HasOnly(opponent)) return false;

    Table().Board.Bar(opponent).AddChecker(
        holder.RemoveChecker(), game::Motion::Animated, game::MoveSound::Played);
    return true;
}

} // namespace table
