#pragma once

#include "modules/events_core/EventsCoreAnalytics.h"
#include "modules/events_core/packages/CdnController.h"
#include "native_bridge/IFreeSpace.h"

namespace modules::events_core
{

/// What becomes of a download, as its callers hear it.
enum class PackageCallbackReason
{
    Success = 0,
    NoInternet = 1,
    NoSpace = 2,
    BadFile = 3,
    Error = 4,
};

using EventPackageDownloadCallback = std::function<void(PackageCallbackReason)>;

/// One version of a package that somebody wants.
struct PackageRequest
{
    MasterConfigEventPackage Config;
    AnalyticsEventMeta AnalyticsMeta; ///< of the first caller
    std::vector<EventPackageDownloadCallback> Callbacks;
    /// A version that is in use is only replaced at the next start.
    bool UseColdUpdate = false;
    bool IsStarted = false;
    bool IsAborted = false;
    bool IsWaitedFor = false; ///< by a player: no mirror gets several attempts
    std::size_t CdnIndex = 0;
    std::uint64_t RequestId = 0;
    engine::DateTime StartTime;
    std::string Url; ///< that it came from
};

/// Fetches packages from one mirror after another. One that failed everywhere is tried again in the next
/// session, and its callers hear of it anew.
class PackagesDownloader
{
public:
    /// Takes over a file that is whole, from `PathOf`. False when it can't.
    using FilePackage = std::function<bool(const PackageRequest&)>;
    using PathOf = std::function<std::filesystem::path(const MasterConfigEventPackage&)>;

    PackagesDownloader(
        SubControllerNetwork& network, native_bridge::IFreeSpace& freeSpace, PathOf pathOf, FilePackage file);

    /// Asks for the mirrors.
    void Initialize() { m_cdn.RequestCdn(); }

    enum class When
    {
        Now,
        NextSession,
    };
    /// Joins a download of the same version, which isn't started anew when it has failed.
    void Download(const MasterConfigEventPackage& package, const AnalyticsEventMeta& meta,
        EventPackageDownloadCallback onDone, bool useColdUpdate, When when);
    /// Its next attempt at this mirror is the last: somebody waits for it.
    void ForceRunLastAttempt(const MasterConfigEventPackage& package);
    /// Nobody hears of it any more.
    void AbortDownload(const MasterConfigEventPackage& package);
    void OnSessionChanged();

private:
    using RequestPtr = std::shared_ptr<PackageRequest>;

    RequestPtr Find(const MasterConfigEventPackage& package) const;
    void StartWaiting();
    void Start(const RequestPtr& request);
    void OnAnswer(const RequestPtr& request, const EventsAnswer& answer);
    void OnFail(const RequestPtr& request, PackageCallbackReason reason, const EventsAnswer& answer);
    /// Empty when the file is whole.
    std::string FindFault(const MasterConfigEventPackage& package, std::uint32_t crc) const;
    static void Tell(const RequestPtr& request, PackageCallbackReason reason);

    SubControllerNetwork& m_network;
    native_bridge::IFreeSpace& m_freeSpace;
    PathOf m_pathOf;
    FilePackage m_file;
    CdnController m_cdn;
    std::vector<RequestPtr> m_inProcess;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace modules::events_core
