#include "modules/holidays/widgets/HolidayWidgetData.h"

namespace modules::holidays
{

namespace
{

int LevelsOf(const RewardInfo& stage)
{
    return stage.LevelIndexTo - stage.LevelIndexFrom + 1;
}

/// Levels after the last gift lead nowhere.
HolidayWidgetData DataOf(const SegmentBalance& segment, int level, int wonLevels)
{
    const auto stage = segment.GetRewardInfoByLevelIndex(level);
    if (!stage) return {};

    const auto next = segment.GetRewardInfoByLevelIndex(stage->LevelIndexTo + 1);
    const bool isLast = !next || next->Index == stage->Index;
    return {.Won = std::min(wonLevels - stage->LevelIndexFrom, LevelsOf(*stage)),
        .Levels = LevelsOf(*stage),
        .IsLastGift = isLast,
        .LevelsAfterGift = isLast ? 0 : LevelsOf(*next)};
}

} // namespace

HolidayWidgetData HolidayWidgetData::Now(const SegmentBalance& segment, int currentLevel, bool isWin)
{
    return DataOf(segment, currentLevel, isWin ? segment.LevelCount() : currentLevel);
}

HolidayWidgetData HolidayWidgetData::BeforeLastWin(
    const SegmentBalance& segment, int currentLevel, bool isWin)
{
    const int lastWon = (isWin ? segment.LevelCount() : currentLevel) - 1;
    HolidayWidgetData data = DataOf(segment, lastWon, lastWon);
    data.IsGiftWon = data.Levels > 0 && data.Won + 1 == data.Levels;
    return data;
}

} // namespace modules::holidays
