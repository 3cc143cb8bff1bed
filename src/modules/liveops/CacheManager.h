#pragma once

#include "modules/common/PackageFiles.h"
#include "modules/liveops/LiveOpsConfig.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::liveops
{

/// A newer version beside the one in use.
struct PackToUpdate
{
    std::string OriginalPackPath;
    std::string UpdatedPackPath;
    std::string PackVersion;

    using Fields = std::tuple<Member<&PackToUpdate::OriginalPackPath>, Member<&PackToUpdate::UpdatedPackPath>,
        Member<&PackToUpdate::PackVersion>>;
};

struct CacheManagerData
{
    persistence::Dictionary<std::string, std::string> Versions;
    std::vector<PackToUpdate> PackToUpdates; ///< at most one of each package

    using Fields = std::tuple<Member<&CacheManagerData::Versions>, Member<&CacheManagerData::PackToUpdates>>;
};

/// Knows which packages of events are on the disk. Of each there is one version in use; a newer one waits
/// until nobody is surprised by it.
class CacheManager
{
public:
    /// Where versions of the module before 3.0.0 had their packages: brings them here. Before anybody looks.
    static void MoveCacheFolder();

    explicit CacheManager(persistence::IDataProvider& dataProvider);

    std::filesystem::path GetFilePath(const PackId& pack) const;
    /// Of the one in use; empty without one.
    std::string GetVersion(const PackId& pack) const;
    /// In use, or waiting.
    bool HasVersion(const PackId& pack, const std::string& version) const;

    /// Where a version comes in, before anybody knows of it.
    std::filesystem::path PathOfVersion(const PackId& pack, const std::string& version) const;
    /// Looks whether it is a package at all, beside the main thread, and takes it up: it waits when another
    /// one is in use. Answers false when it can't be had.
    void Take(const PackId& pack, const std::string& version, std::function<void(bool isWhole)> onDone);

    /// Puts into use what waits: all of it, or these packages alone.
    void ApplyUpdates();
    void ApplyUpdates(const std::vector<PackId>& packs);
    /// What was left half done when the program ended. Before anything is fetched.
    void RemoveStrayFiles();
    /// A newer version that waits takes its place.
    void RemoveFromCache(const PackId& pack);
    void RemoveUnusedCache(const std::vector<PackId>& used);

private:
    bool TakeWhole(const std::string& name, const std::string& version);
    void ApplyUpdates(const std::function<bool(const std::string& name)>& isMeant);
    void RemoveUpdates(const std::function<bool(const PackToUpdate&)>& isMeant);
    void SaveData();

    persistence::IDataProvider& m_dataProvider;
    common::PackageFiles m_files;
    CacheManagerData m_data;
    /// Nobody is called back without it.
    std::shared_ptr<const bool> m_isThere = std::make_shared<bool>(true);
};

} // namespace modules::liveops
