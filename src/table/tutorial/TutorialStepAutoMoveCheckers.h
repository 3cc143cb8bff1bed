#pragma once

#include "table/tutorial/TutorialStepMoveCheckersBase.h"

namespace table
{

/// The opponent throws and moves, at its usual pace.
class TutorialStepAutoMoveCheckers : public TutorialStepMoveCheckersBase
{
public:
    using TutorialStepMoveCheckersBase::TutorialStepMoveCheckersBase;

    engine::Routine Run() override;

protected:
    virtual engine::Routine BeforeMoves();
};

/// First a text explains what is seen.
class TutorialStepAutoMoveCheckersWithPopover final : public TutorialStepAutoMoveCheckers
{
public:
    using TutorialStepAutoMoveCheckers::TutorialStepAutoMoveCheckers;

private:
    engine::Routine BeforeMoves() override;
};

} // namespace table
