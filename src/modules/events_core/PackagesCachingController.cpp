#include "modules/events_core/PackagesCachingController.h"

#include "core/ApplicationUtils.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

namespace
{

using Reason = EventsCoreAnalytics::Reason;
using MetaList = std::vector<CachedPackageMeta>;

constexpr const char* RegistryFile = "packages";
constexpr const char* RegistryName = "packages_registry";

bool Contains(const MetaList& list, const CachedPackageMeta& meta)
{
    return std::ranges::find(list, meta) != list.end();
}

void EraseVersions(MetaList& list, const CachedPackageMeta& meta)
{
    std::erase_if(list, [&](const CachedPackageMeta& other) { return other.IsSamePackage(meta); });
}

} // namespace

PackagesCachingController::PackagesCachingController()
    : m_files(platform::CurrentFiles()),
      m_folder(core::ApplicationUtils::OpsResources() / EventsCoreAnalytics::ModuleFolder)
{
    ReadData();
    if (m_data.ToUpdate.empty()) return;

    for (const CachedPackageMeta& meta : MetaList(m_data.ToUpdate))
        if (m_files->IsFile(PathUpdate(meta))) PutInUse(meta);
    m_data.ToUpdate.clear();
    SaveData();
}

std::filesystem::path PackagesCachingController::PathSave(EventPackageType type, std::uint32_t id) const
{
    return m_folder / "packages-save" / fmt::format("{}_{}", std::uint32_t(type), id);
}

std::filesystem::path PackagesCachingController::PathUpdate(const CachedPackageMeta& meta) const
{
    return m_folder / "packages-update" /
           fmt::format("{}_{}_{}", std::uint32_t(meta.PackageType), meta.PackageId, meta.PackageVersion);
}

void PackagesCachingController::ReadData()
{
    platform::Bytes bytes;
    if (m_files->Read(m_folder / RegistryFile, bytes)) return;

    PackagesCachingControllerData stored;
    if (const auto outcome = persistence::DeserializeContainer(bytes, stored); !outcome)
        return EventsCoreAnalytics::GameHandledExceptionInternal(
            RegistryFile, Reason::parse_error, RegistryName, outcome.Error());

    m_data.ToUpdate = std::move(stored.ToUpdate);
    for (const CachedPackageMeta& meta : stored.Registry)
    {
        const bool hasNotArrived = Contains(m_data.ToUpdate, meta) && m_files->IsFile(PathUpdate(meta));
        if (hasNotArrived) continue;
        EraseVersions(m_data.Registry, meta); // the last one counts
        m_data.Registry.push_back(meta);
    }
}

bool PackagesCachingController::SaveData()
{
    platform::Bytes bytes;
    std::string error = persistence::SerializeContainer(m_data, bytes).Error();
    if (error.empty())
    {
        std::error_code code = platform::MakeFolders(*m_files, m_folder);
        if (!code) code = platform::ReplaceFileQuickly(*m_files, m_folder / RegistryFile, bytes);
        if (!code) return true;
        error = code.message();
    }
    EventsCoreAnalytics::GameHandledExceptionInternal(
        RegistryFile, Reason::write_exception, RegistryName, error);
    return false;
}

const CachedPackageMeta* PackagesCachingController::FindInUse(const CachedPackageMeta& meta) const
{
    const auto found = std::ranges::find_if(
        m_data.Registry, [&](const CachedPackageMeta& other) { return other.IsSamePackage(meta); });
    return found == m_data.Registry.end() ? nullptr : &*found;
}

bool PackagesCachingController::IsPackageDownloaded(
    const MasterConfigEventPackage& package, bool withVersionCheck)
{
    const CachedPackageMeta meta = MetaOf(package);
    const CachedPackageMeta* inUse = FindInUse(meta);
    if (!inUse || (withVersionCheck && *inUse != meta)) return false;
    if (m_files->IsFile(PathSave(meta.PackageType, meta.PackageId))) return true;

    EraseVersions(m_data.Registry, meta);
    SaveData();
    return false;
}

bool PackagesCachingController::IsPackageDownloadedUpdatable(const MasterConfigEventPackage& package) const
{
    const CachedPackageMeta meta = MetaOf(package);
    if (Contains(m_data.Registry, meta)) return m_files->IsFile(PathSave(meta.PackageType, meta.PackageId));
    return Contains(m_data.ToUpdate, meta) && m_files->IsFile(PathUpdate(meta));
}

PackagesCachingController::Added PackagesCachingController::Add(
    const MasterConfigEventPackage& package, bool useColdUpdate)
{
    const CachedPackageMeta meta = MetaOf(package);
    const bool isOtherInUse = useColdUpdate && IsPackageDownloaded(package, false);
    if (!isOtherInUse && PutInUse(meta)) return Added::InUse;
    if (!useColdUpdate) return Added::Failed;

    if (!Contains(m_data.ToUpdate, meta)) m_data.ToUpdate.push_back(meta);
    SaveData();
    return Added::Waits;
}

bool PackagesCachingController::PutInUse(const CachedPackageMeta& meta)
{
    const PackagesCachingControllerData before = m_data;
    const bool isOtherInUse = FindInUse(meta) != nullptr;
    m_data.Registry.push_back(meta);
    if (!Contains(m_data.ToUpdate, meta)) m_data.ToUpdate.push_back(meta);
    const bool isListed = SaveData();

    const std::filesystem::path path = PathSave(meta.PackageType, meta.PackageId);
    std::error_code error = platform::MakeFolders(*m_files, path.parent_path());
    if (!isListed && isOtherInUse) error = std::make_error_code(std::errc::io_error);
    if (!error) error = m_files->Rename(PathUpdate(meta), path);
    if (error)
    {
        m_data = before;
        EventsCoreAnalytics::GameHandledExceptionInternal(PathUpdate(meta).lexically_relative(m_folder),
            Reason::write_exception, fmt::format("package_{}", path.filename().string()), error.message());
    }
    else
    {
        EraseVersions(m_data.Registry, meta);
        m_data.Registry.push_back(meta);
        std::erase(m_data.ToUpdate, meta);
    }
    SaveData();
    return !error;
}

void PackagesCachingController::Remove(const MasterConfigEventPackage& package)
{
    if (!IsPackageDownloaded(package, true)) return;

    m_files->Remove(PathSave(package.PackageType, package.PackageId));
    IsPackageDownloaded(package, true); // it is off the list, unless its file couldn't be removed
}

void PackagesCachingController::RemoveUpdate(const MasterConfigEventPackage& package)
{
    if (std::erase(m_data.ToUpdate, MetaOf(package)) == 0) return Remove(package);

    m_files->Remove(PathUpdate(package));
    SaveData();
}

} // namespace modules::events_core
