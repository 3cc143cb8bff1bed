#pragma once

#include "modules/liveops/LiveOpsAnalytics.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::liveops
{

/// Sent without "state_".
enum class AnalyticsEventState
{
    state_new = 1,
    state_wait = 10,
    state_active = 20,
    state_completed = 30,
    state_finished = 40,
    state_disappeared = 50,
};

struct LiveOpsStateEventData
{
    int Uid = 0;
    AnalyticsEventState State = AnalyticsEventState::state_new; ///< the furthest one
    int SegmentId = -1;
    std::int64_t FinishDate = 0; ///< as the digits yyyyMMddHHmmss; 0 until it is known
    bool IsStartEvent = false;
    std::string AnalyticsId;

    using Fields = std::tuple<Member<&LiveOpsStateEventData::Uid>, Member<&LiveOpsStateEventData::State>,
        Member<&LiveOpsStateEventData::SegmentId>, Member<&LiveOpsStateEventData::FinishDate>,
        Member<&LiveOpsStateEventData::IsStartEvent>, Member<&LiveOpsStateEventData::AnalyticsId>>;
};

struct LiveOpsStateData
{
    std::vector<LiveOpsStateEventData> Events;

    using Fields = std::tuple<Member<&LiveOpsStateData::Events>>;
};

/// Tells the statistics how far each event has come, and closes those that the server doesn't offer any more.
class LiveOpsEventStates
{
public:
    explicit LiveOpsEventStates(persistence::IDataProvider& dataProvider);

    void LiveOpsState(
        const LiveOpsAnalyticsMeta& event, AnalyticsEventState state, std::string_view message = {});
    void OnEventStarted(const LiveOpsAnalyticsMeta& event, std::int64_t finishDate);
    /// Only a configuration of the server tells that an event has gone.
    void ConfigUpdated(const LiveOpsConfig& config, bool fromCache, int currentEventId);

private:
    LiveOpsStateEventData* Find(int uid);
    void Close(LiveOpsStateEventData& event, int currentEventId);
    void SaveData();

    persistence::IDataProvider& m_dataProvider;
    LiveOpsStateData m_data;
};

} // namespace modules::liveops
