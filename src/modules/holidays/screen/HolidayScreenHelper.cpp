#include "modules/holidays/screen/HolidayScreenHelper.h"

#include <fmt/format.h>

namespace modules::holidays
{

std::vector<std::string> HolidayScreenHelper::GetOpenedItemIds(Holiday& event)
{
    const SegmentBalance* segment = event.Segment();
    return segment ? segment->GetItemsAfterLevel(event.LastAwardedLevelIndex()) : std::vector<std::string>();
}

std::vector<HolidayAwardedLevelInfo> HolidayScreenHelper::GetNewAwardedLevels(Holiday& event)
{
    std::vector<HolidayAwardedLevelInfo> awarded;
    const SegmentBalance* segment = event.Segment();
    if (!segment) return awarded;

    const int end = event.CurrentLevelIndex() + (event.Has(HolidayFlags::IsWin) ? 1 : 0);
    for (int index = event.LastAwardedLevelIndex() + 1; index < end; ++index)
    {
        const LevelBalance* level = segment->FindLevel(index);
        if (level && level->HasReward())
            awarded.push_back({index, level->HideItemIds, level->ShowItemIds, level->FinalHideItemIds});
    }
    return awarded;
}

LevelsPanelData HolidayScreenHelper::GetDataForLevelsPanel(
    const SegmentBalance& segment, int levelIndex, bool isWin, Progress progress)
{
    LevelsPanelData data;
    for (const RewardInfo& stage : segment.GetRewardsInfo())
    {
        if (stage.LevelIndexTo < levelIndex)
            data.Stages.push_back({StageState::Completed, "", 1});
        else if (stage.LevelIndexFrom > levelIndex)
            data.Stages.push_back({StageState::Locked, "", 0});
        else
        {
            data.CurrentIndex = stage.Index;
            const int all = stage.LevelIndexTo - stage.LevelIndexFrom + 1;
            const int won = progress == Progress::Full ? all : levelIndex - stage.LevelIndexFrom;
            if (isWin)
                data.Stages.push_back({StageState::CompletedLast, "", 1});
            else
                data.Stages.push_back(
                    {StageState::Current, fmt::format("{}/{}", won, all), float(won) / float(all)});
        }
    }
    return data;
}

} // namespace modules::holidays
