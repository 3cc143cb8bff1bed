#pragma once

#include "engine/Event.h"
#include "modules/liveops/event/LiveOpsLevels.h"
#include "persistence/providers/ProgressCollection.h"

namespace modules::liveops
{

// Each kind of event keeps its levels under a name of its own.

struct MapProgress : LiveOpsStageBasedProgress
{
    static constexpr std::string_view ProgressName = "MapProgress";
};

struct LiveOpsPostcardLevelsProgress : LiveOpsStageBasedProgress
{
    static constexpr std::string_view ProgressName = "LiveOpsPostcardLevelsProgress";
};

/// The levels of an event, in stages. On the map they open one after another, on postcards all are open.
class LiveOpsStageBasedEvent
{
public:
    LiveOpsStageBasedEvent(LiveOpsEventType type, int eventId, persistence::ProgressCollection& progress)
        : m_type(type), m_eventId(eventId), m_collection(progress)
    {
    }

    /// A level's progress or state has changed.
    engine::Event<LiveOpsStageBasedEvent, const LiveOpsLevel&> ProgressChanged;

    /// Newer levels are about to take the place of these, which keep what was won.
    engine::Event<LiveOpsStageBasedEvent, const LiveOpsStageBasedProgress&, const LiveOpsSequence&>
        SequenceUpdated;

    /// What the level pack lists. The player keeps what was won in an earlier version of it.
    void Initialize(const LiveOpsSequence& sequence, const std::string& version);
    /// Until then there are no levels.
    bool IsInitialized() const { return m_isInitialized; }

    const LiveOpsStageBasedProgress& LevelsProgress() const { return m_levels; }
    int StagesCount() const { return m_isInitialized ? m_levels.GetStagesCount() : 0; }
    int CompletePercent() const;
    bool CheckWinCondition() const { return m_isInitialized && m_levels.GetIncompleteCount() == 0; }

    struct LevelResult
    {
        bool IsComplete = false;
        bool IsStageFinished = false;
        int Stage = 0;
    };
    /// None when nothing has changed: what was won once stays won.
    std::optional<LevelResult> SetLevelProgress(std::string_view levelId, float progress);

    /// The same levels on another device. True when something has changed.
    bool Merge(const persistence::ProgressCollection& other);

private:
    LiveOpsStageBasedProgress LoadProgress(const persistence::ProgressCollection& collection) const;
    void SaveProgress();
    void TakeSequence(const LiveOpsSequence& sequence, const std::string& version);

    LiveOpsEventType m_type;
    int m_eventId;
    persistence::ProgressCollection& m_collection;
    LiveOpsStageBasedProgress m_levels;
    bool m_isInitialized = false;
};

} // namespace modules::liveops
