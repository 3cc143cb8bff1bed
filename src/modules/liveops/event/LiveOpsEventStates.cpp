#include "modules/liveops/event/LiveOpsEventStates.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/liveops/LiveOpsConstants.h"

namespace modules::liveops
{

namespace
{

constexpr const char* StatesKey = "liveops_state_2.3";

void SendLiveOpsState(const LiveOpsStateEventData& event, AnalyticsEventState state, std::string_view message)
{
    constexpr std::string_view Prefix = "state_";
    auto report = native_bridge::VellMontAnalytics::Create("liveops_state");
    report.AddParam("id", event.AnalyticsId).AddParam("uid", event.Uid);
    report.AddParam("module_ver", LiveOpsConstants::Version);
    report.AddParam("state", engine::NameOf(state).substr(Prefix.size()));
    report.AddParam("segment_id", event.SegmentId);
    if (!message.empty()) report.AddParam("message", message);
    report.Send();
}

std::int64_t FinishDateOf(const LiveOpsEventConfig& config)
{
    const auto start = config.GetStartDate();
    return start ? core::ToSecondsPrecision(start->AddSeconds(config.duration)) : 0;
}

} // namespace

LiveOpsEventStates::LiveOpsEventStates(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_data(dataProvider.GetValue(StatesKey, LiveOpsStateData()))
{
}

LiveOpsStateEventData* LiveOpsEventStates::Find(int uid)
{
    const auto found = std::ranges::find(m_data.Events, uid, &LiveOpsStateEventData::Uid);
    return found == m_data.Events.end() ? nullptr : &*found;
}

void LiveOpsEventStates::LiveOpsState(
    const LiveOpsAnalyticsMeta& event, AnalyticsEventState state, std::string_view message)
{
    LiveOpsStateEventData* known = Find(event.Uid);
    const bool isNews = !known || known->State < state || known->SegmentId != event.Segment;
    if (!known) known = &m_data.Events.emplace_back(LiveOpsStateEventData{event.Uid, state, event.Segment});
    known->AnalyticsId = event.AnalyticsId;
    known->SegmentId = event.Segment;
    known->State = std::max(known->State, state);
    if (isNews) SaveData();
    SendLiveOpsState(*known, state, message);
}

void LiveOpsEventStates::OnEventStarted(const LiveOpsAnalyticsMeta& event, std::int64_t finishDate)
{
    LiveOpsStateEventData* known = Find(event.Uid);
    if (!known) return;

    if (known->FinishDate == 0) known->FinishDate = finishDate;
    known->SegmentId = event.Segment;
    SaveData();
}

void LiveOpsEventStates::ConfigUpdated(const LiveOpsConfig& config, bool fromCache, int currentEventId)
{
    for (const LiveOpsEventConfig& event : config.content)
    {
        if (Find(event.id)) continue;
        m_data.Events.push_back({event.id, AnalyticsEventState::state_new, -1, FinishDateOf(event),
            event.start_event, event.analytics_id});
        LiveOpsStateEventData sent = m_data.Events.back();
        sent.SegmentId = 0;
        SendLiveOpsState(sent, AnalyticsEventState::state_new, {});
    }
    if (!fromCache)
        for (LiveOpsStateEventData& event : m_data.Events)
            if (!config.Find(event.Uid)) Close(event, currentEventId);
    SaveData();
}

void LiveOpsEventStates::Close(LiveOpsStateEventData& event, int currentEventId)
{
    using enum AnalyticsEventState;
    if (event.State == state_disappeared) return;
    if (event.FinishDate == 0) return SendLiveOpsState(event, event.State, "unpublished");

    const bool isOver = event.FinishDate < core::ToSecondsPrecision(core::VTime::Now());
    if (isOver && event.Uid != currentEventId)
    {
        if (event.State == state_active) SendLiveOpsState(event, event.State = state_completed, "time");
        if (event.State == state_completed) SendLiveOpsState(event, state_finished, "hidden");
    }
    event.State = state_disappeared;
    SendLiveOpsState(event, state_disappeared, isOver ? "completed" : "unpublished");
}

void LiveOpsEventStates::SaveData()
{
    m_dataProvider.SetValue(StatesKey, m_data);
}

} // namespace modules::liveops
