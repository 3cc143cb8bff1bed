#pragma once

#include "engine/DateTime.h"
#include "platform/files/OpenedFile.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <system_error>
#include <vector>

namespace platform
{

/// The device's disk, one operation at a time, on any thread. All changes to it go through here, so that a
/// test can stop the program after any of them.
class IFiles
{
public:
    using Path = std::filesystem::path;

    virtual ~IFiles() = default;

    /// The file's whole content, written in place.
    virtual std::error_code Write(const Path& path, BytesView content) = 0;
    /// In one piece, also when others append at the same time.
    virtual std::error_code Append(const Path& path, BytesView content) = 0;
    virtual std::error_code SetWriteTime(const Path& path, engine::DateTime utc) = 0;
    /// From then on the content outlasts a loss of power; for the name, its folder is flushed too.
    virtual std::error_code Flush(const Path& path) = 0;
    /// What had the new name before is gone.
    virtual std::error_code Rename(const Path& from, const Path& to) = 0;
    virtual std::error_code FlushFolder(const Path& folder) = 0;
    /// A file that isn't there is no error.
    virtual std::error_code Remove(const Path& path) = 0;
    /// One folder; its parent is there already.
    virtual std::error_code MakeFolder(const Path& folder) = 0;
    /// One folder, and only when it is empty. One that isn't there is no error.
    virtual std::error_code RemoveFolder(const Path& folder) = 0;

    virtual std::error_code Read(const Path& path, Bytes& content) const = 0;
    /// For a file that is read in parts. Null when it can't be.
    virtual std::unique_ptr<IOpenedFile> Open(const Path& path) const = 0;
    /// For a file of any size: hands over its content block by block.
    virtual std::error_code ReadBlocks(
        const Path& path, const std::function<void(BytesView)>& take) const = 0;
    virtual bool IsFile(const Path& path) const = 0;
    virtual bool IsFolder(const Path& path) const = 0;
    /// In UTC; the year 1 where there is no such file.
    virtual engine::DateTime WriteTime(const Path& path) const = 0;
    /// The names of its files, without its folders; none where there is no such folder.
    virtual std::vector<std::string> List(const Path& folder) const = 0;
    virtual std::vector<std::string> ListFolders(const Path& folder) const = 0;
};

/// Those of the running host: the computer's own, unless others were set.
std::shared_ptr<IFiles> CurrentFiles();
void SetFiles(std::shared_ptr<IFiles> files);

/// With all that is missing above it.
std::error_code MakeFolders(IFiles& files, const IFiles::Path& folder);

/// With all that is in it. What can't be removed stays, and the first error is answered.
std::error_code RemoveAll(IFiles& files, const IFiles::Path& folder);

/// Writes beside the file, flushes, and only then replaces it: whenever the program or the power ends, the
/// old or the new content is there, whole.
std::error_code ReplaceFile(IFiles& files, const IFiles::Path& path, BytesView content);
/// The same without flushing, for what can be fetched again: a loss of power may leave neither.
std::error_code ReplaceFileQuickly(IFiles& files, const IFiles::Path& path, BytesView content);
/// Where a file's next content is written.
IFiles::Path PathBeside(const IFiles::Path& path);
/// No name of a stored file ends like this.
inline constexpr std::string_view EndingBeside = ".new~";

} // namespace platform
