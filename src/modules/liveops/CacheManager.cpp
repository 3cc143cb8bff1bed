#include "modules/liveops/CacheManager.h"

#include "core/ApplicationUtils.h"
#include "engine/Log.h"
#include "modules/liveops/LiveOpsAnalytics.h"
#include "modules/liveops/LiveOpsConstants.h"

#include <fmt/format.h>

namespace modules::liveops
{

namespace
{

constexpr const char* CacheKey = "Vellmont.ResourceManagers.CacheManager";

std::string FileNameOf(const PackId& pack)
{
    return pack.ToString() + (pack.Type == LiveOpsResourceType::LevelsPack ? ".qpx" : "");
}

bool LogFileError(std::string_view what, const std::string& name, const std::error_code& error)
{
    if (error) engine::LogWarning(fmt::format("{} {}: {}", what, name, error.message()));
    return !error;
}

} // namespace

void CacheManager::MoveCacheFolder()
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

CacheManager::CacheManager(persistence::IDataProvider& dataProvider)
    : m_dataProvider(dataProvider), m_files(LiveOpsConstants::SaveDirectory),
      m_data(dataProvider.GetValue(CacheKey, CacheManagerData()))
{
}

std::filesystem::path CacheManager::GetFilePath(const PackId& pack) const
{
    return m_files.GetPath(FileNameOf(pack));
}

std::string CacheManager::GetVersion(const PackId& pack) const
{
    const std::string name = FileNameOf(pack);
    const std::string* version = m_data.Versions.Find(name);
    return version && m_files.IsFile(name) ? *version : std::string();
}

bool CacheManager::HasVersion(const PackId& pack, const std::string& version) const
{
    return GetVersion(pack) == version || std::ranges::any_of(m_data.PackToUpdates,
                                              [&, name = FileNameOf(pack)](const PackToUpdate& update)
                                              {
                                                  return update.OriginalPackPath == name &&
                                                         update.PackVersion == version &&
                                                         m_files.IsFile(update.UpdatedPackPath);
                                              });
}

std::filesystem::path CacheManager::PathOfVersion(const PackId& pack, const std::string& version) const
{
    return m_files.GetPath(common::PackageFiles::NameOfVersion(FileNameOf(pack), version));
}

void CacheManager::Take(
    const PackId& pack, const std::string& version, std::function<void(bool isWhole)> onDone)
{
    using Content = common::PackageFiles::Content;
    const std::string name = FileNameOf(pack);
    m_files.Check(common::PackageFiles::NameOfVersion(name, version),
        pack.Type == LiveOpsResourceType::LevelsPack ? Content::Qpx : Content::Bundle,
        [this, name, version, onDone = std::move(onDone), isThere = std::weak_ptr(m_isThere)](bool isWhole)
        {
            if (isThere.expired()) return;
            if (!isWhole) m_files.Remove(common::PackageFiles::NameOfVersion(name, version));
            onDone(isWhole && TakeWhole(name, version));
        });
}

bool CacheManager::TakeWhole(const std::string& name, const std::string& version)
{
    const std::string waiting = common::PackageFiles::NameOfVersion(name, version);
    const bool isOtherInUse = m_data.Versions.Contains(name) && m_files.IsFile(name);
    if (!isOtherInUse)
    {
        if (!LogFileError("Can't put into use", name, m_files.PutInUse(waiting, name))) return false;
        m_data.Versions[name] = version;
    }
    RemoveUpdates([&](const PackToUpdate& update)
        { return update.OriginalPackPath == name && update.UpdatedPackPath != waiting; });
    if (isOtherInUse && std::ranges::find(m_data.PackToUpdates, waiting, &PackToUpdate::UpdatedPackPath) ==
                            m_data.PackToUpdates.end())
        m_data.PackToUpdates.push_back({name, waiting, version});
    SaveData();
    return true;
}

void CacheManager::ApplyUpdates()
{
    ApplyUpdates([](const std::string&) { return true; });
}

void CacheManager::ApplyUpdates(const std::vector<PackId>& packs)
{
    ApplyUpdates(
        [&](const std::string& name) { return std::ranges::find(packs, name, FileNameOf) != packs.end(); });
}

/// One whose file is gone was put into use just before the program ended, or is lost: the version that is
/// known tells whether it is fetched again.
void CacheManager::ApplyUpdates(const std::function<bool(const std::string& name)>& isMeant)
{
    const auto isDone = [&](const PackToUpdate& update)
    {
        if (!isMeant(update.OriginalPackPath)) return false;
        if (!m_files.IsFile(update.UpdatedPackPath)) return true;
        if (!LogFileError("Can't update", update.OriginalPackPath,
                m_files.PutInUse(update.UpdatedPackPath, update.OriginalPackPath)))
            return false;
        m_data.Versions[update.OriginalPackPath] = update.PackVersion;
        return true;
    };
    if (std::erase_if(m_data.PackToUpdates, isDone) > 0) SaveData();
}

void CacheManager::RemoveUpdates(const std::function<bool(const PackToUpdate&)>& isMeant)
{
    std::erase_if(m_data.PackToUpdates,
        [&](const PackToUpdate& update)
        {
            if (!isMeant(update)) return false;
            LogFileError("Can't remove", update.UpdatedPackPath, m_files.Remove(update.UpdatedPackPath));
            return true;
        });
}

void CacheManager::RemoveStrayFiles()
{
    for (const std::string& name : m_files.List())
        if (!m_data.Versions.Contains(name) &&
            std::ranges::find(m_data.PackToUpdates, name, &PackToUpdate::UpdatedPackPath) ==
                m_data.PackToUpdates.end())
            LogFileError("Can't remove", name, m_files.Remove(name));
}

void CacheManager::RemoveFromCache(const PackId& pack)
{
    const std::string name = FileNameOf(pack);
    LogFileError("Can't remove", name, m_files.Remove(name));
    m_data.Versions.Remove(name);
    SaveData();
    ApplyUpdates({pack});
}

void CacheManager::RemoveUnusedCache(const std::vector<PackId>& used)
{
    const auto isUnused = [&](const std::string& name)
    { return std::ranges::find(used, name, FileNameOf) == used.end(); };
    std::vector<std::string> names;
    for (const auto& [name, version] : m_data.Versions)
        if (isUnused(name)) names.push_back(name);
    for (const std::string& name : names)
    {
        m_data.Versions.Remove(name);
        LogFileError("Can't remove", name, m_files.Remove(name));
    }
    RemoveUpdates([&](const PackToUpdate& update) { return isUnused(update.OriginalPackPath); });
    SaveData();
}

void CacheManager::SaveData()
{
    m_dataProvider.SetValue(CacheKey, m_data);
}

} // namespace modules::liveops
