#include "modules/liveops/packages/LiveOpsResourceManager.h"

#include "core/ApplicationUtils.h"
#include "core/RoutineRunner.h"
#include "core/extensions/ComponentExt.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

using platform::WebRequest;

constexpr const char* MirrorsKey = "LiveOpsResourceManager.Data";
/// In seconds, after the first failure of a package, the second and so on.
constexpr std::array<float, 4> TriesDelays{30, 60, 120, 300};

double SecondsNow()
{
    return engine::Host::Current().WorldClock().Seconds();
}

} // namespace

std::string LiveOpsPackageFallbackData::ToString() const
{
    return fmt::format(R"({{"Time1s":{},"InternalFallBackData":{},"Id":{}}})", Time1s,
        persistence::ToJson(InternalFallBackData ? InternalFallBackData->ToString() : std::string()),
        persistence::ToJson(Id));
}

void EventToDownload::AddNewest(const std::vector<PackageData>& packages)
{
    for (const PackageData& package : packages)
    {
        const auto same = std::ranges::find(Packages, package.Id, &PackageData::Id);
        if (same == Packages.end())
            Packages.push_back(package);
        else if (same->Version.updated_at < package.Version.updated_at)
            *same = package;
    }
}

LiveOpsResourceManager::LiveOpsResourceManager(persistence::IDataProvider& dataProvider,
    LiveOpsSubControllerBackendApi& api, native_bridge::IFreeSpace& freeSpace)
    : m_dataProvider(dataProvider), m_api(api), m_freeSpace(freeSpace),
      m_packages(OpenLiveOpsPackages(dataProvider)),
      m_data(dataProvider.GetValue(MirrorsKey, LiveOpsResourceManagerData()))
{
}

void LiveOpsResourceManager::ClearDownloadQueue()
{
    m_queue.clear();
    m_isCdnUpdated = false;
}

void LiveOpsResourceManager::DownloadDependencies(const std::vector<LiveOpsEventConfig>& events)
{
    for (std::size_t i = 0; i < events.size(); ++i)
        DownloadDependencies(events[i], i == 0);
}

void LiveOpsResourceManager::DownloadDependencies(const LiveOpsEventConfig& config, bool isCurrent)
{
    const auto event = std::make_shared<EventToDownload>(EventToDownload{{config.analytics_id, config.id}});
    std::vector<LiveOpsResourceType> usable;
    for (const LiveOpsEventConfig::Package& package : config.Packages())
    {
        const std::string& version = package.Version.updated_at;
        const std::string inUse = m_packages.GetVersion(package.Id.FileName());
        if (version > inUse && !m_packages.HasVersion(package.Id.FileName(), version))
            event->Packages.push_back({package.Id, package.Version, !inUse.empty()});
        if (!inUse.empty()) usable.push_back(package.Id.Type);
    }
    for (const EventPtr& queued : m_queue)
        if (queued->Event.Uid == config.id) event->AddNewest(queued->Packages);
    event->StartedAt = SecondsNow();
    event->IsUpdate = std::ranges::all_of(event->Packages, &EventToDownload::PackageData::IsUpdate);

    for (const LiveOpsResourceType type : usable)
        PackageDownloaded.Raise(*event, type);
    if (event->IsUpdate) DownloadComplete.Raise(*event);
    if (event->Packages.empty()) return;

    std::erase_if(m_queue, [&](const EventPtr& queued) { return queued->Event.Uid == config.id; });
    m_queue.insert(isCurrent ? m_queue.begin() : m_queue.end(), event);
    StartDownload();
}

void LiveOpsResourceManager::StartDownloadOnNewSession()
{
    for (const EventPtr& event : m_queue)
    {
        event->IsFailed = false;
        for (EventToDownload::PackageData& package : event->Packages)
            package.Tries = 0;
    }
    StartDownload();
}

void LiveOpsResourceManager::LeaveSilentMirror()
{
    if (!m_transfer || m_transfer->IsDone()) return;
    m_watch.Stop();
    m_watch = core::RoutineRunner::StartCor(WatchTransfer(*m_transfer));
}

engine::Routine LiveOpsResourceManager::WatchTransfer(WebRequest transfer)
{
    constexpr double Patience = 5;
    const std::size_t bytes = transfer.DownloadedBytes();
    co_await engine::RealSeconds(Patience);
    if (transfer.IsDone() || transfer.DownloadedBytes() > bytes) co_return;

    transfer.Abort();
    co_await engine::Until([this] { return !m_current; }); // it has failed by then
    StartDownload();
}

void LiveOpsResourceManager::StartDownload()
{
    if (m_current) return;

    m_retry.Stop();
    const auto next =
        std::ranges::find(m_queue, false, [](const EventPtr& event) { return event->IsFailed; });
    if (next == m_queue.end()) return;

    m_current = *next;
    const EventToDownload::PackageData& package = m_current->Packages.front();
    if (m_packages.HasVersion(
            package.Id.FileName(), package.Version.updated_at)) // for another event, or an earlier queue
        return FinishPackage();

    m_isNoDiskSpace = false;
    if (!core::ApplicationUtils::IsInternetConnection()) return Fail(core::NetworkFallbackData(), true);
    if (m_isCdnUpdated) return DownloadPackage();

    m_api.RequestCdn(
        m_data.CdnHash, [this](const core::IFallbackData& reason) { Fail(reason, false); },
        [this](std::optional<std::vector<std::string>> mirrors, const std::string& hash)
        { TakeMirrors(std::move(mirrors), hash); });
}

/// The mirror in use stays, wherever it stands in the new list.
void LiveOpsResourceManager::TakeMirrors(
    std::optional<std::vector<std::string>> mirrors, const std::string& hash)
{
    if (mirrors)
    {
        const auto index = std::size_t(m_data.CdnIndex);
        const std::string inUse = index > 0 && index < m_data.Cdn.size() ? m_data.Cdn[index] : std::string();
        const auto found = std::ranges::find(*mirrors, inUse);
        m_data = {hash, *mirrors, found == mirrors->end() ? 0 : int(found - mirrors->begin())};
        SaveData();
    }
    if (m_data.Cdn.empty()) return Fail(core::ExceptionFallbackData("[liveops] no cdn url"), false);

    m_isCdnUpdated = true;
    DownloadPackage();
}

void LiveOpsResourceManager::DownloadPackage()
{
    const EventToDownload::PackageData& package = m_current->Packages.front();
    const std::int64_t freeSpace = m_freeSpace.GetAvailableDiskMemoryBytes();
    if (package.Version.size >= freeSpace)
    {
        m_isNoDiskSpace = true;
        core::StorageFallbackData reason;
        reason.RequiredStorageSpace = package.Version.size;
        reason.AvailableSpace = freeSpace;
        return Fail(reason, true);
    }
    const std::string& mirror = m_data.Cdn[std::size_t(m_data.CdnIndex) % m_data.Cdn.size()];
    m_transfer = m_api.RequestResource(common::JoinAddress(mirror, package.Version.url),
        m_packages.GetPath(package.Id.FileName(), package.Version),
        [this, startedAt = SecondsNow()](const WebRequest& answer) { OnPackageReceived(answer, startedAt); });
}

void LiveOpsResourceManager::OnPackageReceived(const WebRequest& answer, double startedAt)
{
    const EventToDownload::PackageData& package = m_current->Packages.front();
    if (answer.Outcome() == WebRequest::Result::DataProcessingError)
    {
        m_isNoDiskSpace = true;
        auto reason = std::make_shared<core::StorageFallbackData>();
        reason->RequiredStorageSpace = package.Version.size;
        reason->AvailableSpace = m_freeSpace.GetAvailableDiskMemoryBytes();
        return FailPackage(std::move(reason), startedAt);
    }
    const auto failure = std::make_shared<core::ServerFallbackData>(common::FailureOf(answer, startedAt));
    if (answer.Outcome() != WebRequest::Result::Success) return FailPackage(failure, startedAt);

    using Content = common::PackageFiles::Content;
    m_packages.Check(package.Id.FileName(), package.Version,
        package.Id.Type == LiveOpsResourceType::LevelsPack ? Content::Qpx : Content::Bundle,
        [this, failure, startedAt](bool isWhole)
        {
            const EventToDownload::PackageData& taken = m_current->Packages.front();
            if (m_packages.Take(taken.Id.FileName(), taken.Version, isWhole) > LiveOpsPackages::Taken::Waits)
            {
                failure->Message = "it is no whole package";
                return FailPackage(failure, startedAt);
            }
            LiveOpsAnalytics::LiveopsPackageDownloadSuccess(m_current->Event, int(SecondsNow() - startedAt),
                m_freeSpace.GetAvailableDiskMemoryBytes(), failure->Url, taken.Id.Type, taken.IsUpdate);
            PackageArrived.Raise(*m_current, taken);
            FinishPackage();
        });
}

void LiveOpsResourceManager::FinishPackage()
{
    const EventPtr event = std::exchange(m_current, nullptr);
    const EventToDownload::PackageData package = event->Packages.front();
    event->Packages.erase(event->Packages.begin());
    if (event->Packages.empty()) std::erase(m_queue, event);

    if (!package.IsUpdate) PackageDownloaded.Raise(*event, package.Id.Type);
    if (event->Packages.empty()) DownloadComplete.Raise(*event);
    StartDownload();
}

void LiveOpsResourceManager::FailPackage(std::shared_ptr<const core::IFallbackData> reason, double startedAt)
{
    if (core::ApplicationUtils::IsInternetConnection())
    {
        m_data.CdnIndex = (m_data.CdnIndex + 1) % int(m_data.Cdn.size());
        SaveData();
    }
    LiveOpsPackageFallbackData failure;
    failure.Time1s = int(SecondsNow() - startedAt);
    failure.InternalFallBackData = std::move(reason);
    failure.Id = m_current->Packages.front().Id.ToString();
    Fail(failure, false);
}

/// What time can mend is tried for ever; all else so many times.
void LiveOpsResourceManager::Fail(const core::IFallbackData& reason, bool isFixable)
{
    const EventPtr event = std::exchange(m_current, nullptr);
    int& tries = event->Packages.front().Tries;
    event->IsFailed = tries >= int(TriesDelays.size());
    const bool isOver = event->IsFailed || std::ranges::find(m_queue, event) == m_queue.end();
    if (!isOver)
        m_retry = core::InvokeAction(
            core::RoutineRunner::Instance(), [this] { StartDownload(); }, TriesDelays[std::size_t(tries)],
            core::DelayTime::Real);
    if (!isFixable) ++tries;
    DownloadError.Raise(*event, reason);
    if (isOver) StartDownload();
}

void LiveOpsResourceManager::RemoveUnusedPackages(const std::vector<LiveOpsEventConfig>& events)
{
    std::vector<std::string> used;
    for (const LiveOpsEventConfig& event : events)
        for (const LiveOpsEventConfig::Package& package : event.Packages())
            used.push_back(package.Id.FileName());
    m_packages.RemoveUnused(used);
}

void LiveOpsResourceManager::SaveData()
{
    m_dataProvider.SetValue(MirrorsKey, m_data);
}

} // namespace modules::liveops
