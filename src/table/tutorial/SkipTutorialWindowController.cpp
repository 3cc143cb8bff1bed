/*
 * Handles the two answers of the skip window. Confirming reports the skip, marks the tutorial as
 * completed and loads the menu; declining goes back to the tutorial.
 */
#include "table/tutorial/SkipTutorialWindowController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "profile/GameSettings.h"
#include "ui/SceneHelper.h"

namespace table
{

void SkipTutorialWindowController::SendSkip(int stepOrder)
{
    core::Need<analytics::AnalyticsController>().SendGTutorialAction(
        profile::UserExperienceLevel::None, stepOrder, "skip");
}

void SkipTutorialWindowController::OnSubscribe()
{
    // An empty handler keeps Escape from doing anything while the window is open. OnUnsubscribe
    // takes it away again.
    Manager().SetOnEscape([] {});
    GetViewAs().SubscribeOnce(
        [this]
        {
            SendSkip(m_settings.StepOrder);
            core::Need<profile::UserProfileManager>().GameSettings.IsTutorialCompleted = true;
            ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
        },
        [this] { Manager().Back(); });
}

} // namespace table

template struct engine::Registered<table::SkipTutorialWindowView>;
