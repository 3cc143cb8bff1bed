#include "platform/files/MemoryFiles.h"

namespace platform
{

void MemoryFiles::StopAfter(int changes)
{
    std::lock_guard lock(m_mutex);
    m_changesLeft = changes;
}

bool MemoryFiles::HasStopped() const
{
    std::lock_guard lock(m_mutex);
    return m_changesLeft == 0;
}

void MemoryFiles::Restart()
{
    StopAfter(-1);
}

void MemoryFiles::RestartWithoutPower(engine::Random& chance)
{
    std::lock_guard lock(m_mutex);
    m_changesLeft = -1;
    m_names = m_unflushed[chance.Index(m_unflushed.size())];
    m_unflushed = {m_names};
    for (const auto& [path, file] : m_names.Files)
    {
        Version& now = file->Now;
        switch (chance.Index(3))
        {
        case 0:
            now = file->Flushed;
            break;
        case 1:
            if (now.Content != file->Flushed.Content) now.Content.resize(now.Content.size() / 2);
            break;
        }
        file->Flushed = now;
    }
}

void MemoryFiles::SetFault(std::function<std::error_code(Change, const Path&)> fault)
{
    std::lock_guard lock(m_mutex);
    m_fault = std::move(fault);
}

std::error_code MemoryFiles::Try(Change change, const Path& path, const std::function<std::errc()>& make)
{
    std::unique_lock lock(m_mutex);
    if (const auto fault = m_fault)
    {
        lock.unlock();
        if (const auto error = fault(change, path)) return error;
        lock.lock();
    }
    if (m_changesLeft == 0) return std::make_error_code(std::errc::owner_dead);
    if (m_changesLeft > 0) --m_changesLeft;
    return std::make_error_code(make());
}

std::shared_ptr<MemoryFiles::File> MemoryFiles::Find(const Path& path) const
{
    const auto found = m_names.Files.find(path);
    return found == m_names.Files.end() ? nullptr : found->second;
}

std::errc MemoryFiles::CheckPlace(const Path& path) const
{
    if (!m_names.Folders.contains(path.parent_path())) return std::errc::no_such_file_or_directory;
    return m_names.Folders.contains(path) ? std::errc::is_a_directory : std::errc();
}

std::errc MemoryFiles::WriteNow(const Path& path, BytesView content)
{
    if (const auto error = CheckPlace(path); error != std::errc()) return error;

    auto& file = m_names.Files[path];
    if (!file)
    {
        file = std::make_shared<File>();
        NoteNames();
    }
    file->Now.Content.assign(content.begin(), content.end());
    return {};
}

std::error_code MemoryFiles::Write(const Path& path, BytesView content)
{
    const auto half = content.first(content.size() / 2);
    if (const auto error = Try(Change::Write, path, [&] { return WriteNow(path, half); })) return error;
    return Try(Change::Write, path, [&] { return WriteNow(path, content); });
}

std::error_code MemoryFiles::Append(const Path& path, BytesView content)
{
    return Try(Change::Write, path,
        [&]
        {
            const auto file = Find(path);
            if (!file) return WriteNow(path, content);
            file->Now.Content.insert(file->Now.Content.end(), content.begin(), content.end());
            return std::errc();
        });
}

std::error_code MemoryFiles::SetWriteTime(const Path& path, engine::DateTime utc)
{
    return Try(Change::SetWriteTime, path,
        [&]
        {
            const auto file = Find(path);
            if (file) file->Now.Time = utc;
            return file ? std::errc() : std::errc::no_such_file_or_directory;
        });
}

std::error_code MemoryFiles::Flush(const Path& path)
{
    return Try(Change::Flush, path,
        [&]
        {
            const auto file = Find(path);
            if (file) file->Flushed = file->Now;
            return file ? std::errc() : std::errc::no_such_file_or_directory;
        });
}

std::error_code MemoryFiles::Rename(const Path& from, const Path& to)
{
    return Try(Change::Rename, to,
        [&]
        {
            const auto file = Find(from);
            if (!file) return std::errc::no_such_file_or_directory;
            if (const auto error = CheckPlace(to); error != std::errc()) return error;

            m_names.Files.erase(from);
            m_names.Files[to] = file;
            NoteNames();
            return std::errc();
        });
}

std::error_code MemoryFiles::FlushFolder(const Path& folder)
{
    return Try(Change::FlushFolder, folder,
        [&]
        {
            m_unflushed = {m_names};
            return std::errc();
        });
}

std::error_code MemoryFiles::Remove(const Path& path)
{
    return Try(Change::Remove, path,
        [&]
        {
            if (m_names.Folders.contains(path)) return std::errc::is_a_directory;
            if (m_names.Files.erase(path) > 0) NoteNames();
            return std::errc();
        });
}

std::error_code MemoryFiles::MakeFolder(const Path& folder)
{
    return Try(Change::MakeFolder, folder,
        [&]
        {
            if (!m_names.Folders.contains(folder.parent_path())) return std::errc::no_such_file_or_directory;
            if (Find(folder)) return std::errc::not_a_directory;

            m_names.Folders.insert(folder);
            NoteNames();
            return std::errc();
        });
}

std::error_code MemoryFiles::RemoveFolder(const Path& folder)
{
    if (!List(folder).empty() || !ListFolders(folder).empty())
        return std::make_error_code(std::errc::directory_not_empty);
    return Try(Change::RemoveFolder, folder,
        [&]
        {
            if (m_names.Folders.erase(folder) > 0) NoteNames();
            return std::errc();
        });
}

std::error_code MemoryFiles::Read(const Path& path, Bytes& content) const
{
    std::lock_guard lock(m_mutex);
    const auto file = Find(path);
    if (file) content = file->Now.Content;
    return file ? std::error_code() : std::make_error_code(std::errc::no_such_file_or_directory);
}

std::unique_ptr<IOpenedFile> MemoryFiles::Open(const Path& path) const
{
    Bytes content;
    return Read(path, content) ? nullptr : std::make_unique<BytesAsFile>(std::move(content));
}

std::error_code MemoryFiles::ReadBlocks(const Path& path, const std::function<void(BytesView)>& take) const
{
    Bytes content;
    const auto error = Read(path, content);
    if (!content.empty()) take(content);
    return error;
}

bool MemoryFiles::IsFile(const Path& path) const
{
    std::lock_guard lock(m_mutex);
    return Find(path) != nullptr;
}

bool MemoryFiles::IsFolder(const Path& path) const
{
    std::lock_guard lock(m_mutex);
    return m_names.Folders.contains(path);
}

engine::DateTime MemoryFiles::WriteTime(const Path& path) const
{
    std::lock_guard lock(m_mutex);
    const auto file = Find(path);
    return file ? file->Now.Time : engine::DateTime();
}

std::vector<std::string> MemoryFiles::List(const Path& folder) const
{
    std::lock_guard lock(m_mutex);
    std::vector<std::string> names;
    for (const auto& [path, file] : m_names.Files)
        if (path.parent_path() == folder) names.push_back(path.filename());
    return names;
}

std::vector<std::string> MemoryFiles::ListFolders(const Path& folder) const
{
    std::lock_guard lock(m_mutex);
    std::vector<std::string> names;
    for (const Path& path : m_names.Folders)
        if (path.parent_path() == folder && path != folder) names.push_back(path.filename());
    return names;
}

} // namespace platform
