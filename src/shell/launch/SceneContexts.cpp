#include "shell/launch/SceneContexts.h"

#include "bindings/LiveModules.h"
#include "engine/Type.h"
#include "profile/ExtendedParams.h"
#include "profile/GameSettings.h"
#include "profile/UserProfileManager.h"
#include "shell/action_sheet/ActionSheetWindowController.h"
#include "shell/menu/MainMenuWindowController.h"
#include "shell/menu/MenuSceneSettings.h"
#include "shell/notifications/NotificationsController.h"
#include "table/TableSceneSettings.h"
#include "table/window/SplashWindowController.h"
#include "ui/SceneHelper.h"

namespace shell
{

using core::ProjectContext;
using ui::ProjectScenes;
using ui::SceneHelper;

namespace
{

constexpr float DelayBeforeLoadNextScene = 1; // seconds

} // namespace

void GdprSceneContext::OnLaunched()
{
    StartRoutine(WaitForPermission());
}

engine::Routine GdprSceneContext::WaitForPermission()
{
    const auto* notifications = ProjectContext::GetInstance<NotificationsController>();
    while (notifications && !notifications->IsPermissionResolved())
        co_await engine::NextFrame();
    SceneHelper::LoadScene(ProjectScenes::Bootstrap);
}

ui::WindowsManager::Settings BootstrapSceneContext::WindowSettings() const
{
    return {table::TableSceneSettings()};
}

void BootstrapSceneContext::OnLaunched()
{
    Windows().Open<table::SplashWindowController>();
    StartRoutine(LoadNextScene());
}

engine::Routine BootstrapSceneContext::LoadNextScene()
{
    co_await engine::Seconds(DelayBeforeLoadNextScene);
    const bool isTaughtElsewhere = core::Need<profile::ExtendedParams>().IsNewOnboardingEnabled();
    const auto& settings = core::Need<profile::UserProfileManager>().GameSettings;
    const bool isLearned = settings.IsTutorialCompleted || isTaughtElsewhere;
    SceneHelper::LoadScene(isLearned ? ProjectScenes::Menu : ProjectScenes::Tutorial);
}

ui::WindowsManager::Settings MenuSceneContext::WindowSettings() const
{
    return bindings::WithSharedSettings(
        {MenuSceneSettings(), table::TableSceneSettings(), ActionSheetSceneSettings()});
}

void MenuSceneContext::OnLaunched()
{
    Windows().Open<MainMenuWindowController>();
}

} // namespace shell

template struct engine::Registered<shell::GdprSceneContext>;
template struct engine::Registered<shell::BootstrapSceneContext>;
template struct engine::Registered<shell::MenuSceneContext>;
