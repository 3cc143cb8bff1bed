#pragma once

#include "table/tutorial/TutorialStepBase.h"

namespace table
{

/// Moves checkers as the lesson has it, without asking the rules.
class TutorialStepMoveCheckersBase : public TutorialStepBase
{
public:
    using TutorialStepBase::TutorialStepBase;

protected:
    game::OwnerTypes Side() const { return Data().Side(); }
    game::CheckerHolder& HolderOf(int id) const;
    /// Those of the step's throw.
    std::span<game::Dice> Dices() const { return Table().DicesController.GetDices(Side()); }
    /// The first one of this value and state, in the order in which a doublet is played.
    game::Dice* FindDice(int value, game::DiceStates state) const;

    engine::Routine ThrowDices();
    /// The top checker goes, hits what stands alone, and has landed when this is over.
    engine::Routine MakeMove(MoveInfo move);
    engine::Routine TakeBack(MoveInfo move);

private:
    bool HitOpponent(game::CheckerHolder& holder);
};

} // namespace table
