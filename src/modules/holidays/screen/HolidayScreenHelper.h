#pragma once

#include "modules/holidays/Holiday.h"

namespace modules::holidays
{

/// A level whose reward the player has won, and not yet seen.
struct HolidayAwardedLevelInfo
{
    int LevelIndex = 0;
    std::vector<std::string> HideItemIds;
    std::vector<std::string> ShowItemIds;
    std::vector<std::string> FinalHideItemIds;
};

enum class StageState
{
    Completed = 0,
    Current = 1,
    Locked = 2,
    CompletedLast = 3, ///< all is won
};

/// What the strip shows of a stage.
struct HolidayLevelData
{
    StageState State = StageState::Locked;
    std::string Text;
    float Progress = 0; ///< of the ring, to 1

    bool operator==(const HolidayLevelData&) const = default;
};

struct LevelsPanelData
{
    std::vector<HolidayLevelData> Stages;
    int CurrentIndex = 0;
};

/// What the screen shows, as it follows from the event's levels and the player's progress.
struct HolidayScreenHelper
{
    static std::vector<std::string> GetOpenedItemIds(Holiday& event);
    static std::vector<HolidayAwardedLevelInfo> GetNewAwardedLevels(Holiday& event);

    enum class Progress
    {
        AsItIs,
        Full, ///< the stage of this level is won, and its gift not yet open
    };
    static LevelsPanelData GetDataForLevelsPanel(
        const SegmentBalance& segment, int levelIndex, bool isWin, Progress progress = Progress::AsItIs);
};

} // namespace modules::holidays
