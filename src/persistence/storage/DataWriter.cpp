/*
 * Writes a new copy in three steps: Begin picks its place, Put writes it beside the others and
 * renames it, and End deletes the outdated ones or, after a failed flush, the new one. Write does
 * all this in one go. WriteQuickly stops after Put and leaves the rest to MakeSafe, which may run
 * on another thread while TryReplace swaps in newer data. QuickCopy carries the state between
 * these calls, and its mutex guards it there.
 */
#include "persistence/storage/DataWriter.h"

namespace persistence
{

DataWriter::DataWriter(int saveFilesCount, std::shared_ptr<platform::IFiles> files,
    const engine::Clock& clock, native_bridge::IFreeSpace& freeSpace)
    : m_saveFilesCount(saveFilesCount), m_files(std::move(files)), m_clock(clock), m_freeSpace(freeSpace)
{
}

WriteReport DataWriter::Write(
    const std::string& fullPath, platform::BytesView data, const std::stop_token& stop)
{
    WriteReport report;
    auto copy = Begin(fullPath, data.size(), report);
    if (!copy) return report;

    copy->IsFlushedFirst = true;
    if (const auto error = Put(*copy, data, stop))
        report.Result = Fail(error, data.size());
    else
        End(*copy, m_files->FlushFolder(copy->File.PathToDirectory), report);
    return report;
}

WriteReport DataWriter::WriteQuickly(const std::string& fullPath, platform::BytesView data, QuickCopy& quick)
{
    WriteReport report;
    // The mutex isn't taken here, so no MakeSafe may still be running on the same QuickCopy.
    const auto copy = Begin(fullPath, data.size(), report);
    if (!copy) return report;

    if (const auto error = Put(*copy, data))
        report.Result = Fail(error, data.size());
    else
    {
        quick.Copy = *copy;
        quick.IsUnsafe = true;
    }
    return report;
}

bool DataWriter::TryReplace(platform::BytesView data, QuickCopy& quick, WriteReport& report)
{
    std::lock_guard lock(quick.Mutex);
    // Once the copy is safe its outdated ones are gone, so newer data needs a new copy.
    if (!quick.IsUnsafe || data.empty()) return false;

    // Tells a MakeSafe that is flushing right now that it has flushed older data.
    ++quick.Version;
    quick.Copy.Size = data.size();
    quick.Copy.Time = std::max(quick.Copy.Time, m_clock.UtcNow());
    if (const auto error = Put(quick.Copy, data)) report.Result = Fail(error, data.size());
    // True even when Put failed: the attempt was made, the report holds the failure, and the
    // earlier data keeps its place.
    return true;
}

WriteReport DataWriter::MakeSafe(QuickCopy& quick)
{
    std::unique_lock lock(quick.Mutex);
    for (;;)
    {
        const int version = quick.Version;
        // A flush can take long, and TryReplace must be able to get in meanwhile.
        lock.unlock();
        auto error = m_files->Flush(quick.Copy.Path);
        if (!error) error = m_files->FlushFolder(quick.Copy.File.PathToDirectory);
        lock.lock();
        // If the version went from 0 to 1 during the flush, the new file may not be on the disk
        // yet, so the flush is repeated before anything is deleted.
        if (quick.Version != version) continue;

        WriteReport report;
        End(quick.Copy, error, report);
        quick.IsUnsafe = false;
        return report;
    }
}

std::optional<DataWriter::NewCopy> DataWriter::Begin(
    const std::string& fullPath, std::size_t size, WriteReport& report)
{
    const auto file = PathData::TryCreate(fullPath);
    if (!file || size == 0)
    {
        report.Result =
            Fail(file ? WriteFailureReason::DataIsEmpty : WriteFailureReason::IncorrectPath, size);
        return {};
    }
    if (const auto error = platform::MakeFolders(*m_files, file->PathToDirectory))
    {
        report.Result = Fail(error, size);
        return {};
    }

    Backups backups(*file, m_saveFilesCount, *m_files);
    report.IncorrectlyNamed = backups.IncorrectlyNamed();
    // Leaves at most the number to keep, or one more in a complete ring, before the place for the
    // new copy is chosen.
    Remove(backups.TakeSurplus(), report);
    return NewCopy{*file, backups.GetWritePath(), backups.GetWriteTime(m_clock.UtcNow()), size,
        backups.GetOutdatedByWrite(), backups.IsComplete()};
}

std::error_code DataWriter::Put(const NewCopy& copy, platform::BytesView data, const std::stop_token& stop)
{
    const auto beside = platform::PathBeside(copy.File.FullPath);
    auto error = m_files->Write(beside, data);
    // Set before the rename, so the copy never stands among the others with a time that could
    // confuse their order.
    if (!error) error = m_files->SetWriteTime(beside, copy.Time);
    if (!error && copy.IsFlushedFirst) error = m_files->Flush(beside);
    // The last moment to stop: after the rename the data counts as a copy.
    if (!error && stop.stop_requested()) error = std::make_error_code(std::errc::operation_canceled);
    if (!error) error = m_files->Rename(beside, copy.Path);
    // The first error is the one returned; whether this clean-up works isn't looked at.
    if (error) m_files->Remove(beside);
    return error;
}

void DataWriter::End(const NewCopy& copy, std::error_code error, WriteReport& report)
{
    if (!error) return Remove(copy.Outdated, report);

    m_files->Remove(copy.Path);
    report.Result = Fail(error, copy.Size);
}

void DataWriter::Remove(const std::vector<std::string>& copies, WriteReport& report)
{
    // A copy that can't be deleted is noted, and the others are still tried.
    for (const std::string& copy : copies)
        if (const auto error = m_files->Remove(copy))
            report.DeleteFailures.push_back({copy, error.message()});
}

WriteResult DataWriter::Fail(WriteFailureReason reason, std::size_t size) const
{
    return {reason, {}, size, m_freeSpace.GetAvailableDiskMemoryBytes()};
}

WriteResult DataWriter::Fail(std::error_code error, std::size_t size) const
{
    if (error == std::errc::operation_canceled) return {WriteFailureReason::OperationCanceled, {}, size};

    WriteResult result = Fail(WriteFailureReason::OutOfDiskSpace, size);
    // With 152 bytes to write and 100 free, the disk counts as full and the error's text is
    // dropped. With 1000 free, the reason is undefined and the text is kept.
    if (result.FreeBytes >= std::int64_t(size))
    {
        result.FailureReason = WriteFailureReason::Undefined;
        result.Error = error.message();
    }
    return result;
}

} // namespace persistence
