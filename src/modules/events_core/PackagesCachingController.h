#pragma once

#include "modules/events_core/CachedPackages.h"
#include "platform/files/IFiles.h"

namespace modules::events_core
{

/// Knows which packages are on the disk. Of each there is one version in use; a newer one may wait beside it
/// until the next start, so that nothing changes under an event that is being played.
///
/// Whenever the program ends, its list tells what is really there: a version that is about to replace another
/// one stands in both of its lists until that has happened.
class PackagesCachingController
{
public:
    /// Puts into use what has waited for this start.
    PackagesCachingController();

    /// Of this version, or of any.
    bool IsPackageDownloaded(const MasterConfigEventPackage& package, bool withVersionCheck);
    /// This version is in use, or waits.
    bool IsPackageDownloadedUpdatable(const MasterConfigEventPackage& package) const;

    /// What is in use.
    std::filesystem::path PathSave(EventPackageType type, std::uint32_t id) const;
    /// Where a version comes in, and waits.
    std::filesystem::path PathUpdate(const MasterConfigEventPackage& package) const
    {
        return PathUpdate(MetaOf(package));
    }

    enum class Added
    {
        InUse,
        Waits,
        Failed,
    };
    /// A version has come in. It waits when `useColdUpdate` is set and another one is in use.
    Added Add(const MasterConfigEventPackage& package, bool useColdUpdate);

    /// Only when this version is the one in use.
    void Remove(const MasterConfigEventPackage& package);
    /// Only when this version waits, or is in use.
    void RemoveUpdate(const MasterConfigEventPackage& package);

private:
    static CachedPackageMeta MetaOf(const MasterConfigEventPackage& package)
    {
        return {package.PackageType, package.PackageId, package.UpdatedAtUnix};
    }
    std::filesystem::path PathUpdate(const CachedPackageMeta& meta) const;

    void ReadData();
    bool SaveData();
    /// Null when no version is in use.
    const CachedPackageMeta* FindInUse(const CachedPackageMeta& meta) const;
    bool PutInUse(const CachedPackageMeta& meta);

    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_folder;
    PackagesCachingControllerData m_data;
};

} // namespace modules::events_core
