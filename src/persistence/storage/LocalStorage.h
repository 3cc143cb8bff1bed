#pragma once

#include "engine/TypeName.h"
#include "persistence/storage/LazyDataWrapper.h"
#include "persistence/storage/Migration.h"

#include <stdexcept>

namespace persistence
{

struct LocalStorageConfig
{
    int BackupsToKeep = 2;

    /// With the newest copy; 3 when the setting makes no sense.
    int SaveFilesCount() const { return BackupsToKeep >= 0 && BackupsToKeep <= 10 ? BackupsToKeep + 1 : 3; }
};

/// The entry to all records that are kept in files of their own.
class LocalStorage
{
public:
    LocalStorage(const LocalStorageConfig& config, native_bridge::IFreeSpace& freeSpace,
        const native_bridge::IConfigController& remoteConfig);

    /// Reads and writes nothing yet. Throws when the path makes no sense.
    template <class T, class... Args>
    std::unique_ptr<T> CreateDataWrapper(
        const std::string& directory, const std::string& fileName, Args&&... args)
    {
        const std::string path = GetFullPath(directory, fileName, engine::ShortTypeName<T>());
        auto wrapper = std::make_unique<T>(std::forward<Args>(args)...);
        wrapper->Initialize(IO, path);
        return wrapper;
    }

private:
    std::string GetFullPath(
        const std::string& directory, const std::string& fileName, std::string_view wrapper);

    std::shared_ptr<AnalyticEvents> m_analytic;

public:
    persistence::IO IO;
    persistence::Migration Migration;
};

} // namespace persistence
