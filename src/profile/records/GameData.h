/*
 * Defines the stored record of options and counters, together with the small struct that gives two
 * of those counters their first values. The wrapper makes a record through its create function,
 * which by default calls the constructor without arguments. The start counts therefore reach a new
 * record only if the wrapper is given a create function that passes them.
 */
#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

/// What uses a new player begins with.
struct StartCounts
{
    std::int32_t Undo = 0;
    std::int32_t AutoComplete = 0;
};

/// The player's options and long-lived counters.
struct GameData
{
    // Has to be spelled out, because the constructor below would otherwise suppress it and the
    // wrapper's default create function couldn't compile.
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
    // A new record has -1 here, as in BotDifficulty, RerollsCount and TargetPointsRegular, so
    // check for it before using the value as an index or a count.
    std::int32_t AvatarId = -1;
    std::int32_t CountOpenIntro = 0;
    bool IsHadZendeskTicket = false;
    std::int32_t BotDifficulty = -1;
    std::int32_t RerollsCount = -1;
    std::int32_t LevelsCounter = 0;
    // The 0 holds only for the default constructor; StartCounts replaces it here and in
    // AutoCompleteCount.
    std::int32_t UndoCount = 0;
    std::int32_t AutoCompleteCount = 0;
    std::int32_t BotDifficultyForModulesLevels = 0;
    std::vector<std::int32_t> LastDefaultLevelsDifficulties;
    bool IsAdsEnabled = true;
    std::int32_t TargetPointsRegular = -1;
    bool IsCubeActivatedRegular = false;

    static constexpr std::string_view FileName = "GameData";
    // Field numbers run from 0 to 17, so a new member takes 18.
    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 7;
    // These numbers are stored: never reuse one.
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

} // namespace profile
