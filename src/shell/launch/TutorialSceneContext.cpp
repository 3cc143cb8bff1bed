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
    Windows().Open<table::TutorialWindowController>();
    StartRoutine(StartTutorial());
}

/// When the window has its places.
engine::Routine TutorialSceneContext::StartTutorial()
{
    const auto get = []<class T>(std::type_identity<T>) -> T&
    { return *core::ProjectContext::GetInstance<T>(); };

    co_await engine::EndOfFrame();
    auto& events = get(std::type_identity<analytics::AnalyticsController>());
    auto& steps = Owner().Add<table::TutorialInstaller>().Run(
        {get(std::type_identity<profile::UserProfileManager>()),
            get(std::type_identity<profile::ExtendedParams>()), m_hints, m_loadedDices,
            get(std::type_identity<game::IVibrationController>()), events, m_tableWindows.emplace(Windows()),
            m_rewards},
        dynamic_cast<table::TutorialWindowController&>(*Windows().GetTop()), Windows());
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
