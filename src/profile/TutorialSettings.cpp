#include "profile/TutorialSettings.h"

#include "engine/EnumNames.h"

namespace profile
{

profile::UserExperienceLevel TutorialSettings::UserExperienceLevel() const
{
    const auto level = profile::UserExperienceLevel(m_experienceLevel.Get());
    return engine::NameOf(level).empty() ? profile::UserExperienceLevel::None : level;
}

bool TutorialSettings::IsInexperiencedPlayer() const
{
    const auto level = UserExperienceLevel();
    return level == profile::UserExperienceLevel::NeverPlayed ||
           level == profile::UserExperienceLevel::TriedToPlay;
}

bool TutorialSettings::WasWelcomePopupShown() const
{
    return UserExperienceLevel() != profile::UserExperienceLevel::None;
}

void TutorialSettings::Reset()
{
    TutorialData& data = m_record.Change();
    TutorialData fresh;
    fresh.MoveCheckersFromBoardSituationShownCounter = data.MoveCheckersFromBoardSituationShownCounter;
    fresh.MoveCheckersFromBoardSituationLastRoundNumber = data.MoveCheckersFromBoardSituationLastRoundNumber;
    data = fresh;
    m_record.Write();
}

} // namespace profile
