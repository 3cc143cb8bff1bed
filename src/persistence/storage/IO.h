#pragma once

#include "persistence/storage/AnalyticEvents.h"
#include "persistence/storage/JointWriter.h"
#include "platform/WorkQueues.h"

#include <future>
#include <map>
#include <set>

namespace persistence
{

/// Reads, writes and deletes stored files. Each path is that of the file itself; on the disk lie its copies.
/// Main thread only; what takes long happens beside it, and everything else waits for what is under way for
/// its path.
class IO
{
public:
    IO(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic, native_bridge::IFreeSpace& freeSpace);
    ~IO();

    /// The newest copy that holds anything.
    ReadResult Read(const std::string& fullPath);
    /// Offers the copies that are older than one that proved unusable, until one is taken.
    bool TryBackups(const ReadResult& unusable, const std::function<bool(const ReadResult&)>& take);

    /// When this returns, no end of the program can harm the data any more; a loss of power can for some more
    /// milliseconds, and then the older data is there.
    WriteResult Write(const std::string& fullPath, const platform::Bytes& data);
    /// Written beside the main thread, and safe from both when it is done. `onFailed` runs on the main
    /// thread.
    std::future<WriteResult> WriteAsync(const std::string& fullPath, platform::Bytes data,
        std::stop_token stop = {}, std::function<void(const WriteResult&)> onFailed = {});

    /// Like `WriteAsync` for several files of one folder: the next start finds all of them old or all of them
    /// new. `onFailed` runs on the main thread.
    std::future<WriteResult> WriteTogether(
        std::vector<StoredFile> files, std::function<void()> onFailed = {});

    bool IsExists(const std::string& fullPath);
    void DeleteFileWithBackups(const std::string& fullPath);

private:
    /// Before the first look into a folder: what an earlier run left unfinished there is written first.
    void Enter(const std::string& fullPath);
    /// None for a path that can't be used.
    std::optional<Backups> FindWhenWritten(const std::string& fullPath);
    ReadResult ReadNewest(const std::string& fullPath);
    ReadResult ReadCopy(const Backups& backups, std::size_t age) const;
    /// Beside the main thread, where it is told afterwards.
    std::future<WriteResult> WriteBeside(std::vector<std::string> queues, std::function<WriteReport()> write,
        std::function<void(const WriteReport&)> tell);
    void Remove(const std::string& path);

    int m_saveFilesCount;
    std::shared_ptr<AnalyticEvents> m_analytic; // reports may come after this object's end
    std::shared_ptr<platform::IFiles> m_files;
    platform::WorkQueues& m_queues;
    std::shared_ptr<DataWriter> m_writer;
    std::shared_ptr<JointWriter> m_jointWriter;
    std::map<std::string, std::shared_ptr<DataWriter::QuickCopy>> m_quickCopies;
    std::set<std::string> m_enteredFolders;
};

} // namespace persistence
