#pragma once

#include "persistence/records/Fields.h"

#include <cstdint>
#include <vector>

namespace profile
{

using persistence::Array;
using persistence::Field;

// Numbers of fields, classes and containers are stored: never reuse one.

/// What uses a new player begins with.
struct StartCounts
{
    std::int32_t Undo = 0;
    std::int32_t AutoComplete = 0;
};

/// The player's options and long-lived counters.
struct GameData
{
    GameData() = default;
    explicit GameData(const StartCounts& counts)
        : UndoCount(counts.Undo), AutoCompleteCount(counts.AutoComplete)
    {
    }

    std::int32_t TotalLevelAttempts = 0;
    bool IsTutorialCompleted = false;
    bool IsAutoLockActivated = false;
    bool IsSoundsEnabled = true;
    bool IsVibrationsEnabled = false;
    std::int32_t AvatarId = -1;
    std::int32_t CountOpenIntro = 0;
    bool IsHadZendeskTicket = false;
    std::int32_t BotDifficulty = -1;
    std::int32_t RerollsCount = -1;
    std::int32_t LevelsCounter = 0;
    std::int32_t UndoCount = 0;
    std::int32_t AutoCompleteCount = 0;
    std::int32_t BotDifficultyForModulesLevels = 0;
    std::vector<std::int32_t> LastDefaultLevelsDifficulties;
    bool IsAdsEnabled = true;
    std::int32_t TargetPointsRegular = -1;
    bool IsCubeActivatedRegular = false;

    static constexpr std::string_view FileName = "GameData";
    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 7;
    using Fields =
        std::tuple<Field<0, &GameData::TotalLevelAttempts>, Field<1, &GameData::IsTutorialCompleted>,
            Field<2, &GameData::IsAutoLockActivated>, Field<3, &GameData::IsSoundsEnabled>,
            Field<4, &GameData::IsVibrationsEnabled>, Field<5, &GameData::AvatarId>,
            Field<6, &GameData::CountOpenIntro>, Field<7, &GameData::IsHadZendeskTicket>,
            Field<8, &GameData::BotDifficulty>, Field<9, &GameData::RerollsCount>,
            Field<10, &GameData::LevelsCounter>, Field<11, &GameData::UndoCount>,
            Field<12, &GameData::AutoCompleteCount>, Field<13, &GameData::BotDifficultyForModulesLevels>,
            Field<14, &GameData::LastDefaultLevelsDifficulties>, Field<15, &GameData::IsAdsEnabled>,
            Field<16, &GameData::TargetPointsRegular>, Field<17, &GameData::IsCubeActivatedRegular>>;
};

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

/// Running numbers for analytics.
struct AnalyticsData
{
    std::int32_t TutorialNumber = 0;
    std::int32_t LevelNum = 0;
    std::int32_t GameNumberComplete = 0;
    std::int32_t MatchNumberComplete = 0;
    std::int32_t SettingsNumber = 0;

    static constexpr std::string_view FileName = "AnalyticsData";
    static constexpr std::uint16_t ContainerId = 6;
    static constexpr std::uint8_t ClassId = 10;
    using Fields = std::tuple<Field<0, &AnalyticsData::TutorialNumber>, Field<1, &AnalyticsData::LevelNum>,
        Field<2, &AnalyticsData::GameNumberComplete>, Field<3, &AnalyticsData::MatchNumberComplete>,
        Field<4, &AnalyticsData::SettingsNumber>>;
};

/// The state of the controlled dice and of the first-move choice, across games.
struct ControlledRandomData
{
    std::int32_t FirstMoveWinner = 0;
    std::int32_t FirstMoveWonGamesInARow = 0;
    std::int32_t UserMoveInDoubletsCycleIndex = 0;
    std::int32_t UserGrantedDoubletInCycleIndex = 0;
    std::int32_t OpponentMoveInDoubletsCycleIndex = 0;
    std::int32_t OpponentGrantedDoubletInCycleIndex = 0;
    std::int32_t UserDoubleDiceCount = 0;
    std::int32_t OpponentDoubleDiceCount = 0;
    std::int32_t RoundsAfterFirstDoubleMoveCount = 0;

    static constexpr std::string_view FileName = "ControlledRandomData";
    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 17;
    using Fields = std::tuple<Field<0, &ControlledRandomData::FirstMoveWinner>,
        Field<1, &ControlledRandomData::FirstMoveWonGamesInARow>,
        Field<2, &ControlledRandomData::UserMoveInDoubletsCycleIndex>,
        Field<3, &ControlledRandomData::UserGrantedDoubletInCycleIndex>,
        Field<4, &ControlledRandomData::OpponentMoveInDoubletsCycleIndex>,
        Field<5, &ControlledRandomData::OpponentGrantedDoubletInCycleIndex>,
        Field<6, &ControlledRandomData::UserDoubleDiceCount>,
        Field<7, &ControlledRandomData::OpponentDoubleDiceCount>,
        Field<8, &ControlledRandomData::RoundsAfterFirstDoubleMoveCount>>;
};

/// With the ids that an older version gave it.
struct ControlledRandomDataForMigration : ControlledRandomData
{
    static constexpr std::uint16_t ContainerId = 12;
    static constexpr std::uint8_t ClassId = 18;
};

struct RollButtonData
{
    bool WasTutorialCompleted = false;

    static constexpr std::string_view FileName = "RollButtonData";
    static constexpr std::uint16_t ContainerId = 12;
    static constexpr std::uint8_t ClassId = 18;
    using Fields = std::tuple<Field<0, &RollButtonData::WasTutorialCompleted>>;
};

/// With the ids that an older version gave it.
struct RollButtonDataForMigration : RollButtonData
{
    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 17;
};

struct NoOnePointGameData
{
    bool WasFirstGameStarted = false;

    static constexpr std::string_view FileName = "NoOnePointGameData";
    static constexpr std::uint16_t ContainerId = 14;
    static constexpr std::uint8_t ClassId = 20;
    using Fields = std::tuple<Field<0, &NoOnePointGameData::WasFirstGameStarted>>;
};

struct MigrationData
{
    std::int32_t UserProfileBeforeInitMigrationVersion = 0;
    std::int32_t UserProfileAfterInitMigrationVersion = 0;
    /// Kept as it was read.
    bool Reserved = false;

    static constexpr std::string_view FileName = "MigrationData";
    static constexpr std::uint16_t ContainerId = 17;
    static constexpr std::uint8_t ClassId = 23;
    using Fields = std::tuple<Field<0, &MigrationData::UserProfileBeforeInitMigrationVersion>,
        Field<1, &MigrationData::UserProfileAfterInitMigrationVersion>, Field<2, &MigrationData::Reserved>>;
};

struct NotificationData
{
    static constexpr std::int32_t DefaultEncodedIndices = -1;

    std::int32_t EncodedIndices = DefaultEncodedIndices;

    static constexpr std::string_view FileName = "NotificationData";
    static constexpr std::uint16_t ContainerId = 7;
    static constexpr std::uint8_t ClassId = 13;
    using Fields = std::tuple<Field<0, &NotificationData::EncodedIndices>>;
};

} // namespace profile
