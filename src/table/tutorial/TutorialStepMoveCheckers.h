#pragma once

#include "table/tutorial/TutorialStepMoveCheckersBase.h"

namespace table
{

/// The player makes the moves of the lesson: a hand shows the checker, then where it goes. All other taps are
/// ignored.
class TutorialStepMoveCheckers : public TutorialStepMoveCheckersBase
{
public:
    TutorialStepMoveCheckers(
        const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data);

    engine::Routine Run() override;
    std::optional<MoveInfo> LastMove() const override;
    engine::Routine RunFromLastMove() override;

protected:
    /// The checker is in the player's hand, and its targets are lit.
    virtual void OnHolderSelected(const MoveInfo&) {}
    /// A target was tapped.
    virtual engine::Routine BeforeMove();
    virtual engine::Routine AfterLastMove();

private:
    /// From those of this id to the end of the step.
    engine::Routine PlayMoves(int id);
    /// Leaves the id of what comes next in `m_nextMoveId`.
    engine::Routine OfferMoves(std::vector<MoveInfo> offered);
    engine::Routine SelectHolder(MoveInfo move);
    engine::Routine EndTurn();
    engine::Routine WaitForTap(std::vector<int> holders);

    void ShowTargets(const std::vector<MoveInfo>& moves, bool areShown);
    /// Dims all but what the move is about.
    void LightUp(const MoveInfo& move, bool isSelected);
    void PointAt(engine::Vector2 place, bool isMirrored);
    void ShowTurnButtons(bool areShown);

    std::vector<MoveInfo> m_made; ///< but for those that were taken back
    int m_nextMoveId = 0;
    std::optional<int> m_tapped;
    engine::Subscription m_holderTapped;
};

/// In the end a die is left that can't be played.
class TutorialStepNoPossibleMoves final : public TutorialStepMoveCheckers
{
public:
    using TutorialStepMoveCheckers::TutorialStepMoveCheckers;

private:
    engine::Routine AfterLastMove() override;
};

} // namespace table
