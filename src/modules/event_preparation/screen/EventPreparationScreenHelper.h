#pragma once

#include "modules/event_preparation/PreparationEvent.h"

namespace modules::event_preparation
{

/// A level whose reward the player has won, and not yet seen.
struct EventPreparationAwardedLevelInfo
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
struct EventPreparationLevelData
{
    StageState State = StageState::Locked;
    std::string Text;
    float Progress = 0; ///< of the ring, to 1

    bool operator==(const EventPreparationLevelData&) const = default;
};

struct LevelsPanelData
{
    std::vector<EventPreparationLevelData> Stages;
    int CurrentIndex = 0;
};

/// What the screen shows, as it follows from the event's levels and the player's progress.
struct EventPreparationScreenHelper
{
    static std::vector<std::string> GetOpenedItemIds(PreparationEvent& event);
    static std::vector<EventPreparationAwardedLevelInfo> GetNewAwardedLevels(PreparationEvent& event);

    enum class Progress
    {
        AsItIs,
        Full, ///< the stage of this level is won, and its gift not yet open
    };
    static LevelsPanelData GetDataForLevelsPanel(
        const SegmentBalance& segment, int levelIndex, bool isWin, Progress progress = Progress::AsItIs);
};

} // namespace modules::event_preparation
