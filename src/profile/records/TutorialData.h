#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

/// How far the player has been shown the game.
struct TutorialData
{
    std::int32_t UserExperienceLevel = 0;
    std::int32_t LastTutorialStep = -1;
    bool WasNewOnboardingTutorialShown = false;
    bool IsFirstOnboardingRound = false;
    bool WasFirstDicesThrowSituationShown = false;
    bool WasFirstCheckerInBarSituationShown = false;
    bool WasNoAvailableMovesFromBarSituationShown = false;
    bool WasNoAvailableMovesSituationShown = false;
    bool WasCanNotUseOneDiceSituationShown = false;
    bool WasDecaClosedSituationShown = false;
    bool WasGammonSituationShown = false;
    bool WasVavivodizaSituationShown = false;
    bool WasMoveWithTwoDicesSituationShown = false;
    bool AppWasInstalledAfterNewOnboarding = false;
    std::int32_t MoveCheckersFromBoardSituationShownCounter = 0;
    std::int32_t MoveCheckersFromBoardSituationLastRoundNumber = 0;

    static constexpr std::string_view FileName = "TutorialData";
    static constexpr std::uint16_t ContainerId = 2;
    static constexpr std::uint8_t ClassId = 6;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &TutorialData::UserExperienceLevel>,
        Field<1, &TutorialData::LastTutorialStep>, Field<2, &TutorialData::WasNewOnboardingTutorialShown>,
        Field<3, &TutorialData::IsFirstOnboardingRound>,
        Field<4, &TutorialData::WasFirstDicesThrowSituationShown>,
        Field<5, &TutorialData::WasFirstCheckerInBarSituationShown>,
        Field<6, &TutorialData::WasNoAvailableMovesFromBarSituationShown>,
        Field<7, &TutorialData::WasNoAvailableMovesSituationShown>,
        Field<8, &TutorialData::WasCanNotUseOneDiceSituationShown>,
        Field<9, &TutorialData::WasDecaClosedSituationShown>,
        Field<10, &TutorialData::WasGammonSituationShown>,
        Field<11, &TutorialData::WasVavivodizaSituationShown>,
        Field<12, &TutorialData::WasMoveWithTwoDicesSituationShown>,
        Field<13, &TutorialData::AppWasInstalledAfterNewOnboarding>,
        Field<14, &TutorialData::MoveCheckersFromBoardSituationShownCounter>,
        Field<15, &TutorialData::MoveCheckersFromBoardSituationLastRoundNumber>>;
};

} // namespace profile
