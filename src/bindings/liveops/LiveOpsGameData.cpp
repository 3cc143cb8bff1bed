#include "bindings/liveops/LiveOpsGameData.h"

#include "bindings/LevelWinWindowController.h"
#include "core/di/ProjectContext.h"
#include "profile/RoundSettings.h"
#include "profile/UserProfileManager.h"
#include "ui/SceneHelper.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using modules::liveops::LiveOpsScreenPlacement;

LiveOpsGameData::LiveOpsGameData(
    modules::liveops::LiveOpsController& liveOps, profile::UserProfileManager& profile, int levelId)
    : DefaultGameData(levelId), m_liveOps(liveOps), m_profile(profile)
{
}

void LiveOpsGameData::SetSaveKey(profile::UserProfileManager& profile) const
{
    profile.SetLiveOpsSaveKey(Id());
}

/// Another try follows a lost level.
std::optional<std::string_view> LiveOpsGameData::AnalyticsPlacement() const
{
    const bool isAnotherTry = ui::SceneHelper::Current().PrevScene() == ui::ProjectScenes::Game;
    return isAnotherTry ? "lose_screen_lo" : "liveops_screen";
}

int LiveOpsGameData::Time1S() const
{
    return m_profile.RoundSettings.Time1S;
}

/// What is won is told by `WinLevel` alone.
void LiveOpsGameData::UpdateLevelProgress()
{
    if (LevelProgress < 1) m_liveOps.Levels.OnLiveOpsLevelProgressChanged(Id(), LevelProgress);
}

void LiveOpsGameData::WinLevel()
{
    m_liveOps.Levels.OnLevelFinish(Id(), Time1S());
}

void LiveOpsGameData::LoseLevel()
{
    m_liveOps.Levels.OnLevelFailed(Id(), LevelProgress, Time1S());
}

bool LiveOpsGameData::OpenWinWindow(const game::WinWindowSettings& settings)
{
    LevelWinSettings level{.Result = settings, .Module = "lo"};
    if (const auto* event = m_liveOps.CurrentEvent(); event && event->Resources().ResourcePack)
    {
        const auto& data = event->Resources().BundleData;
        level.EventColours = {data.EventBottomColor, data.EventTopColor, data.EventBottomColor};
    }
    auto& windows = core::Need<ui::WindowsManager>();
    windows.CloseAll();
    windows.OpenWith<LevelWinWindowController>(level);
    return true;
}

bool LiveOpsGameData::OpenLoseWindow(const game::WinWindowSettings& settings)
{
    LevelProgress = 0;
    UpdateLevelProgress();
    return OpenWinWindow(settings);
}

bool LiveOpsGameData::ReturnToModule(ui::IWindowsManager& menu)
{
    const bool isOpen =
        m_liveOps.Screens.OpenLiveOpsEventScreen(LevelProgress <= 0  ? LiveOpsScreenPlacement::LoseScreen
                                                 : LevelProgress < 1 ? LiveOpsScreenPlacement::GameScreen
                                                                     : LiveOpsScreenPlacement::WinScreen);
    if (isOpen) menu.CloseAll();
    return isOpen;
}

} // namespace bindings
