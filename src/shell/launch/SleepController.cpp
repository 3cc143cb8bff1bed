#include "shell/launch/SleepController.h"

#include "core/di/GlobalContext.h"
#include "engine/Host.h"
#include "engine/Type.h"
#include "platform/Application.h"
#include "profile/GameSettings.h"
#include "ui/SceneHelper.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

using native_bridge::VellAppState;
using ui::ProjectScenes;
using ui::SceneHelper;

void SleepController::Init(const native_bridge::IConfigController& config,
    native_bridge::IVellAppController& app, profile::UserProfileManager& profile)
{
    m_config = &config;
    m_profile = &profile;
    m_appStateChanged =
        app.AppStateChanged().Subscribe([this](VellAppState state) { OnAppStateChanged(state); });
}

void SleepController::OnAppStateChanged(VellAppState state)
{
    if (state == m_previousState) return;

    m_previousState = state;
    const engine::DateTime now = GetHost().WorldClock().UtcNow();
    if (state == VellAppState::background)
    {
        m_enterInBackgroundTime = now;
        m_splash->SetActive(true);
        return;
    }
    if (now.SecondsSince(m_enterInBackgroundTime) > Timeout() && CanLeaveCurrentScene())
        SceneHelper::LoadScene(ProjectScenes::Menu);
    m_splash->SetActive(false);
}

double SleepController::Timeout() const
{
    constexpr int DefaultTimeout = 900; // seconds
    return m_config->GetConfigValue("main_menu_timeout", DefaultTimeout);
}

/// Not from a result that the player hasn't seen.
bool SleepController::CanLeaveCurrentScene() const
{
    const ProjectScenes scene = SceneHelper::Current().CurrentScene();
    const bool isLeftAtAll = scene == ProjectScenes::Game || (scene == ProjectScenes::Tutorial &&
                                                                 m_profile->GameSettings.IsTutorialCompleted);
    if (!isLeftAtAll) return false;

    const auto* windows = core::GlobalContext::Current().GetInstance<ui::WindowsManager>();
    // The table still stands below a module's own window, such as the calendar after a win.
    if (ui::WindowsManager::FindOnTop() && (!windows || !windows->GetTop())) return false;

    constexpr std::array Results = {
        "win_screen", "lo_win_screen", "events_core_win_screen", "dc_win_screen", "dc_lose_screen"};
    return !windows ||
           std::ranges::none_of(Results, [&](std::string_view id) { return windows->IsOpened(id); });
}

ScreenSleepTimeoutController::ScreenSleepTimeoutController(profile::UserProfileManager& profile)
    : m_windowOpened(ui::WindowsManager::OfAll().OpenWindow.Subscribe(
          [&profile](ui::IWindowController& window, ui::IWindowsManager&)
          {
              const std::string screen = window.ScreenId();
              const bool isPlaying = screen == "game_screen" || screen == "tutorial";
              platform::Application::Current().SetKeepsScreenOn(
                  isPlaying && !profile.GameSettings.IsAutoLockActivated);
          }))
{
}

} // namespace shell

template struct engine::Registered<shell::SleepController>;
