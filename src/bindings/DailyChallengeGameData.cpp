#include "bindings/DailyChallengeGameData.h"

#include "bindings/DailyChallengeLevelsManager.h"
#include "profile/UserProfileManager.h"

#include <fmt/format.h>

namespace bindings
{

DailyChallengeGameData::DailyChallengeGameData(
    modules::daily_challenge::DailyChallengeDataController& progress, engine::DateTime day)
    : DefaultGameData(DailyChallengeLevelsManager::LevelFor(day.Calendar().Month, day.Calendar().Day)),
      m_progress(progress), m_day(day)
{
}

void DailyChallengeGameData::SetSaveKey(profile::UserProfileManager& profile) const
{
    const auto date = m_day.Calendar();
    profile.SetDcSaveKey(fmt::format("{}_{}_{}", date.Day, date.Month, date.Year));
}

} // namespace bindings
