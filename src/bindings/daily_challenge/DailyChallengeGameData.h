#pragma once

#include "engine/DateTime.h"
#include "game/GameData.h"

namespace bindings
{

class DailyChallengeAppStateSender;

/// A day's level. All that happens in it counts for that day, also after midnight.
class DailyChallengeGameData final : public game::DefaultGameData
{
public:
    DailyChallengeGameData(DailyChallengeAppStateSender& sender, engine::DateTime day);

    game::GameModeType Mode() const override { return game::GameModeType::DailyChallenge; }
    void SetSaveKey(profile::UserProfileManager& profile) const override;
    std::string_view AnalyticsName() const override { return "daily"; }
    std::optional<std::string_view> AnalyticsPlacement() const override;
    int RateUsPlacement() const override { return 1; }

    void StartLevel() override;
    void UpdateLevelProgress() override;
    void WinLevel() override;
    /// The next attempt begins anew.
    void LoseLevel() override;

    bool OpenWinWindow(const game::WinWindowSettings& settings) override;
    bool OpenLoseWindow(const game::WinWindowSettings& settings) override;
    bool ReturnToModule(ui::IWindowsManager& menu) override;

private:
    DailyChallengeAppStateSender& m_sender;
    engine::DateTime m_day;
};

} // namespace bindings
