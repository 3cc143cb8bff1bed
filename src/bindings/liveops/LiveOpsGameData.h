#pragma once

#include "game/GameData.h"
#include "modules/liveops/LiveOpsController.h"

namespace bindings
{

/// A level of the map or the postcards.
class LiveOpsGameData final : public game::DefaultGameData
{
public:
    /// The level's id is the seed of its board.
    LiveOpsGameData(
        modules::liveops::LiveOpsController& liveOps, profile::UserProfileManager& profile, int levelId);

    game::GameModeType Mode() const override { return game::GameModeType::LiveOps; }
    void SetSaveKey(profile::UserProfileManager& profile) const override;
    std::string_view AnalyticsName() const override { return "live_ops"; }
    std::optional<std::string_view> AnalyticsPlacement() const override;
    int RateUsPlacement() const override { return 2; }

    void StartLevel() override { m_liveOps.Levels.OnLiveOpsLevelStarted(Id()); }
    void UpdateLevelProgress() override;
    void WinLevel() override;
    void LoseLevel() override;
    bool OpenWinWindow(const game::WinWindowSettings& settings) override;
    /// The next attempt begins anew.
    bool OpenLoseWindow(const game::WinWindowSettings& settings) override;
    bool ReturnToModule(ui::IWindowsManager& menu) override;

private:
    std::string Id() const { return std::to_string(LevelId); }
    int Time1S() const;

    modules::liveops::LiveOpsController& m_liveOps;
    profile::UserProfileManager& m_profile;
};

} // namespace bindings
