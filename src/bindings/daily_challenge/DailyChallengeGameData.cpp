#include "bindings/daily_challenge/DailyChallengeGameData.h"

#include "bindings/daily_challenge/DailyChallengeAppStateSender.h"
#include "bindings/daily_challenge/DailyChallengeLevelsManager.h"
#include "profile/UserProfileManager.h"
#include "ui/SceneHelper.h"

#include <fmt/format.h>

namespace bindings
{

DailyChallengeGameData::DailyChallengeGameData(DailyChallengeAppStateSender& sender, engine::DateTime day)
    : DefaultGameData(DailyChallengeLevelsManager::LevelFor(day.Calendar().Month, day.Calendar().Day)),
      m_sender(sender), m_day(day)
{
}

void DailyChallengeGameData::SetSaveKey(profile::UserProfileManager& profile) const
{
    const auto date = m_day.Calendar();
    profile.SetDcSaveKey(fmt::format("{}_{}_{}", date.Day, date.Month, date.Year));
}

std::optional<std::string_view> DailyChallengeGameData::AnalyticsPlacement() const
{
    const auto& scenes = ui::SceneHelper::Current();
    const bool isAnotherTry =
        scenes.PrevScene() == ui::ProjectScenes::Game && scenes.PrevSceneWindow() == "dc_lose_screen";
    return isAnotherTry ? "dc_lose_screen" : "dc_calendar";
}

void DailyChallengeGameData::StartLevel()
{
    m_sender.OnLevelStarted(m_day, LevelProgress);
}

void DailyChallengeGameData::UpdateLevelProgress()
{
    m_sender.OnLevelProgressChanged(m_day, LevelProgress);
}

void DailyChallengeGameData::WinLevel()
{
    m_sender.OnLevelCompleted(m_day, LevelProgress);
}

void DailyChallengeGameData::LoseLevel()
{
    m_sender.OnLevelFailed(m_day, LevelProgress);
    m_sender.OnLevelProgressChanged(m_day, 0);
}

bool DailyChallengeGameData::OpenWinWindow(const game::WinWindowSettings& settings)
{
    return m_sender.OpenResult(m_day, 1, settings.Widgets);
}

bool DailyChallengeGameData::OpenLoseWindow(const game::WinWindowSettings& settings)
{
    LevelProgress = 0;
    return m_sender.OpenResult(m_day, 0, settings.Widgets);
}

bool DailyChallengeGameData::ReturnToModule(ui::IWindowsManager&)
{
    return HasLevelProgress() && m_sender.ReturnToCalendar();
}

} // namespace bindings
