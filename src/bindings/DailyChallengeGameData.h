#pragma once

#include "game/GameData.h"
#include "modules/daily_challenge/DailyChallengeDataController.h"

namespace bindings
{

/// A day's level. All that happens in it counts for that day, also after midnight.
class DailyChallengeGameData final : public game::DefaultGameData
{
public:
    DailyChallengeGameData(
        modules::daily_challenge::DailyChallengeDataController& progress, engine::DateTime day);

    game::GameModeType Mode() const override { return game::GameModeType::DailyChallenge; }
    void SetSaveKey(profile::UserProfileManager& profile) const override;
    std::string_view AnalyticsName() const override { return "daily"; }
    std::optional<std::string_view> AnalyticsPlacement() const override { return "dc_calendar"; }
    int RateUsPlacement() const override { return 1; }

    void UpdateLevelProgress() override { Report(LevelProgress); }
    void WinLevel() override { Report(LevelProgress); }
    /// The next attempt begins anew.
    void LoseLevel() override { Report(0); }

private:
    void Report(float progress) { m_progress.UpdateProgressForDay(m_day, progress); }

    modules::daily_challenge::DailyChallengeDataController& m_progress;
    engine::DateTime m_day;
};

} // namespace bindings
