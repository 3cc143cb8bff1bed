#include "shell/launch/TutorialSceneContext.h"

#include "analytics/AnalyticsController.h"
#include "engine/Type.h"
#include "shell/menu/MenuSceneSettings.h"
#include "table/TableSceneSettings.h"
#include "table/results/WinWindowController.h"

namespace shell
{

namespace
{

constexpr float DelayBeforeOpenWinWindow = 0.5f; // seconds

} // namespace

ui::WindowsManager::Settings TutorialSceneContext::WindowSettings() const
{
    return {table::TableSceneSettings(), MenuSceneSettings()};
}

void TutorialSceneContext::OnLaunched()
{
    StartRoutine(StartTutorial(Windows().Open<table::TutorialWindowController>()));
}

/// When the window has its places.
engine::Routine TutorialSceneContext::StartTutorial(engine::ObjectRef<table::TutorialWindowController> window)
{
    co_await engine::EndOfFrame();
    if (!window) co_return; // the player has left already

    auto& events = core::Need<analytics::AnalyticsController>();
    auto& steps = Owner().Add<table::TutorialInstaller>().Run(
        {core::Need<profile::UserProfileManager>(), core::Need<profile::ExtendedParams>(), m_hints,
            m_loadedDices, core::Need<game::IVibrationController>(), events,
            m_tableWindows.emplace(Windows()), m_rewards},
        *window, Windows());
    m_tutorialFinished = steps.TutorialFinished.Subscribe([this] { StartRoutine(ShowResult()); });
}

engine::Routine TutorialSceneContext::ShowResult()
{
    co_await engine::Seconds(DelayBeforeOpenWinWindow);
    if (!dynamic_cast<table::TutorialWindowController*>(Windows().GetTop()))
        Windows().BackToSelectWindow<table::TutorialWindowController>();
    Windows().Open<table::WinWindowController>();
}

} // namespace shell

template struct engine::Registered<shell::TutorialSceneContext>;
