#include "persistence/storage/LocalStorage.h"

#include "core/ApplicationUtils.h"

#include <fmt/format.h>

namespace persistence
{

LocalStorage::LocalStorage(const LocalStorageConfig& config, native_bridge::IFreeSpace& freeSpace,
    const native_bridge::IConfigController& remoteConfig)
    : m_analytic(
          std::make_shared<AnalyticEvents>(remoteConfig, core::ApplicationUtils::PersistentDirectory())),
      IO(config.SaveFilesCount(), m_analytic, freeSpace), Migration(config.SaveFilesCount(), m_analytic)
{
}

std::string LocalStorage::GetFullPath(
    const std::string& directory, const std::string& fileName, std::string_view wrapper)
{
    if (!directory.empty() && !fileName.empty()) return std::filesystem::path(directory) / fileName;

    const std::string error =
        fmt::format("directory or file name is null or empty. Dir: {}, file: {}", directory, fileName);
    m_analytic->SendIncorrectPathOnDataWrapperCreation(directory, fileName, wrapper, error);
    throw std::invalid_argument(error);
}

} // namespace persistence
