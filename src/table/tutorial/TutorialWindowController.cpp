#include "table/tutorial/TutorialWindowController.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/TextOf.h"
#include "profile/GameSettings.h"
#include "table/tutorial/SkipTutorialWindowController.h"
#include "ui/SceneHelper.h"

namespace table
{

void TutorialWindowController::ShowSteps(TutorialStepsController& steps)
{
    m_isInstalled = true;
    m_stepsSubscriptions.Listen(steps.RunStep,
        [this](const TutorialStepEventData& data)
        {
            m_currentStepOrder = data.StepOrder;
            const std::string description = fmt::format("tutorial_step_{}", data.StepId);
            GetViewAs().SetStepTexts(
                localization::TextOf("tutorial_steps_format", data.StepOrder, data.StepsCount), description);
        });
    m_stepsSubscriptions.Listen(steps.TutorialFinished, [this] { m_isGameFinished = true; });
    GetViewAs().SetContentVisible(true);
}

void TutorialWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    GetViewAs().SetContentVisible(m_isInstalled);
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void TutorialWindowController::OnSubscribe()
{
    m_skipClicked = GetViewAs().SkipButton().Clicked.Subscribe([this] { Skip(); });
}

/// Who has seen it before may leave at once.
void TutorialWindowController::Skip()
{
    if (m_isGameFinished) return;

    if (!core::Need<profile::UserProfileManager>().GameSettings.IsTutorialCompleted)
    {
        Manager().OpenWith<SkipTutorialWindowController>(
            SkipTutorialWindowSettings{m_currentStepOrder}, true);
        return;
    }
    SkipTutorialWindowController::SendSkip(m_currentStepOrder);
    ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
}

} // namespace table

template struct engine::Registered<table::TutorialWindowView>;
