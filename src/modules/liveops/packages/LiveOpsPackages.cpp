#include "modules/liveops/packages/LiveOpsPackages.h"

#include "core/ApplicationUtils.h"
#include "engine/Log.h"
#include "modules/liveops/LiveOpsAnalytics.h"
#include "modules/liveops/LiveOpsConstants.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

constexpr const char* PackagesKey = "Vellmont.ResourceManagers.CacheManager";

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
    std::vector<PackToUpdate> PackToUpdates;

    using Fields = std::tuple<Member<&CacheManagerData::Versions>, Member<&CacheManagerData::PackToUpdates>>;
};

LiveOpsPackages::Versions FromRecord(const CacheManagerData& record)
{
    LiveOpsPackages::Versions versions;
    for (const auto& [name, version] : record.Versions)
        versions.InUse[name].updated_at = version;
    for (const PackToUpdate& update : record.PackToUpdates)
        versions.Waiting[update.OriginalPackPath].updated_at = update.PackVersion;
    return versions;
}

CacheManagerData ToRecord(const LiveOpsPackages::Versions& versions)
{
    CacheManagerData record;
    for (const auto& [name, info] : versions.InUse)
        record.Versions[name] = info.updated_at;
    for (const auto& [name, info] : versions.Waiting)
        record.PackToUpdates.push_back(
            {name, common::PackageFiles::NameOfVersion(name, info.updated_at), info.updated_at});
    return record;
}

void Report(LiveOpsPackages::Fault fault, const std::string& name, const std::error_code& error)
{
    engine::LogWarning(fmt::format("[liveops] {} {}: {}", engine::NameOf(fault), name, error.message()));
}

} // namespace

LiveOpsPackages OpenLiveOpsPackages(persistence::IDataProvider& dataProvider)
{
    return {LiveOpsConstants::SaveDirectory,
        FromRecord(dataProvider.GetValue(PackagesKey, CacheManagerData())),
        {.Save =
                [&dataProvider](const LiveOpsPackages::Versions& versions)
            {
                dataProvider.SetValue(PackagesKey, ToRecord(versions));
                return true;
            },
            .Report = Report}};
}

void MoveLiveOpsPackages()
{
    const auto files = platform::CurrentFiles();
    const auto older = core::ApplicationUtils::PersistentDirectory() / "LiveOps";
    const auto folder = core::ApplicationUtils::OpsResources() / LiveOpsConstants::SaveDirectory;
    std::error_code error;
    for (const std::string& type : files->ListFolders(older))
    {
        if (!error) error = platform::MakeFolders(*files, folder / type);
        for (const std::string& name : files->List(older / type))
            if (!error) error = files->Rename(older / type / name, folder / type / name);
    }
    if (!error) error = platform::RemoveAll(*files, older);
    if (error)
        LiveOpsAnalytics::LiveOpsHandledException("resource_manager", "cache_directory",
            fmt::format(
                "on move. from: '{}', to: '{}': {}", older.string(), folder.string(), error.message()),
            native_bridge::HandledExceptionReason::write_exception);
}

} // namespace modules::liveops
