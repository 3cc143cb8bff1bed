#pragma once

#include "platform/files/IFiles.h"

namespace platform
{

/// The computer's own disk.
class DeviceFiles : public IFiles
{
public:
    std::error_code Write(const Path& path, BytesView content) override;
    std::error_code Append(const Path& path, BytesView content) override;
    std::error_code SetWriteTime(const Path& path, engine::DateTime utc) override;
    std::error_code Flush(const Path& path) override;
    std::error_code Rename(const Path& from, const Path& to) override;
    std::error_code FlushFolder(const Path& folder) override;
    std::error_code Remove(const Path& path) override;
    std::error_code MakeFolder(const Path& folder) override;
    std::error_code RemoveFolder(const Path& folder) override;

    std::error_code Read(const Path& path, Bytes& content) const override;
    std::unique_ptr<IOpenedFile> Open(const Path& path) const override;
    std::error_code ReadBlocks(const Path& path, const std::function<void(BytesView)>& take) const override;
    bool IsFile(const Path& path) const override;
    bool IsFolder(const Path& path) const override;
    engine::DateTime WriteTime(const Path& path) const override;
    std::vector<std::string> List(const Path& folder) const override;
    std::vector<std::string> ListFolders(const Path& folder) const override;
};

} // namespace platform
