/*
 * Keeps bytes in files below one root folder, which the type and an optional subfolder choose at
 * construction. Each method first turns its key into a path through one common check, so a key
 * that leads out of the folder is refused before a file is touched. The file functions return
 * errors, which become none or false here.
 */
#include "persistence/providers/FileBinaryDataProvider.h"

#include "core/ApplicationUtils.h"

#include <fmt/format.h>

#include <stdexcept>

namespace persistence
{

namespace
{

std::filesystem::path RootOf(FileDataType type)
{
    switch (type)
    {
    case FileDataType::GameSave:
        return core::ApplicationUtils::SaveDirectory();
    case FileDataType::GameContent:
        return core::ApplicationUtils::GameResources();
    case FileDataType::OpsSave:
        return core::ApplicationUtils::OpsSaveDirectory();
    case FileDataType::OpsContent:
        return core::ApplicationUtils::OpsResources();
    }
    // Reached only by a number cast to the enumeration that has no name in it.
    throw std::runtime_error(fmt::format("There is no save path for type: {}", int(type)));
}

} // namespace

FileBinaryDataProvider::FileBinaryDataProvider(FileDataType type, const std::string& subfolder)
    : m_files(platform::CurrentFiles()), m_path(subfolder.empty() ? RootOf(type) : RootOf(type) / subfolder)
{
}

std::optional<platform::Bytes> FileBinaryDataProvider::GetData(const std::string& key) const
{
    platform::Bytes data;
    const auto path = FindPath(key);
    if (!path || m_files->Read(*path, data)) return {};
    return data;
}

bool FileBinaryDataProvider::SaveData(const std::string& key, platform::BytesView data)
{
    const auto path = FindPath(key);
    // An empty key names the root itself, so it is refused here once that folder exists.
    if (!path || m_files->IsFolder(*path)) return false;

    // The parent folders must exist before the file is written; if making them fails, nothing is
    // written.
    return !platform::MakeFolders(*m_files, std::filesystem::path(*path).parent_path()) &&
           !platform::ReplaceFile(*m_files, *path, data);
}

bool FileBinaryDataProvider::RemoveData(const std::string& key)
{
    const auto path = FindPath(key);
    return path && !m_files->Remove(*path);
}

std::string FileBinaryDataProvider::GetSaveKey(const std::string& key) const
{
    if (const auto path = FindPath(key)) return *path;
    throw std::invalid_argument(fmt::format("The key leads out of the folder: {}", key));
}

std::optional<std::string> FileBinaryDataProvider::FindPath(const std::string& key) const
{
    if (key.empty()) return m_path;

    // Once normalized, a relative path can have ".." only at its front, so looking at the first
    // part is enough: "sub/../other" becomes "other" and passes, "sub/../../x" becomes "../x" and
    // fails. An absolute path must go, because appending it would replace the root.
    const std::filesystem::path below = std::filesystem::path(key).lexically_normal();
    if (below.is_absolute() || *below.begin() == "..") return {};
    return m_path / below;
}

} // namespace persistence
