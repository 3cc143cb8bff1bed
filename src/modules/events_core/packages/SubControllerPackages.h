#pragma once

#include "core/bundles/BundleOpening.h"
#include "core/bundles/BundleText.h"
#include "modules/events_core/packages/CachedPackages.h"
#include "modules/events_core/packages/PackagesDownloader.h"

namespace modules::events_core
{

/// The files that events need, and what is in them. What is read is always the version in use.
class SubControllerPackages
{
public:
    using When = PackagesDownloader::When;

    SubControllerPackages(SubControllerNetwork& network, native_bridge::IFreeSpace& freeSpace);

    void Initialize() { m_downloader.Initialize(); }
    void OnSessionChanged() { m_downloader.OnSessionChanged(); }

    bool IsPackageDownloaded(const MasterConfigEventPackage& package, bool withVersionCheck) const
    {
        const std::string name = NameOf(package);
        return withVersionCheck ? m_files.GetVersion(name) == VersionOf(package) : m_files.IsThere(name);
    }
    /// This version, also one that waits for the next start.
    bool IsPackageUpdateDownloaded(const MasterConfigEventPackage& package) const
    {
        return m_files.HasVersion(NameOf(package), VersionOf(package));
    }
    /// Calls back inside this call when the version is there already. With a cold update, a version that is
    /// in use stays so until the next start. Whoever lets a player wait forces the last attempt, or a mirror
    /// that is down takes minutes.
    void RequestDownloadPackage(const MasterConfigEventPackage& package, EventPackageDownloadCallback onDone,
        const AnalyticsEventMeta& meta, bool useColdUpdate = false, When when = When::Now);
    void RequestForceLastAttempt(const MasterConfigEventPackage& package)
    {
        m_downloader.ForceRunLastAttempt(package);
    }
    /// Nobody who asked for it is called back.
    void AbortDownloadPackage(const MasterConfigEventPackage& package)
    {
        m_downloader.AbortDownload(package);
    }
    /// Only when this version is in use.
    void RemovePackage(const MasterConfigEventPackage& package)
    {
        if (IsPackageDownloaded(package, true)) m_files.Remove(NameOf(package));
    }
    /// Also when it waits.
    void RemovePackageUpdate(const MasterConfigEventPackage& package);

    /// For pictures that are about to be shown: it is null when one of them is damaged.
    core::BundleOpening OpenBundle(EventPackageType type, std::uint32_t id) const
    {
        return core::BundleOpening::Begin(m_files.GetPath(NameOfPackage(type, id)));
    }
    /// For small things. Null when there is no such package, or when it is damaged, which is reported.
    std::shared_ptr<core::ContentBundle> GetBundle(
        EventPackageType type, std::uint32_t id, std::uint32_t eventId) const
    {
        return GetBundle(m_files.GetPath(NameOfPackage(type, id)), eventId);
    }
    /// Of this version, also when it waits for the next start.
    std::shared_ptr<core::ContentBundle> GetBundle(
        const MasterConfigEventPackage& package, std::uint32_t eventId) const;

    /// Of a package with many files. None when the package isn't there, or, with a report, the file.
    std::optional<platform::Bytes> GetQpxResourceBytes(
        EventPackageType type, std::uint32_t id, std::uint32_t nameHash) const;

private:
    static std::string NameOf(const MasterConfigEventPackage& package)
    {
        return NameOfPackage(package.PackageType, package.PackageId);
    }
    static std::string VersionOf(const MasterConfigEventPackage& package)
    {
        return std::to_string(package.UpdatedAtUnix);
    }
    bool AddPackage(const PackageRequest& request);
    static std::shared_ptr<core::ContentBundle> GetBundle(
        const std::filesystem::path& path, std::uint32_t eventId);

    native_bridge::IFreeSpace& m_freeSpace;
    CachedPackages m_files;
    PackagesDownloader m_downloader;
};

} // namespace modules::events_core
