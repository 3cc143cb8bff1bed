#include "platform/files/DeviceFiles.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace platform
{

namespace
{

using engine::DateTime;

constexpr std::int64_t NanosecondsPerTick = 100;
constexpr std::size_t BlockSize = 512 * 1024;

std::error_code LastFileError()
{
    return {errno, std::generic_category()};
}

class OpenFile
{
public:
    OpenFile(const IFiles::Path& path, int flags) : m_handle(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~OpenFile()
    {
        if (IsOpen()) close(m_handle);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    bool IsOpen() const { return m_handle >= 0; }
    int Handle() const { return m_handle; }

private:
    int m_handle;
};

class OpenedDeviceFile final : public IOpenedFile
{
public:
    explicit OpenedDeviceFile(const IFiles::Path& path) : m_file(path, O_RDONLY)
    {
        struct stat about;
        if (m_file.IsOpen() && fstat(m_file.Handle(), &about) == 0 && S_ISREG(about.st_mode))
            m_size = std::uint64_t(about.st_size);
    }

    bool IsThere() const { return m_size.has_value(); }
    std::uint64_t Size() const override { return *m_size; }
    bool ReadAt(std::uint64_t place, std::span<std::uint8_t> into) const override
    {
        while (!into.empty())
        {
            const auto count = pread(m_file.Handle(), into.data(), into.size(), off_t(place));
            if (count == 0 || (count < 0 && errno != EINTR)) return false;
            place += std::uint64_t(std::max<ssize_t>(count, 0));
            into = into.subspan(std::size_t(std::max<ssize_t>(count, 0)));
        }
        return true;
    }

private:
    OpenFile m_file;
    std::optional<std::uint64_t> m_size;
};

std::error_code FlushHandleOf(const IFiles::Path& path, int flags)
{
    const OpenFile file(path, flags);
    return file.IsOpen() && fsync(file.Handle()) == 0 ? std::error_code() : LastFileError();
}

std::error_code WriteInto(const IFiles::Path& path, int flags, BytesView content)
{
    const OpenFile file(path, O_WRONLY | O_CREAT | flags);
    if (!file.IsOpen()) return LastFileError();

    while (!content.empty())
    {
        const auto count = write(file.Handle(), content.data(), content.size());
        if (count < 0 && errno != EINTR) return LastFileError();
        content = content.subspan(std::size_t(std::max<ssize_t>(count, 0)));
    }
    return {};
}

/// Without links. Most folders know what each entry is: nobody has to look at thousands of files.
std::vector<std::string> ListEntries(const IFiles::Path& folder, std::filesystem::file_type type)
{
    std::vector<std::string> names;
    std::error_code error;
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end;
         entry.increment(error))
    {
        std::error_code ignored;
        const bool isWanted = type == std::filesystem::file_type::directory ? entry->is_directory(ignored)
                                                                            : entry->is_regular_file(ignored);
        if (isWanted && !entry->is_symlink(ignored)) names.push_back(entry->path().filename());
    }
    return names;
}

} // namespace

std::error_code DeviceFiles::Write(const Path& path, BytesView content)
{
    return WriteInto(path, O_TRUNC, content);
}

std::error_code DeviceFiles::Append(const Path& path, BytesView content)
{
    return WriteInto(path, O_APPEND, content);
}

std::error_code DeviceFiles::SetWriteTime(const Path& path, DateTime utc)
{
    const std::int64_t ticks = std::max<std::int64_t>(utc.Ticks() - DateTime::UnixEpochTicks, 0);
    const timespec time{
        ticks / DateTime::TicksPerSecond, ticks % DateTime::TicksPerSecond * NanosecondsPerTick};
    const timespec times[] = {time, time};
    return utimensat(AT_FDCWD, path.c_str(), times, 0) == 0 ? std::error_code() : LastFileError();
}

std::error_code DeviceFiles::Flush(const Path& path)
{
    return FlushHandleOf(path, O_RDONLY);
}

std::error_code DeviceFiles::Rename(const Path& from, const Path& to)
{
    std::error_code error;
    std::filesystem::rename(from, to, error);
    return error;
}

std::error_code DeviceFiles::FlushFolder(const Path& folder)
{
    return FlushHandleOf(folder, O_RDONLY | O_DIRECTORY);
}

std::error_code DeviceFiles::Remove(const Path& path)
{
    return unlink(path.c_str()) == 0 || errno == ENOENT ? std::error_code() : LastFileError();
}

std::error_code DeviceFiles::MakeFolder(const Path& folder)
{
    std::error_code error;
    std::filesystem::create_directory(folder, error);
    return error;
}

std::error_code DeviceFiles::RemoveFolder(const Path& folder)
{
    return rmdir(folder.c_str()) == 0 || errno == ENOENT ? std::error_code() : LastFileError();
}

std::error_code DeviceFiles::Read(const Path& path, Bytes& content) const
{
    const OpenFile file(path, O_RDONLY);
    struct stat about;
    if (!file.IsOpen() || fstat(file.Handle(), &about) != 0) return LastFileError();

    content.resize(std::size_t(about.st_size));
    std::size_t size = 0;
    while (size < content.size())
    {
        const auto count = read(file.Handle(), &content[size], content.size() - size);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return LastFileError();
        if (count == 0) break; // it became shorter meanwhile
        size += std::size_t(count);
    }
    content.resize(size);
    return {};
}

std::unique_ptr<IOpenedFile> DeviceFiles::Open(const Path& path) const
{
    auto file = std::make_unique<OpenedDeviceFile>(path);
    return file->IsThere() ? std::move(file) : nullptr;
}

std::error_code DeviceFiles::ReadBlocks(const Path& path, const std::function<void(BytesView)>& take) const
{
    const OpenFile file(path, O_RDONLY);
    if (!file.IsOpen()) return LastFileError();

    Bytes block(BlockSize);
    for (;;)
    {
        const auto count = read(file.Handle(), block.data(), block.size());
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return LastFileError();
        if (count == 0) return {};
        take(BytesView(block).first(std::size_t(count)));
    }
}

bool DeviceFiles::IsFile(const Path& path) const
{
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

bool DeviceFiles::IsFolder(const Path& path) const
{
    std::error_code ignored;
    return std::filesystem::is_directory(path, ignored);
}

DateTime DeviceFiles::WriteTime(const Path& path) const
{
    struct stat about;
    if (stat(path.c_str(), &about) != 0) return {};

    return DateTime(DateTime::UnixEpochTicks + about.st_mtim.tv_sec * DateTime::TicksPerSecond +
                        about.st_mtim.tv_nsec / NanosecondsPerTick,
        engine::DateTimeKind::Utc);
}

std::vector<std::string> DeviceFiles::List(const Path& folder) const
{
    return ListEntries(folder, std::filesystem::file_type::regular);
}

std::vector<std::string> DeviceFiles::ListFolders(const Path& folder) const
{
    return ListEntries(folder, std::filesystem::file_type::directory);
}

} // namespace platform
