#include "modules/liveops/event/LiveOpsCurrentEvent.h"

#include "core/RoutineRunner.h"
#include "core/VTime.h"
#include "core/extensions/ComponentExt.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "modules/liveops/LiveOpsLocalization.h"
#include "modules/liveops/screens/LiveOpsEventScreenBase.h"
#include "ui/windows/UiSceneSettings.h"

namespace modules::liveops
{

using Analytics = LiveOpsAnalytics;
using Progress = LiveOpsEventProgress;

void ReportLiveOpsFailure(const LiveOpsAnalyticsMeta& event, const core::IFallbackData& reason)
{
    const bool isConfig = event.Uid == -1;
    const auto report = [&](Analytics::FailReason why, const std::string& message, double seconds)
    { Analytics::LiveopsDownloadError(event, why, message, seconds); };

    const auto* package = dynamic_cast<const LiveOpsPackageFallbackData*>(&reason);
    const core::IFallbackData& cause = package ? *package->InternalFallBackData : reason;
    if (const auto* storage = dynamic_cast<const core::StorageFallbackData*>(&cause))
        report(Analytics::FailReason::disk_space, std::to_string(storage->AvailableSpace >> 20), 0);
    else if (const auto* exception = dynamic_cast<const core::ExceptionFallbackData*>(&cause))
    {
        if (isConfig) report(Analytics::FailReason::config_error, exception->Exception, 0);
    }
    else if (const auto* server = dynamic_cast<const core::ServerFallbackData*>(&cause))
        report(isConfig ? Analytics::FailReason::config_error : Analytics::FailReason::server,
            fmt::format("{}{} {}", package ? package->Id + ' ' : "", server->ServerCode, server->Message),
            package ? package->Time1s : server->Time1s);
}

LiveOpsCurrentEvent::LiveOpsCurrentEvent(const Services& services)
    : m_services(services), m_shared{services.Progress, services.Resources.Packages(), services.App,
                                services.Awards, services.Statistics, *this},
      m_selection(m_shared, services.Common, services.Resources, *this),
      m_subscriptions{services.Resources.PackageDownloaded.Subscribe(
                          [this](const EventToDownload& downloaded, LiveOpsResourceType type)
                          {
                              if (const auto event = m_selection.GetSelectableById(downloaded.Event.Uid))
                                  event->PackagesValidation().SetPackageDownloaded(type);
                          }),
          services.Resources.PackageArrived.Subscribe(
              [this](const EventToDownload& event, const EventToDownload::PackageData& package)
              { CheckUpdate(event, package); }),
          services.Resources.DownloadComplete.Subscribe(
              [this](const EventToDownload& event) { ReportDownload(event); }),
          services.Resources.DownloadError.Subscribe(
              [](const EventToDownload& event, const core::IFallbackData& reason)
              { ReportLiveOpsFailure(event.Event, reason); })}
{
    // Another device may have finished them, or an earlier version of the program.
    for (const LiveOpsFinishedEvent& event : services.Common.Data().FinishedEvents)
        m_services.Progress.DeleteProgress<LiveOpsPlayedConfig>(event.Id);
}

LiveOpsCurrentEvent::~LiveOpsCurrentEvent()
{
    m_repair.Stop();
}

void LiveOpsCurrentEvent::ReportDownload(const EventToDownload& event)
{
    if (event.IsUpdate) return;
    const double seconds = engine::Host::Current().WorldClock().Seconds() - event.StartedAt;
    Analytics::LiveopsDownloadSuccess(
        event.Event, int(seconds), m_services.FreeSpace.GetAvailableDiskMemoryBytes());
}

/// A newer version that is of no use mustn't take the place of one that is.
void LiveOpsCurrentEvent::CheckUpdate(
    const EventToDownload& update, const EventToDownload::PackageData& package)
{
    const LiveOpsEventPtr event = m_selection.GetSelectableById(update.Event.Uid);
    if (!event || !event->PackagesValidation().IsPackageDownloaded(package.Id.Type)) return;

    LiveOpsPackages& packages = m_services.Resources.Packages();
    const std::string name = package.Id.FileName();
    const bool isWaiting = packages.IsWaiting(name);
    const auto file = isWaiting ? packages.GetPath(name, package.Version) : packages.GetPath(name);
    if (event->CanUse(package.Id.Type, file)) return;

    Analytics::LiveopsValidationError(event->AnalyticsMeta(), Analytics::FailReason::content,
        fmt::format("{} {}", package.Id.ToString(), package.Version.updated_at));
    isWaiting ? packages.RemoveWaiting(name) : packages.Remove(name);
}

void LiveOpsCurrentEvent::OnConfigLoaded(const LiveOpsConfig& config, bool isFromCache, bool isChanged)
{
    if (isChanged)
    {
        // Only the server knows what is no longer needed: an emptied configuration doesn't.
        if (!isFromCache && !std::exchange(m_isCacheClean, true)) RemoveUnusedPackages(config);
        m_services.Statistics.ConfigUpdated(config, isFromCache, m_current ? m_current->Id() : -1);
    }
    m_selection.WorkWithConfig(config, isChanged);
}

/// An event that was played needs what it was played with, until all of a newer version is there.
void LiveOpsCurrentEvent::RemoveUnusedPackages(const LiveOpsConfig& config)
{
    std::vector<LiveOpsEventConfig> used(config.content.begin(), config.content.end());
    if (m_current) used.push_back(m_current->Config());
    std::vector<int> ids{m_services.Common.Data().CurrentEventId};
    std::ranges::transform(used, std::back_inserter(ids), &LiveOpsEventConfig::id);
    for (const int id : ids)
        if (const auto played = m_services.Progress.GetProgress<LiveOpsPlayedConfig>(id))
            used.push_back(*played);
    std::erase_if(used,
        [this](const LiveOpsEventConfig& event) { return m_services.Common.IsEventFinished(event.id); });
    m_services.Resources.RemoveUnusedPackages(used);
}

int LiveOpsCurrentEvent::GetCurrentEventIdForBackend() const
{
    const int id = m_services.Common.Data().CurrentEventId;
    const auto progress = m_services.Progress.GetProgress<Progress>(id);
    const bool isKnown = id != -1 && progress && progress->IsCustomValue(Progress::BannerShown);
    const bool isOver = isKnown && progress->FinishTimeLong != 0 &&
                        LiveOpsEvent::GetUiFinishTime(*progress, 0) < core::VTime::Now();
    return isKnown && !isOver ? id : -1;
}

void LiveOpsCurrentEvent::UpdateState(bool allowFinish)
{
    if (m_current)
        m_current->UpdateState(allowFinish);
    else
        m_selection.TryToSelectEvent();
}

void LiveOpsCurrentEvent::SetNewCurrentEvent(LiveOpsEventPtr event)
{
    if (event == m_current) return;

    Finalize();
    m_current = event;
    if (event)
    {
        m_services.Resources.Packages().ApplyUpdates(event->PackagesValidation().GetAllowedToUpdatePacks());
        m_sequenceUpdated = event->Stages().SequenceUpdated.Subscribe(
            [this](const LiveOpsStageBasedProgress& levels, const LiveOpsSequence& newer)
            { SequenceUpdated.Raise(levels, newer); });
        event->InitializeEvent();
        event->StartChecking();
        if (m_current != event) return; // it was over at once
        if (event->State() == LiveOpsEventState::Started)
        {
            m_finish.Start(event->FinishDate(), [this] { UpdateState(false); });
            m_uiFinish.Start(event->UiFinishTime(), [this] { OnUiTimeFinished(); });
        }
    }
    m_services.Common.SetCurrentEventId(event ? event->Id() : -1);
    EventChanged.Raise();
}

void LiveOpsCurrentEvent::Finalize()
{
    m_finish.Stop();
    m_uiFinish.Stop();
    const LiveOpsEventPtr old = std::exchange(m_current, nullptr);
    if (!old) return;

    LiveOpsLocalization::RemoveLocalization();
    m_themes.SetBannerSettings({});
    m_themes.SetEventSettings({});
    m_services.Windows.Unload();
    if (const auto settings = std::exchange(m_windowSettings, nullptr))
        m_services.Windows.RemoveSceneSettings(*settings);
    m_selection.RemoveSelectableById(old->Id());
}

void LiveOpsCurrentEvent::OnPackageValidated(LiveOpsEvent& event, LiveOpsResourceType type)
{
    const LiveOpsEventResources& resources = event.Resources();
    const bool isInternalBanner = event.PackagesValidation().IsInternalBanner();
    if (type == LiveOpsResourceType::Banner)
        LiveOpsLocalization::AddBannerLocalization(resources.BannerTexts);
    if (type == LiveOpsResourceType::Banner ||
        (type == LiveOpsResourceType::ResourcePack && isInternalBanner))
        m_themes.SetBannerSettings(resources.BannerThemes);
    if (type == LiveOpsResourceType::ResourcePack)
    {
        m_themes.SetEventSettings(resources.Themes);
        SetWindows(resources.BundleData);
    }
    if (type == LiveOpsResourceType::Localization) LiveOpsLocalization::AddEventLocalization(resources.Texts);
}

void LiveOpsCurrentEvent::OnPackageDamaged(LiveOpsEvent& event, LiveOpsResourceType type)
{
    for (const LiveOpsEventConfig::Package& package : event.Config().Packages())
        if (package.Id.Type == type)
        {
            m_services.Resources.Packages().Remove(package.Id.FileName());
            m_services.Resources.Packages().ApplyUpdates({package.Id.FileName()});
        }

    m_repair.Stop(); // one round for all that is damaged; not now, for packages may be coming in
    m_repair = core::InvokeAction(
        core::RoutineRunner::Instance(),
        [this]
        {
            if (m_current) m_services.Resources.DownloadDependencies({m_current->Config()});
        },
        0, core::DelayTime::Real);
}

void LiveOpsCurrentEvent::SetWindows(const LiveOpsBundleData& data)
{
    m_windowSettings =
        std::make_shared<ui::UiSceneSettings>(ui::DevicePrefabs{.ViewControllers = data.WindowsPhone},
            ui::DevicePrefabs{.ViewControllers = data.WindowsTablet});
    m_services.Windows.AddUiSceneSettings(m_windowSettings);
}

bool LiveOpsCurrentEvent::HasEventScreen() const
{
    const auto type = ui::TemplateType::Of<LiveOpsEventScreenBase>();
    return m_windowSettings &&
           !m_windowSettings->GetViewController(type, m_services.Windows.IsTablet()).empty();
}

void LiveOpsCurrentEvent::OnCanShow(LiveOpsEvent& event)
{
    if (&event != m_current.get()) return;
    EventInitializationStateChanged.Raise(event);
    if (event.CanShowFullUi()) m_services.Ui.ReadyToShowEvent();
}

void LiveOpsCurrentEvent::OnEventStateChanged(LiveOpsEvent& event)
{
    const LiveOpsEventState state = event.State();
    if (state == LiveOpsEventState::Started)
        m_finish.Start(event.FinishDate(), [this] { UpdateState(false); });
    else
        m_services.Statistics.LiveOpsState(event.AnalyticsMeta(), AnalyticsEventState::state_completed,
            state == LiveOpsEventState::Won ? "progress" : "time");
    if (event.Config().start_event) m_services.Common.SetStartEventState(state);
    EventStateChanged.Raise(event);
}

void LiveOpsCurrentEvent::OnApplyEventRewards(int eventId, const std::vector<LiveOpsRewardItem_v3>& rewards)
{
    ApplyReward.Raise(eventId, rewards);
}

void LiveOpsCurrentEvent::OnUiTimeFinished()
{
    if (!m_services.Windows.GetTop()) return;
    m_services.Windows.CloseAll();
    m_services.Ui.OpenStartScreen();
}

std::optional<std::string> LiveOpsCurrentEvent::GetCustomValue(int eventId, std::string_view key) const
{
    const auto progress = m_services.Progress.GetProgress<Progress>(eventId);
    return progress && progress->IsCustomValue(key) ? std::optional(progress->GetCustomValue(key))
                                                    : std::nullopt;
}

bool LiveOpsCurrentEvent::SetCustomValue(
    int eventId, const std::string& key, const std::optional<std::string>& value)
{
    if (const LiveOpsEventPtr event = Find(eventId)) return event->SetCustomValue(key, value);

    auto progress =
        m_services.Progress.GetProgress<Progress>(eventId).value_or(Progress::GetStartProgress(eventId));
    if (!progress.SetCustomValue(key, value)) return false;
    m_services.Progress.SetProgress(eventId, progress);
    return true;
}

void LiveOpsCurrentEvent::SetEventFinished(int eventId)
{
    if (!m_current || m_current->Id() != eventId) return;

    const LiveOpsEventPtr finished = m_current;
    finished->SetCustomValue(Progress::Finished);
    RecordFinish(finished->Config(), finished->Progress());
    SetNewCurrentEvent(nullptr);
}

void LiveOpsCurrentEvent::RecordFinish(const LiveOpsEventConfig& config, LiveOpsEventProgress progress)
{
    const bool wasShown = progress.IsCustomValue(Progress::BannerShown);
    m_services.Statistics.LiveOpsState({config.analytics_id, config.id, progress.Segment},
        AnalyticsEventState::state_finished, wasShown ? "hidden" : "skipped");
    progress.SetCustomValue(Progress::Finished);
    m_services.Progress.SetProgress(config.id, progress);
    m_services.Progress.DeleteProgress<LiveOpsPlayedConfig>(config.id);
    if (wasShown) m_services.Common.SetOldUser();
    m_services.Common.AddFinishedEvent(config.id, progress);
    if (config.start_event) m_services.Common.SetStartEventState(progress.State);
    EventFinished.Raise(config.id, progress.State);
}

} // namespace modules::liveops
