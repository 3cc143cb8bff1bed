#pragma once

#include "profile/StoredRecord.h"
#include "profile/UserExperienceLevel.h"
#include "profile/records/TutorialData.h"

namespace profile
{

/// How far the player has been shown the game.
class TutorialSettings
{
    StoredRecord<TutorialData> m_record;

public:
    /// None when the stored number is no level.
    profile::UserExperienceLevel UserExperienceLevel() const;
    void SetUserExperienceLevel(profile::UserExperienceLevel level) { m_experienceLevel = int(level); }
    bool IsInexperiencedPlayer() const;
    bool WasWelcomePopupShown() const;

    Setting<&TutorialData::LastTutorialStep> LastTutorialStep{m_record};
    Setting<&TutorialData::IsFirstOnboardingRound> IsFirstOnboardingRound{m_record};
    Setting<&TutorialData::WasNewOnboardingTutorialShown> WasNewOnboardingTutorialShown{m_record};
    Setting<&TutorialData::AppWasInstalledAfterNewOnboarding> AppWasInstalledAfterNewOnboarding{m_record};

    // What the hints explain once.
    Setting<&TutorialData::WasFirstDicesThrowSituationShown> WasFirstDicesThrowSituationShown{m_record};
    Setting<&TutorialData::WasFirstCheckerInBarSituationShown> WasFirstCheckerInBarSituationShown{m_record};
    Setting<&TutorialData::WasNoAvailableMovesFromBarSituationShown> WasNoAvailableMovesFromBarSituationShown{
        m_record};
    Setting<&TutorialData::WasNoAvailableMovesSituationShown> WasNoAvailableMovesSituationShown{m_record};
    Setting<&TutorialData::WasCanNotUseOneDiceSituationShown> WasCanNotUseOneDiceSituationShown{m_record};
    Setting<&TutorialData::WasDecaClosedSituationShown> WasDecaClosedSituationShown{m_record};
    Setting<&TutorialData::WasGammonSituationShown> WasGammonSituationShown{m_record};
    Setting<&TutorialData::WasVavivodizaSituationShown> WasVavivodizaSituationShown{m_record};
    Setting<&TutorialData::WasMoveWithTwoDicesSituationShown> WasMoveWithTwoDicesSituationShown{m_record};
    Setting<&TutorialData::MoveCheckersFromBoardSituationShownCounter>
        MoveCheckersFromBoardSituationShownCounter{m_record};
    Setting<&TutorialData::MoveCheckersFromBoardSituationLastRoundNumber>
        MoveCheckersFromBoardSituationLastRoundNumber{m_record};

    /// All but the counters of the bearing-off hint.
    void Reset();
    void Save() { m_record.Write(); }

private:
    friend class UserProfileManager;

    Setting<&TutorialData::UserExperienceLevel> m_experienceLevel{m_record};
};

} // namespace profile
