#include "modules/liveops/event/LiveOpsStageBasedEvent.h"

#include "engine/Log.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

constexpr float SmallestProgress = 0.000001f;

bool IsClose(float a, float b)
{
    return std::abs(a - b) < SmallestProgress;
}

} // namespace

void LiveOpsStageBasedEvent::Initialize(const LiveOpsSequence& sequence, const std::string& version)
{
    m_levels = LoadProgress(m_collection);
    if (m_levels.Version != version || m_levels.Levels.empty())
    {
        if (!m_levels.Levels.empty()) SequenceUpdated.Raise(m_levels, sequence);
        TakeSequence(sequence, version);
        SaveProgress();
    }
    else if (m_levels.OpenNextLevel())
        SaveProgress(); // earlier versions of the program could leave all closed
    m_isInitialized = true;
}

LiveOpsStageBasedProgress LiveOpsStageBasedEvent::LoadProgress(
    const persistence::ProgressCollection& collection) const
{
    if (m_type == LiveOpsEventType::map)
        return collection.GetProgress<MapProgress>(m_eventId).value_or(MapProgress());
    return collection.GetProgress<LiveOpsPostcardLevelsProgress>(m_eventId).value_or(
        LiveOpsPostcardLevelsProgress());
}

void LiveOpsStageBasedEvent::SaveProgress()
{
    if (m_type == LiveOpsEventType::map)
        m_collection.SetProgress(m_eventId, MapProgress{m_levels});
    else
        m_collection.SetProgress(m_eventId, LiveOpsPostcardLevelsProgress{m_levels});
}

void LiveOpsStageBasedEvent::TakeSequence(const LiveOpsSequence& sequence, const std::string& version)
{
    const LiveOpsStageBasedProgress before =
        std::exchange(m_levels, {version, {}, sequence.Rewards, m_levels.WonEarlier});
    const LiveOpsLevelState fresh =
        m_type == LiveOpsEventType::map ? LiveOpsLevelState::Locked : LiveOpsLevelState::Unlocked;
    for (const LiveOpsSequenceLevel& listed : sequence.Levels)
    {
        LiveOpsLevel level{.Stage = listed.S,
            .Difficulty = listed.D,
            .LevelNum = int(m_levels.Levels.size()) + 1,
            .State = fresh,
            .LevelId = listed.Id,
            .BgId = listed.B};
        if (const LiveOpsLevel* known = before.GetLevel(listed.Id))
        {
            level.State = known->State;
            level.Progress = known->Progress;
            level.ProgressData = known->ProgressData;
        }
        else if (std::erase(m_levels.WonEarlier, listed.Id) > 0)
        {
            level.State = LiveOpsLevelState::Complete;
            level.Progress = 1;
        }
        m_levels.Levels.push_back(std::move(level));
    }
    for (const LiveOpsLevel& level : before.Levels)
        if (level.State == LiveOpsLevelState::Complete && !m_levels.GetLevel(level.LevelId))
            m_levels.WonEarlier.push_back(level.LevelId);
    m_levels.OpenNextLevel(); // the open one may have gone with the earlier version
}

bool LiveOpsStageBasedEvent::Merge(const persistence::ProgressCollection& other)
{
    const LiveOpsStageBasedProgress there = LoadProgress(other);
    if (there.Levels.empty()) return false;
    if (!m_isInitialized) m_levels = LoadProgress(m_collection);
    if (m_levels.Levels.empty())
        m_levels = there; // its pack may bring another version
    else if (!m_levels.Merge(there))
        return false;
    SaveProgress();
    return true;
}

int LiveOpsStageBasedEvent::CompletePercent() const
{
    return m_isInitialized ? m_levels.GetCompleteCount() * 100 / int(m_levels.Levels.size()) : 0;
}

std::optional<LiveOpsStageBasedEvent::LevelResult> LiveOpsStageBasedEvent::SetLevelProgress(
    std::string_view levelId, float progress)
{
    LiveOpsLevel* level = m_levels.GetLevel(levelId);
    if (!level)
    {
        engine::LogWarning(fmt::format("[liveops] No level progress for levelId: {}", levelId));
        return {};
    }
    progress = std::clamp(progress, 0.f, 1.f);
    if (level->State == LiveOpsLevelState::Complete || IsClose(level->Progress, progress)) return {};

    LevelResult result{.IsComplete = IsClose(progress, 1), .Stage = level->Stage};
    level->Progress = progress;
    level->State = result.IsComplete ? LiveOpsLevelState::Complete : LiveOpsLevelState::Played;
    result.IsStageFinished = result.IsComplete && m_levels.GetIncompleteCount(level->Stage) == 0;
    // Newer levels may have come in another order: the one behind this may be won already.
    LiveOpsLevel* next = result.IsComplete ? m_levels.OpenNextLevel() : nullptr;
    SaveProgress();

    const LiveOpsLevel changed = *level;
    if (next) ProgressChanged.Raise(*next);
    ProgressChanged.Raise(changed);
    return result;
}

} // namespace modules::liveops
