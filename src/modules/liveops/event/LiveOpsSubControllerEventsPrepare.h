#pragma once

#include "modules/liveops/LiveOpsSubControllerCommonProgress.h"
#include "modules/liveops/event/LiveOpsEvent.h"
#include "modules/liveops/packages/LiveOpsResourceManager.h"

namespace modules::liveops
{

/// Who runs the current event.
class ILiveOpsEventRunner
{
public:
    virtual ~ILiveOpsEventRunner() = default;

    virtual LiveOpsEvent* Current() const = 0;
    virtual void SetNewCurrentEvent(LiveOpsEventPtr event) = 0;
    /// It never comes back.
    virtual void RecordFinish(const LiveOpsEventConfig& config, LiveOpsEventProgress progress) = 0;
};

/// Chooses among the events that the server offers.
class LiveOpsSubControllerEventsPrepare
{
public:
    LiveOpsSubControllerEventsPrepare(const LiveOpsEventInitializationData& shared,
        LiveOpsSubControllerCommonProgress& common, LiveOpsResourceManager& resources,
        ILiveOpsEventRunner& runner)
        : m_shared(shared), m_common(common), m_resources(resources), m_runner(runner)
    {
    }

    void WorkWithConfig(const LiveOpsConfig& config, bool isChanged);
    /// Unless one runs.
    void TryToSelectEvent();
    LiveOpsEventPtr GetSelectableById(int eventId) const;
    void RemoveSelectableById(int eventId);

private:
    using Progress = LiveOpsEventProgress;

    std::vector<LiveOpsEventConfig> UpdateSelectables(const LiveOpsConfig& config);
    void TryAddCurrentAsSelectable(const LiveOpsConfig& config);
    /// The one that ran when the program ended.
    void TryAddCachedAsSelectable(const LiveOpsConfig& config);
    /// What a begun event goes on with: newer packages, when all of them are there.
    std::optional<LiveOpsEventConfig> FindPlayable(const LiveOpsEventConfig& newest) const;
    void TryAddSelectable(const LiveOpsEventConfig& config);
    void Add(const LiveOpsEventConfig& config, const Progress& progress, LiveOpsEvent::MakeConditions make);
    common::StartConditionList MakeConditions(const LiveopsEventConditionsMeta& conditions) const;

    bool IsEventSelectableByTime(const LiveOpsEventConfig& config, const std::optional<Progress>& progress);
    void FinishInTime(const LiveOpsEventConfig& config, Progress progress);
    bool IsPossibleLaunchStartEvent(const LiveOpsEventConfig& config, Progress& progress);
    LiveOpsEventPtr GetPriorityEvent();
    static bool GoesBefore(const LiveOpsEventConfig& config, const LiveOpsEventConfig& other);

    const LiveOpsEventInitializationData& m_shared;
    LiveOpsSubControllerCommonProgress& m_common;
    LiveOpsResourceManager& m_resources;
    ILiveOpsEventRunner& m_runner;
    std::vector<LiveOpsEventPtr> m_selectables;
    bool m_isPrepared = false;
    bool m_isUpdating = false;
};

} // namespace modules::liveops
