#include "game/GameRules.h"

#include "profile/GameSettings.h"
#include "profile/TutorialSettings.h"
#include "profile/UserProfileManager.h"

namespace game
{

bool GameRules::AreMovesDieByDie() const
{
    return m_profile.TutorialSettings.AppWasInstalledAfterNewOnboarding;
}

bool GameRules::AreDicesJoined() const
{
    return !m_profile.TutorialSettings.IsInexperiencedPlayer() || m_profile.GameSettings.LevelsCounter > 1;
}

bool GameRules::IsSecondHitAllowed() const
{
    return m_profile.TutorialSettings.WasFirstCheckerInBarSituationShown;
}

bool GameRules::HasAutocomplete() const
{
    const auto& tutorial = m_profile.TutorialSettings;
    return !tutorial.IsFirstOnboardingRound || !tutorial.IsInexperiencedPlayer();
}

OpeningThrow GameRules::Opening() const
{
    const auto& tutorial = m_profile.TutorialSettings;
    if (!tutorial.IsInexperiencedPlayer()) return OpeningThrow::ByChance;
    if (!tutorial.WasMoveWithTwoDicesSituationShown && AreDicesJoined()) return OpeningThrow::ThreeAndOne;
    return tutorial.WasFirstDicesThrowSituationShown ? OpeningThrow::ByChance : OpeningThrow::UserWins;
}

} // namespace game
