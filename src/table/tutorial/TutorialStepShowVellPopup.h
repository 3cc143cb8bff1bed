#pragma once

#include "table/tutorial/TutorialStepBase.h"

namespace table
{

/// A message that waits for its one button.
class TutorialStepShowVellPopup final : public TutorialStepBase
{
public:
    using TutorialStepBase::TutorialStepBase;

    engine::Routine Run() override;
    void ClearTable() override;
};

} // namespace table
