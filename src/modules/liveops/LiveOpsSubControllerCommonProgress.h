#pragma once

#include "modules/liveops/event/LiveOpsEventProgress.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::liveops
{

// Dates are on the device's clock, as the digits yyyyMMddHHmmss.

struct LiveOpsFinishedEvent
{
    int Id = 0;
    std::int64_t FinishedTimeLong = 0;
    LiveOpsEventState State = LiveOpsEventState::Idle;

    bool operator==(const LiveOpsFinishedEvent&) const = default;

    using Fields = std::tuple<Member<&LiveOpsFinishedEvent::Id>,
        Member<&LiveOpsFinishedEvent::FinishedTimeLong>, Member<&LiveOpsFinishedEvent::State>>;
};

/// What belongs to no single event.
struct LiveOpsCommonProgress
{
    std::int64_t InstallDateLong = 0;
    std::int64_t UpdateModuleDateLong = 0;
    std::string AppVersion; ///< that began this record
    std::string ModuleVersion;
    std::string InstallModuleVersion;
    int CurrentEventId = -1;
    std::vector<LiveOpsFinishedEvent> FinishedEvents;
    std::vector<LiveOpsEventType> FinishedTutorials;
    bool IsOldUser = false; ///< knows the game, or has seen an event
    LiveOpsEventState StartEventState = LiveOpsEventState::Idle;

    static constexpr const char* Key = "LiveOps.CommonProgress";
    const LiveOpsFinishedEvent* FindFinished(int id) const;
    /// What the player has finished on another device is finished here, too. True when something has changed.
    bool Merge(const LiveOpsCommonProgress& other);
    bool operator==(const LiveOpsCommonProgress&) const = default;

    using Fields = std::tuple<Member<&LiveOpsCommonProgress::InstallDateLong>,
        Member<&LiveOpsCommonProgress::UpdateModuleDateLong>, Member<&LiveOpsCommonProgress::AppVersion>,
        Member<&LiveOpsCommonProgress::ModuleVersion>, Member<&LiveOpsCommonProgress::InstallModuleVersion>,
        Member<&LiveOpsCommonProgress::CurrentEventId>, Member<&LiveOpsCommonProgress::FinishedEvents>,
        Member<&LiveOpsCommonProgress::FinishedTutorials>, Member<&LiveOpsCommonProgress::IsOldUser>,
        Member<&LiveOpsCommonProgress::StartEventState>>;
};

class LiveOpsSubControllerCommonProgress
{
public:
    /// Calls with the version that this record was used by last, when it is another one.
    LiveOpsSubControllerCommonProgress(persistence::IDataProvider& dataProvider, engine::DateTime installDate,
        const std::function<void(const std::string& previousVersion)>& upgradeModule);

    const LiveOpsCommonProgress& Data() const { return m_data; }
    engine::DateTime InstallDate() const;

    void SetCurrentEventId(int id);
    void SetOldUser();

    void Merge(const LiveOpsCommonProgress& other);

    bool IsEventFinished(int id) const { return m_data.FindFinished(id) != nullptr; }
    bool HasNotMissedFinishedEvent() const;
    void AddFinishedEvent(int id, const LiveOpsEventProgress& progress);
    /// Only moves on, and not beyond the first end.
    void SetStartEventState(LiveOpsEventState state);

    bool IsTutorialCompleted(LiveOpsEventType type) const;
    void CompleteTutorial(LiveOpsEventType type);

private:
    void Save();

    persistence::IDataProvider& m_dataProvider;
    LiveOpsCommonProgress m_data;
};

} // namespace modules::liveops
