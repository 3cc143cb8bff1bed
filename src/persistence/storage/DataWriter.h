#pragma once

#include "engine/Clock.h"
#include "native_bridge/IFreeSpace.h"
#include "persistence/storage/StorageResults.h"

#include <mutex>
#include <stop_token>

namespace persistence
{

/// What a write did, and what went wrong beside it. A write happens on any thread, reports on the main
/// thread.
struct WriteReport
{
    struct DeleteFailure
    {
        std::string Path;
        std::string Error;
    };

    WriteResult Result;
    std::vector<DeleteFailure> DeleteFailures;
    std::vector<std::string> IncorrectlyNamed;
};

/// Puts new copies of stored files on the disk, and takes the oldest away once the new one is safe.
class DataWriter
{
public:
    DataWriter(int saveFilesCount, std::shared_ptr<platform::IFiles> files, const engine::Clock& clock,
        native_bridge::IFreeSpace& freeSpace);

    /// When it returns, neither the program's end nor a loss of power can harm the copy any more.
    WriteReport Write(
        const std::string& fullPath, platform::BytesView data, const std::stop_token& stop = {});

    struct NewCopy
    {
        PathData File;
        std::string Path;
        engine::DateTime Time;
        std::size_t Size = 0;
        std::vector<std::string> Outdated;
        /// Before it takes its place, which may be that of the only other copy that is whole.
        bool IsFlushedFirst = false;
    };
    /// One that the program's end can't harm any more, but a loss of power can.
    struct QuickCopy
    {
        std::mutex Mutex;
        bool IsUnsafe = false;
        int Version = 0;
        NewCopy Copy;
    };
    WriteReport WriteQuickly(const std::string& fullPath, platform::BytesView data, QuickCopy& quick);
    /// Puts newer data in the place of the copy. False when that is safe by now, and so not to be touched
    /// again.
    bool TryReplace(platform::BytesView data, QuickCopy& quick, WriteReport& report);
    /// Flushes the copy, and once more when it was replaced meanwhile. Until then the oldest one stays.
    WriteReport MakeSafe(QuickCopy& quick);

    WriteResult Fail(WriteFailureReason reason, std::size_t size) const;
    /// Tells a full disk from other errors.
    WriteResult Fail(std::error_code error, std::size_t size) const;

private:
    /// None when there is nothing to write or no place for it; the report then says why.
    std::optional<NewCopy> Begin(const std::string& fullPath, std::size_t size, WriteReport& report);
    /// Writes beside the copies, then gives the file its name among them.
    std::error_code Put(const NewCopy& copy, platform::BytesView data, const std::stop_token& stop = {});
    /// After the flush of its folder: the new copy stays or the outdated ones.
    void End(const NewCopy& copy, std::error_code error, WriteReport& report);
    void Remove(const std::vector<std::string>& copies, WriteReport& report);

    int m_saveFilesCount;
    std::shared_ptr<platform::IFiles> m_files;
    const engine::Clock& m_clock;
    native_bridge::IFreeSpace& m_freeSpace;
};

} // namespace persistence
