#pragma once

#include "modules/liveops/event/LiveOpsCurrentEvent.h"

namespace modules::liveops
{

/// Carries a player's progress from one device to another. What travels has the form in which it is stored.
class LiveOpsSync
{
public:
    LiveOpsSync(LiveOpsCurrentEvent& events, LiveOpsSubControllerCommonProgress& common,
        persistence::ProgressCollection& progress)
        : m_events(events), m_common(common), m_progress(progress)
    {
    }

    void GetSyncData(persistence::IDataProvider& travelling) const;
    /// Nothing is lost: of each thing the one that has come further stays.
    void MergeSyncData(persistence::IDataProvider& travelled);

private:
    LiveOpsCurrentEvent& m_events;
    LiveOpsSubControllerCommonProgress& m_common;
    persistence::ProgressCollection& m_progress;
};

/// What a game has kept of live ops before this module took over.
struct LiveOpsOlderProgress
{
    LiveOpsCommonProgress Common;
    // Of the current event.
    std::optional<LiveOpsEventProgress> Event;
    std::optional<MapProgress> Map;
    std::optional<LiveOpsPostcardLevelsProgress> Postcards;
};

/// Before the module begins for the first time; later nothing happens.
void MigrateToVellLiveOps(persistence::IDataProvider& dataProvider, const LiveOpsOlderProgress& older);

} // namespace modules::liveops
