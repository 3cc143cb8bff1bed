#pragma once

#include "table/tutorial/CheckersArrowAnimation.h"
#include "table/tutorial/TutorialStepMoveCheckers.h"

namespace table
{

/// An arrow shows the way of each move, and counts its points.
class TutorialStepMoveCheckersWithArrow final : public TutorialStepMoveCheckers
{
public:
    TutorialStepMoveCheckersWithArrow(
        const TutorialTable& table, UITutorialStepWithHand& hand, const TutorialStepData& data);
    ~TutorialStepMoveCheckersWithArrow() override;

    void ClearTable() override;

private:
    void OnHolderSelected(const MoveInfo& move) override;
    engine::Routine BeforeMove() override;
    /// Slow enough to be followed.
    void SetMinAnimationTime(float seconds);

    engine::ObjectRef<CheckersArrowAnimation> m_arrow;
};

} // namespace table
