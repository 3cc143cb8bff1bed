#include "modules/events_core/packages/CachedPackages.h"

#include "modules/events_core/EventsCoreAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

namespace
{

using Reason = EventsCoreAnalytics::Reason;

constexpr const char* RegistryFile = "packages";
constexpr const char* RegistryName = "packages_registry";
constexpr std::string_view InUseFolder = "packages-save/";

struct PackagesCachingControllerData
{
    std::vector<CachedPackageMeta> Registry; ///< in use; of several versions the last one counts
    std::vector<CachedPackageMeta> ToUpdate; ///< wait for the next start

    static constexpr std::uint16_t ContainerId = 10;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<1, &PackagesCachingControllerData::Registry>,
        Field<2, &PackagesCachingControllerData::ToUpdate>>;
};

std::string NameOfUpdate(const std::string& name, const std::string& version)
{
    return fmt::format("packages-update/{}_{}", name.substr(InUseFolder.size()), version);
}

CachedPackages::Versions ReadRegistry(const common::PackageFiles& files)
{
    CachedPackages::Versions versions;
    platform::Bytes bytes;
    if (platform::CurrentFiles()->Read(files.GetPath(RegistryFile), bytes)) return versions;

    PackagesCachingControllerData stored;
    if (const auto outcome = persistence::DeserializeContainer(bytes, stored); !outcome)
    {
        EventsCoreAnalytics::GameHandledExceptionInternal(
            RegistryFile, Reason::parse_error, RegistryName, outcome.Error());
        return versions;
    }
    for (const CachedPackageMeta& meta : stored.Registry)
        versions.InUse[NameOfPackage(meta.PackageType, meta.PackageId)] = meta;
    for (const CachedPackageMeta& meta : stored.ToUpdate)
        versions.Waiting[NameOfPackage(meta.PackageType, meta.PackageId)] = meta;
    return versions;
}

bool SaveRegistry(const common::PackageFiles& files, const CachedPackages::Versions& versions)
{
    PackagesCachingControllerData stored;
    for (const auto& [name, meta] : versions.InUse)
        stored.Registry.push_back(meta);
    for (const auto& [name, meta] : versions.Waiting)
        stored.ToUpdate.push_back(meta);

    platform::Bytes bytes;
    std::string error = persistence::SerializeContainer(stored, bytes).Error();
    if (error.empty())
    {
        const std::error_code code = files.Write(RegistryFile, bytes);
        if (!code) return true;
        error = code.message();
    }
    EventsCoreAnalytics::GameHandledExceptionInternal(
        RegistryFile, Reason::write_exception, RegistryName, error);
    return false;
}

void Report(CachedPackages::Fault, const std::string& name, const std::error_code& error)
{
    EventsCoreAnalytics::GameHandledExceptionInternal(
        name, Reason::write_exception, "package_" + name.substr(name.find('/') + 1), error.message());
}

} // namespace

std::string NameOfPackage(EventPackageType type, std::uint32_t id)
{
    return fmt::format("{}{}_{}", InUseFolder, std::uint32_t(type), id);
}

CachedPackages OpenCachedPackages()
{
    const common::PackageFiles files(EventsCoreAnalytics::ModuleFolder);
    return {EventsCoreAnalytics::ModuleFolder, ReadRegistry(files),
        {.Save = [files](const CachedPackages::Versions& versions) { return SaveRegistry(files, versions); },
            .Report = Report,
            .NameOfVersion = NameOfUpdate}};
}

} // namespace modules::events_core
