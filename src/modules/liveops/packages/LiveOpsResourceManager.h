#pragma once

#include "core/RoutineRunner.h"
#include "core/bundles/BundleOpening.h"
#include "engine/Event.h"
#include "engine/Routine.h"
#include "modules/liveops/LiveOpsAnalytics.h"
#include "modules/liveops/LiveOpsSubControllerBackendApi.h"
#include "modules/liveops/packages/LiveOpsPackages.h"
#include "native_bridge/IFreeSpace.h"

namespace modules::liveops
{

/// A package that could not be had from a mirror.
struct LiveOpsPackageFallbackData final : core::IFallbackData
{
    int Code() const override { return 10101; }
    std::string ToString() const override;

    int Time1s = 0; ///< that it took
    std::shared_ptr<const core::IFallbackData> InternalFallBackData;
    std::string Id;
};

/// An event whose packages are fetched.
struct EventToDownload
{
    struct PackageData
    {
        PackId Id;
        LiveOpsConfigResource Version;
        bool IsUpdate = false; ///< an older version serves until then
        int Tries = 0;         ///< that have failed
    };

    LiveOpsAnalyticsMeta Event;
    std::vector<PackageData> Packages; ///< the first one is the next
    bool IsUpdate = false;             ///< as all its packages were
    double StartedAt = 0;
    bool IsFailed = false; ///< in this session

    /// Of a package that comes twice, the newer version counts.
    void AddNewest(const std::vector<PackageData>& packages);
};

/// The mirrors, as they are stored.
struct LiveOpsResourceManagerData
{
    std::string CdnHash;
    std::vector<std::string> Cdn;
    int CdnIndex = 0; ///< of the one in use

    using Fields = std::tuple<Member<&LiveOpsResourceManagerData::CdnHash>,
        Member<&LiveOpsResourceManagerData::Cdn>, Member<&LiveOpsResourceManagerData::CdnIndex>>;
};

/// Fetches the packages of events, one at a time. After a failure it waits, longer each time; a package that
/// has failed often keeps its event waiting until the next session.
class LiveOpsResourceManager
{
public:
    LiveOpsResourceManager(persistence::IDataProvider& dataProvider, LiveOpsSubControllerBackendApi& api,
        native_bridge::IFreeSpace& freeSpace);
    ~LiveOpsResourceManager()
    {
        m_retry.Stop();
        m_watch.Stop();
    }
    LiveOpsResourceManager(const LiveOpsResourceManager&) = delete;
    LiveOpsResourceManager& operator=(const LiveOpsResourceManager&) = delete;

    /// One has come whole, and nobody uses it yet: the last moment to remove it.
    engine::Event<LiveOpsResourceManager, const EventToDownload&, const EventToDownload::PackageData&>
        PackageArrived;
    /// A package of the event can be used.
    engine::Event<LiveOpsResourceManager, const EventToDownload&, LiveOpsResourceType> PackageDownloaded;
    /// All of them can.
    engine::Event<LiveOpsResourceManager, const EventToDownload&> DownloadComplete;
    engine::Event<LiveOpsResourceManager, const EventToDownload&, const core::IFallbackData&> DownloadError;

    LiveOpsPackages& Packages() { return m_packages; }
    /// The last attempt found no room.
    bool IsNoDiskSpace() const { return m_isNoDiskSpace; }

    /// A download that runs goes on, and what it brings is kept.
    void ClearDownloadQueue();
    /// The first one goes before all others. What is on the disk already is told inside this call.
    void DownloadDependencies(const std::vector<LiveOpsEventConfig>& events);
    /// Everything gets another chance.
    void StartDownloadOnNewSession();

    /// Where a transfer stands still, as after a loss of the network, the next mirror takes over within
    /// seconds.
    void LeaveSilentMirror();

    /// All but those of these events.
    void RemoveUnusedPackages(const std::vector<LiveOpsEventConfig>& events);

    /// Without an asset the error says why.
    template <class T>
    using OnAssetLoaded = std::function<void(std::optional<T> asset, const std::string& error)>;
    /// Takes one asset, such as an `engine::Sprite`, out of a package on the disk without holding up a frame,
    /// and calls back once: inside the call when there is no such package.
    template <class T>
    void LoadAssetAsync(const PackId& pack, std::string name, OnAssetLoaded<T> onLoaded) const
    {
        if (!m_packages.IsThere(pack.FileName()))
            return onLoaded(
                {}, "[AssetBundlesResourceManager] AssetBundle file not exists. File: " + pack.ToString());
        core::RoutineRunner::StartCor(
            TakeAsset<T>(core::BundleOpening::Begin(m_packages.GetPath(pack.FileName())), pack.ToString(),
                std::move(name), std::move(onLoaded)));
    }

private:
    template <class T>
    static engine::Routine TakeAsset(
        core::BundleOpening opening, std::string file, std::string name, OnAssetLoaded<T> onLoaded)
    {
        co_await core::WaitFor(opening);
        const auto bundle = opening.Bundle();
        const auto asset = bundle ? bundle->template Load<T>(name) : std::nullopt;
        onLoaded(asset, asset ? ""
                              : "[AssetBundlesResourceManager] Asset not exists in bundle. File: " + file +
                                    "; Asset: " + name);
    }

    using EventPtr = std::shared_ptr<EventToDownload>;

    void DownloadDependencies(const LiveOpsEventConfig& config, bool isCurrent);
    void StartDownload();
    engine::Routine WatchTransfer(platform::WebRequest transfer);
    void TakeMirrors(std::optional<std::vector<std::string>> mirrors, const std::string& hash);
    void DownloadPackage();
    void OnPackageReceived(const platform::WebRequest& answer, double startedAt);
    void FinishPackage();
    void FailPackage(std::shared_ptr<const core::IFallbackData> reason, double startedAt);
    void Fail(const core::IFallbackData& reason, bool isFixable);
    void SaveData();

    persistence::IDataProvider& m_dataProvider;
    LiveOpsSubControllerBackendApi& m_api;
    native_bridge::IFreeSpace& m_freeSpace;
    LiveOpsPackages m_packages;
    LiveOpsResourceManagerData m_data;
    std::vector<EventPtr> m_queue;
    EventPtr m_current; ///< while something is under way
    bool m_isCdnUpdated = false;
    bool m_isNoDiskSpace = false;
    std::optional<platform::WebRequest> m_transfer; ///< the last one
    engine::RoutineHandle m_retry;
    engine::RoutineHandle m_watch;
};

} // namespace modules::liveops
