#include "modules/event_preparation/widgets/EventPreparationWidgetData.h"

namespace modules::event_preparation
{

namespace
{

int LevelsOf(const RewardInfo& stage)
{
    return stage.LevelIndexTo - stage.LevelIndexFrom + 1;
}

/// Levels after the last gift lead nowhere.
EventPreparationWidgetData DataOf(const SegmentBalance& segment, int level, int wonLevels)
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

EventPreparationWidgetData EventPreparationWidgetData::Now(
    const SegmentBalance& segment, int currentLevel, bool isWin)
{
    return DataOf(segment, currentLevel, isWin ? segment.LevelCount() : currentLevel);
}

EventPreparationWidgetData EventPreparationWidgetData::BeforeLastWin(
    const SegmentBalance& segment, int currentLevel, bool isWin)
{
    const int lastWon = (isWin ? segment.LevelCount() : currentLevel) - 1;
    EventPreparationWidgetData data = DataOf(segment, lastWon, lastWon);
    data.IsGiftWon = data.Levels > 0 && data.Won + 1 == data.Levels;
    return data;
}

} // namespace modules::event_preparation
