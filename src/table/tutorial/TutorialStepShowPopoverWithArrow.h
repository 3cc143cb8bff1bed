#pragma once

#include "table/tutorial/FirstStepArrowAnimationView.h"
#include "table/tutorial/TutorialStepBase.h"

namespace table
{

/// Shows which way the checkers go: an arrow runs round the board, and the home board lights up.
class TutorialStepShowPopoverWithArrow final : public TutorialStepBase
{
public:
    using TutorialStepBase::TutorialStepBase;

    engine::Routine Run() override;
    void ClearTable() override;

private:
    void HideArrow();

    engine::ObjectRef<FirstStepArrowAnimationView> m_arrow;
    engine::ObjectRef<engine::CanvasGroup> m_light;
};

} // namespace table
