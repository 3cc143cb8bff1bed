#include "modules/liveops/LiveOpsSync.h"

#include "modules/liveops/LiveOpsConstants.h"

namespace modules::liveops
{

namespace
{

using persistence::IDataProvider;
using persistence::ProgressCollection;

template <class T>
bool CopyProgress(const ProgressCollection& from, ProgressCollection& to, int eventId)
{
    const auto progress = from.GetProgress<T>(eventId);
    if (progress) to.SetProgress(eventId, *progress);
    return progress.has_value();
}

/// Of an event that the server doesn't offer here. False when none have travelled.
template <class T>
bool MergeLevels(const ProgressCollection& from, ProgressCollection& to, int eventId)
{
    const auto other = from.GetProgress<T>(eventId);
    if (!other) return false;

    auto own = to.GetProgress<T>(eventId);
    if (!own) return CopyProgress<T>(from, to, eventId);
    if (own->Merge(*other)) to.SetProgress(eventId, *own);
    return true;
}

} // namespace

void LiveOpsSync::GetSyncData(IDataProvider& travelling) const
{
    travelling.SetValue(LiveOpsCommonProgress::Key, m_common.Data());
    ProgressCollection progress(travelling, LiveOpsConstants::ProgressPrefix);
    const int id = m_common.Data().CurrentEventId;
    if (id == -1 || !CopyProgress<LiveOpsEventProgress>(m_progress, progress, id)) return;
    if (!CopyProgress<LiveOpsPostcardLevelsProgress>(m_progress, progress, id))
        CopyProgress<MapProgress>(m_progress, progress, id);
}

void LiveOpsSync::MergeSyncData(IDataProvider& travelled)
{
    const auto common = travelled.GetValue(LiveOpsCommonProgress::Key, LiveOpsCommonProgress());
    if (common.InstallDateLong == 0) return; // there is none

    const LiveOpsEvent* current = m_events.Current();
    const bool isNewlyFinished = current && !m_common.IsEventFinished(current->Id());
    m_common.Merge(common);
    if (isNewlyFinished && m_common.IsEventFinished(current->Id())) m_common.SetCurrentEventId(-1);

    const ProgressCollection progress(travelled, LiveOpsConstants::ProgressPrefix);
    const int id = common.CurrentEventId;
    const auto other = id > 0 ? progress.GetProgress<LiveOpsEventProgress>(id) : std::nullopt;
    if (!other) return;

    const LiveOpsEventPtr event = m_events.Find(id);
    auto own = event ? event->Progress() : m_progress.GetProgress<LiveOpsEventProgress>(id).value_or(*other);
    if (!own.IsNeedToMerge(*other)) return;
    if (event)
    {
        event->Merge(*other, progress);
        return;
    }
    own.Merge(*other);
    m_progress.SetProgress(id, own);
    if (!MergeLevels<LiveOpsPostcardLevelsProgress>(progress, m_progress, id))
        MergeLevels<MapProgress>(progress, m_progress, id);
}

void MigrateToVellLiveOps(IDataProvider& dataProvider, const LiveOpsOlderProgress& older)
{
    if (dataProvider.HasKey(LiveOpsCommonProgress::Key)) return;

    dataProvider.SetValue(LiveOpsCommonProgress::Key, older.Common);
    const int id = older.Common.CurrentEventId;
    if (id <= 0) return;

    ProgressCollection progress(dataProvider, LiveOpsConstants::ProgressPrefix);
    if (older.Event) progress.SetProgress(id, *older.Event);
    if (older.Postcards) progress.SetProgress(id, *older.Postcards);
    if (older.Map) progress.SetProgress(id, *older.Map);
}

} // namespace modules::liveops
