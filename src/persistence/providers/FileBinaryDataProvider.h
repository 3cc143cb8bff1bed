#pragma once

#include "platform/files/IFiles.h"

#include <optional>
#include <string>

namespace persistence
{

enum class FileDataType
{
    GameSave,
    GameContent,
    OpsSave,
    OpsContent,
};

/// Bytes under text keys, one file for each.
class IBinaryDataProvider
{
public:
    virtual ~IBinaryDataProvider() = default;

    /// None when there is no such file, or when it can't be read.
    virtual std::optional<platform::Bytes> GetData(const std::string& key) const = 0;
    virtual bool SaveData(const std::string& key, platform::BytesView data) = 0;
    /// True also when there is no such file.
    virtual bool RemoveData(const std::string& key) = 0;
    /// Where the file lies; the folder of all of them for an empty key.
    virtual std::string GetSaveKey(const std::string& key) const = 0;
};

class FileBinaryDataProvider final : public IBinaryDataProvider
{
public:
    FileBinaryDataProvider(FileDataType type, const std::string& subfolder);

    std::optional<platform::Bytes> GetData(const std::string& key) const override;
    bool SaveData(const std::string& key, platform::BytesView data) override;
    bool RemoveData(const std::string& key) override;
    /// A key is a path below the folder; any other throws here, and fails elsewhere.
    std::string GetSaveKey(const std::string& key) const override;

private:
    std::optional<std::string> FindPath(const std::string& key) const;

    std::shared_ptr<platform::IFiles> m_files;
    platform::IFiles::Path m_path;
};

} // namespace persistence
