#include "modules/liveops/event/LiveOpsSubControllerEventsPrepare.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/liveops/LiveOpsConstants.h"

namespace modules::liveops
{

namespace
{

using Analytics = LiveOpsAnalytics;

bool IsValid(const LiveOpsEventConfig& config)
{
    const std::string fault = config.FindFault();
    if (!fault.empty())
        Analytics::LiveopsValidationError(
            {config.analytics_id, config.id}, Analytics::FailReason::config_error, fault);
    return fault.empty();
}

} // namespace

void LiveOpsSubControllerEventsPrepare::WorkWithConfig(const LiveOpsConfig& config, bool isChanged)
{
    if (isChanged || !m_isPrepared)
    {
        m_resources.ClearDownloadQueue();
        m_resources.DownloadDependencies(UpdateSelectables(config));
    }
    else
        m_resources.StartDownloadOnNewSession();

    if (const auto stored = GetSelectableById(m_common.Data().CurrentEventId); stored && !m_runner.Current())
        if (stored->IsReached()) return m_runner.SetNewCurrentEvent(stored);
    TryToSelectEvent();
}

std::vector<LiveOpsEventConfig> LiveOpsSubControllerEventsPrepare::UpdateSelectables(
    const LiveOpsConfig& config)
{
    m_isUpdating = true;
    for (const LiveOpsEventPtr& event : m_selectables)
        event->StopChecking();
    m_selectables.clear();

    if (m_runner.Current())
        TryAddCurrentAsSelectable(config);
    else
        TryAddCachedAsSelectable(config);
    const int first = m_selectables.empty() ? -1 : m_selectables.front()->Id();
    for (const LiveOpsEventConfig& event : config.content)
        if (event.id != first) TryAddSelectable(event);

    std::vector<LiveOpsEventConfig> needed;
    for (const LiveOpsEventPtr& event : std::vector(m_selectables))
    {
        needed.push_back(event->Config());
        const LiveOpsEventConfig* newest = config.Find(event->Id());
        if (newest && newest->FindFault().empty() && !newest->IsSameVersion(event->Config()))
            needed.push_back(*newest); // may have other packages
        event->StartChecking();
    }
    m_isPrepared = true;
    m_isUpdating = false;
    return needed;
}

/// It goes on, whatever the server says.
void LiveOpsSubControllerEventsPrepare::TryAddCurrentAsSelectable(const LiveOpsConfig& config)
{
    LiveOpsEvent& current = *m_runner.Current();
    const LiveOpsEventConfig* newest = config.Find(current.Id());
    if (newest && IsValid(*newest)) current.UpdateConfig(*newest);
    m_selectables.push_back(current.shared_from_this());
}

void LiveOpsSubControllerEventsPrepare::TryAddCachedAsSelectable(const LiveOpsConfig& config)
{
    const int id = m_common.Data().CurrentEventId;
    const LiveOpsEventConfig* event = id > 0 ? config.Find(id) : nullptr;
    const auto progress = m_shared.Progress.GetProgress<Progress>(id);
    const auto playable = event ? FindPlayable(*event) : std::nullopt;
    if (!playable || !progress || progress->IsCustomValue(Progress::Finished)) return;
    if (IsEventSelectableByTime(*playable, progress))
        Add(*playable, *progress, [] { return common::StartConditionList(); });
}

std::optional<LiveOpsEventConfig> LiveOpsSubControllerEventsPrepare::FindPlayable(
    const LiveOpsEventConfig& newest) const
{
    const auto isThere = [this](const LiveOpsEventConfig& event)
    {
        return std::ranges::all_of(event.Packages(), [this](const LiveOpsEventConfig::Package& package)
            { return m_shared.Packages.IsThere(package.Id.FileName()); });
    };
    const bool isSound = IsValid(newest);
    const auto played = m_shared.Progress.GetProgress<LiveOpsPlayedConfig>(newest.id);
    const bool lacksBanner = played && played->banner_pack && !newest.banner_pack;
    if (isSound && !lacksBanner && isThere(newest)) return newest;
    if (played && played->FindFault().empty() && isThere(*played)) return *played;
    return isSound ? std::optional(newest) : std::nullopt;
}

void LiveOpsSubControllerEventsPrepare::TryAddSelectable(const LiveOpsEventConfig& config)
{
    if (!IsValid(config) || m_common.IsEventFinished(config.id)) return;

    const auto stored = m_shared.Progress.GetProgress<Progress>(config.id);
    if (!IsEventSelectableByTime(config, stored)) return;
    Progress progress = stored.value_or(Progress::GetStartProgress(config.id));
    if (config.start_event && !IsPossibleLaunchStartEvent(config, progress)) return;
    Add(config, progress,
        [this, conditions = config.GetConditionsMeta()] { return MakeConditions(conditions); });
}

void LiveOpsSubControllerEventsPrepare::Add(
    const LiveOpsEventConfig& config, const Progress& progress, LiveOpsEvent::MakeConditions make)
{
    m_selectables.push_back(std::make_shared<LiveOpsEvent>(config, progress, std::move(make), m_shared));
}

common::StartConditionList LiveOpsSubControllerEventsPrepare::MakeConditions(
    const LiveopsEventConditionsMeta& conditions) const
{
    using Date = common::StartConditionDate;
    ILiveOpsAppStateSender& app = m_shared.App;
    common::StartConditionList list;
    const auto addState = [&list](std::function<bool()> isTrue, engine::EventSource<>& changed)
    { list.push_back(std::make_unique<common::StartConditionState<>>(std::move(isTrue), changed)); };

    if (const auto date = conditions.GetStartDate())
        list.push_back(std::make_unique<Date>(*date, Date::Sets::StartDate));
    if (conditions.after_completing_tutorial)
        addState([&app] { return app.IsTutorialComplete(); }, app.TutorialComplete());
    if (const int days = conditions.days_since_install; days > 0)
    {
        const engine::DateTime installed = m_common.InstallDate().Date();
        const engine::DateTime date =
            installed.AddDays(days).AddSeconds(3600 * LiveOpsConstants::EventStartHour);
        list.push_back(std::make_unique<Date>(date, Date::Sets::Nothing));
    }
    if (const int count = conditions.sessions_since_install; count > 0)
        addState([&app, count] { return app.SessionNumber() >= count; }, app.SessionChanged());
    if (const int count = conditions.levels_need; count > 0)
        addState([&app, count] { return app.LevelsComplete() >= count; }, app.NotLiveOpsLevelComplete());
    return list;
}

/// Whether there is time enough left for it. Else it ends here.
bool LiveOpsSubControllerEventsPrepare::IsEventSelectableByTime(
    const LiveOpsEventConfig& config, const std::optional<Progress>& progress)
{
    const engine::DateTime now = core::VTime::Now();
    if (m_common.InstallDate().AddSeconds(LiveOpsConstants::OldUserTime) < now) m_common.SetOldUser();

    const bool isStarted = progress && progress->State >= LiveOpsEventState::Started;
    const auto start = isStarted ? std::optional(core::FromSecondsPrecision(progress->StartTimeLong, now))
                                 : config.GetStartDate();
    if (!start) return true;

    // Who has begun keeps the end that was promised, also when the list has another by now.
    const engine::DateTime finish = isStarted && progress->FinishTimeLong != 0
                                        ? core::FromSecondsPrecision(progress->FinishTimeLong, now)
                                        : start->AddSeconds(config.duration);
    double grace = 0;
    if (isStarted && progress->IsCustomValue(Progress::BannerShown))
        grace = LiveOpsConstants::ShowFinishUiTime;
    else if (!m_common.Data().IsOldUser)
        grace = -config.duration_min;
    if (finish.AddSeconds(grace) >= now) return true;

    FinishInTime(config, progress.value_or(Progress::GetStartProgress(config.id)));
    return false;
}

void LiveOpsSubControllerEventsPrepare::FinishInTime(const LiveOpsEventConfig& config, Progress progress)
{
    const LiveOpsAnalyticsMeta meta{config.analytics_id, config.id, progress.Segment};
    if (progress.State == LiveOpsEventState::Started)
    {
        progress.State = LiveOpsEventState::Lost;
        Analytics::LiveopsFinish(
            meta, config.seasonal_type, Analytics::FinishReason::timeout, progress.EventStage);
        m_shared.Statistics.LiveOpsState(meta, AnalyticsEventState::state_completed, "time");
    }
    else if (progress.State < LiveOpsEventState::Started)
        progress.State = LiveOpsEventState::Missed;
    m_runner.RecordFinish(config, std::move(progress));
}

/// One for new players: who has finished an event before never gets it.
bool LiveOpsSubControllerEventsPrepare::IsPossibleLaunchStartEvent(
    const LiveOpsEventConfig& config, Progress& progress)
{
    const LiveOpsEvent* current = m_runner.Current();
    if (current && current->Id() != config.id) return false;
    if (progress.IsCustomValue(Progress::StartEvent)) return true;
    if (m_common.HasNotMissedFinishedEvent() || m_common.Data().IsOldUser)
    {
        Progress missed = Progress::GetStartProgress(config.id);
        missed.State = LiveOpsEventState::Missed;
        m_runner.RecordFinish(config, std::move(missed));
        return false;
    }
    const LiveopsEventConditionsMeta conditions = config.GetConditionsMeta();
    const int days = conditions.max_days_after_install, sessions = conditions.max_sessions_after_install;
    const engine::DateTime lastDay = m_common.InstallDate().Date().AddDays(days);
    if (days > 0 && core::VTime::Now().Date() > lastDay) return false;
    if (sessions > 0 && m_shared.App.SessionNumber() > sessions) return false;

    progress.SetCustomValue(Progress::StartEvent);
    m_shared.Progress.SetProgress(config.id, progress);
    return true;
}

LiveOpsEventPtr LiveOpsSubControllerEventsPrepare::GetPriorityEvent()
{
    LiveOpsEventPtr chosen;
    const std::vector<LiveOpsEventPtr> events = m_selectables;
    for (auto event = events.rbegin(); event != events.rend(); ++event)
    {
        const LiveOpsEventConfig& config = (*event)->Config();
        Progress progress = (*event)->Progress();
        const bool isSelectable = !m_common.IsEventFinished(config.id) &&
                                  IsEventSelectableByTime(config, progress) &&
                                  (!config.start_event || IsPossibleLaunchStartEvent(config, progress));
        if (!isSelectable)
            RemoveSelectableById(config.id);
        else if (config.start_event) // it holds up all others, also while it waits
            return (*event)->IsReached() ? *event : nullptr;
        else if ((*event)->IsReached() && (!chosen || GoesBefore(config, chosen->Config())))
            chosen = *event;
    }
    return chosen;
}

bool LiveOpsSubControllerEventsPrepare::GoesBefore(
    const LiveOpsEventConfig& config, const LiveOpsEventConfig& other)
{
    if (config.Priority() != other.Priority()) return config.Priority() > other.Priority();
    if (config.Priority() != int(LiveOpsConditionType::start_date)) return false;
    const auto date = config.GetStartDate(), otherDate = other.GetStartDate();
    return !otherDate || (date && *date < *otherDate);
}

void LiveOpsSubControllerEventsPrepare::TryToSelectEvent()
{
    if (m_isUpdating || m_runner.Current()) return;
    if (LiveOpsEventPtr event = GetPriorityEvent()) m_runner.SetNewCurrentEvent(std::move(event));
}

LiveOpsEventPtr LiveOpsSubControllerEventsPrepare::GetSelectableById(int eventId) const
{
    const auto found = std::ranges::find(m_selectables, eventId, &LiveOpsEvent::Id);
    return found == m_selectables.end() ? nullptr : *found;
}

void LiveOpsSubControllerEventsPrepare::RemoveSelectableById(int eventId)
{
    std::erase_if(m_selectables, [eventId](const LiveOpsEventPtr& event) { return event->Id() == eventId; });
}

} // namespace modules::liveops
