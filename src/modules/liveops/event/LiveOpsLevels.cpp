#include "modules/liveops/event/LiveOpsLevels.h"

namespace modules::liveops
{

namespace
{

bool IsIncomplete(const LiveOpsLevel& level)
{
    return level.State != LiveOpsLevelState::Complete;
}

} // namespace

int LiveOpsStageBasedProgress::GetStagesCount() const
{
    int highest = 0;
    for (const LiveOpsLevel& level : Levels)
        highest = std::max(highest, level.Stage);
    return highest + 1;
}

int LiveOpsStageBasedProgress::GetOpenStage() const
{
    const LiveOpsLevel* next = GetFirstIncompleteLevel();
    return next ? next->Stage : GetStagesCount();
}

int LiveOpsStageBasedProgress::GetIncompleteCount() const
{
    return int(std::ranges::count_if(Levels, IsIncomplete));
}

int LiveOpsStageBasedProgress::GetIncompleteCount(int stage) const
{
    return int(std::ranges::count_if(
        Levels, [&](const LiveOpsLevel& level) { return level.Stage == stage && IsIncomplete(level); }));
}

std::vector<LiveOpsLevel> LiveOpsStageBasedProgress::GetLevels(int stage) const
{
    std::vector<LiveOpsLevel> levels;
    std::ranges::copy_if(Levels, std::back_inserter(levels),
        [stage](const LiveOpsLevel& level) { return level.Stage == stage; });
    return levels;
}

const LiveOpsLevel* LiveOpsStageBasedProgress::GetLevel(std::string_view levelId) const
{
    const auto found = std::ranges::find(Levels, levelId, &LiveOpsLevel::LevelId);
    return found == Levels.end() ? nullptr : &*found;
}

LiveOpsLevel* LiveOpsStageBasedProgress::GetLevel(std::string_view levelId)
{
    return const_cast<LiveOpsLevel*>(std::as_const(*this).GetLevel(levelId));
}

const LiveOpsLevel* LiveOpsStageBasedProgress::GetFirstIncompleteLevel() const
{
    const auto found = std::ranges::find_if(Levels, IsIncomplete);
    return found == Levels.end() ? nullptr : &*found;
}

LiveOpsLevel* LiveOpsStageBasedProgress::GetFirstIncompleteLevel()
{
    return const_cast<LiveOpsLevel*>(std::as_const(*this).GetFirstIncompleteLevel());
}

const LiveOpsLevel* LiveOpsStageBasedProgress::GetLastCompleteLevel() const
{
    const auto found = std::find_if_not(Levels.rbegin(), Levels.rend(), IsIncomplete);
    return found == Levels.rend() ? nullptr : &*found;
}

bool LiveOpsStageBasedProgress::Merge(const LiveOpsStageBasedProgress& other)
{
    bool isChanged = false;
    for (LiveOpsLevel& level : Levels)
    {
        const LiveOpsLevel* there = other.GetLevel(level.LevelId);
        if (!there || IsIncomplete(*there) || !IsIncomplete(level)) continue;
        level.State = LiveOpsLevelState::Complete;
        level.Progress = 1;
        isChanged = true;
    }
    if (isChanged) OpenNextLevel();
    return isChanged;
}

LiveOpsLevel* LiveOpsStageBasedProgress::OpenNextLevel()
{
    LiveOpsLevel* next = GetFirstIncompleteLevel();
    if (!next || next->State != LiveOpsLevelState::Locked) return nullptr;
    next->State = LiveOpsLevelState::Unlocked;
    return next;
}

std::vector<int> LiveOpsStageBasedProgress::GetLevelsWithAward() const
{
    std::vector<int> levels;
    for (const LiveOpsSequenceReward& reward : Rewards)
        if (reward.type == LiveOpsSequenceReward::Award) levels.push_back(reward.level);
    return levels;
}

} // namespace modules::liveops
