/*
 * Ties the storage together: it reads the newest usable copy, sends writes to the work queues, and
 * reports what went wrong. Work on a path goes through the queue of that name, and reading waits
 * for that queue, so it sees earlier writes. Before a folder is first used, a joint write left
 * unfinished there is brought to its end. Workers hand their reports back as functions, because
 * AnalyticEvents belongs to the main thread.
 */
#include "persistence/storage/IO.h"

#include "engine/Host.h"
#include "persistence/storage/JointPlan.h"

namespace persistence
{

namespace
{

void Tell(AnalyticEvents& analytic, const WriteReport& report, const std::string& fullPath)
{
    analytic.SendIncorrectBackupNamingError(report.IncorrectlyNamed);
    for (const auto& failure : report.DeleteFailures)
        analytic.SendDeleteFailure(failure.Error, failure.Path);
    if (!report.Result.IsSuccess()) analytic.SendWriteFailure(report.Result, fullPath);
}

/// The next start writes what is planned there.
bool MayBringBack(const platform::IFiles& files, const std::string& plan, const std::string& fileName)
{
    // A plan that can't be read or understood counts as naming the file, since nothing proves that
    // it doesn't.
    platform::Bytes bytes;
    JointPlan read;
    return files.Read(plan, bytes) || !DeserializeContainer(bytes, read) ||
           std::ranges::find(read.Files, fileName, &PlannedFile::FileName) != read.Files.end();
}

} // namespace

// Takes the current files, work queues and host, so these have to be set up before.
IO::IO(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic, native_bridge::IFreeSpace& freeSpace)
    : m_saveFilesCount(saveFilesCount), m_analytic(std::move(analytic)), m_files(platform::CurrentFiles()),
      m_queues(platform::WorkQueues::Current()),
      m_writer(std::make_shared<DataWriter>(
          saveFilesCount, m_files, engine::Host::Current().WorldClock(), freeSpace)),
      m_jointWriter(std::make_shared<JointWriter>(saveFilesCount, m_files, m_writer))
{
}

IO::~IO()
{
    m_queues.WaitForAll(); // the writer still asks for the free space
}

ReadResult IO::Read(const std::string& fullPath)
{
    const ReadResult newest = ReadNewest(fullPath);
    if (newest.IsSuccess()) return newest;

    m_analytic->SendReadFailure(newest);
    // Without any copy there is nothing to fall back on, so just the read failure is reported.
    if (newest.Backups.Copies().empty()) return newest;

    ReadResult last = newest;
    while (last.UntriedCount > 0)
    {
        // UntriedCount is both the place of the copy just tried and the number of older ones. With
        // three copies the newest is at 2, and then 1 and 0 are tried.
        last = ReadCopy(newest.Backups, last.UntriedCount - 1);
        if (last.IsSuccess())
        {
            // Reports the newest copy's result, which tells why a backup was needed.
            m_analytic->SendBackupSuccessfullyRestored(newest);
            return last;
        }
        m_analytic->SendBackupRestoreFailure(last);
    }
    m_analytic->SendAllBackupsRestoreFailure(fullPath);
    return last;
}

void IO::Enter(const std::string& fullPath)
{
    const auto path = PathData::TryCreate(fullPath);
    // The insertion succeeds once for each folder, so its plan is finished on the first use and
    // not looked for again.
    if (path && m_enteredFolders.insert(path->PathToDirectory).second)
        Tell(*m_analytic, m_jointWriter->Finish(path->PathToDirectory), fullPath);
}

std::optional<Backups> IO::FindWhenWritten(const std::string& fullPath)
{
    const auto path = PathData::TryCreate(fullPath);
    if (!path) return {};

    Enter(fullPath);
    // The folder is listed after the wait, as a queued write may still add or delete copies.
    m_queues.Wait(fullPath);
    Backups backups(*path, m_saveFilesCount, *m_files);
    m_analytic->SendIncorrectBackupNamingError(backups.IncorrectlyNamed());
    return backups;
}

ReadResult IO::ReadNewest(const std::string& fullPath)
{
    const auto backups = FindWhenWritten(fullPath);
    if (!backups) return {ReadFailureReason::IncorrectPath, {}, {}, Backups(fullPath)};
    if (backups->Copies().empty()) return {ReadFailureReason::FileNotFound, {}, {}, *backups};

    return ReadCopy(*backups, backups->Copies().size() - 1);
}

// The copies begin with the oldest, so 0 is the oldest and a higher `age` means a newer one. It
// has to be below their number.
ReadResult IO::ReadCopy(const Backups& backups, std::size_t age) const
{
    ReadResult result{.Backups = backups, .UntriedCount = age};
    if (const auto error = m_files->Read(backups.Copies()[age].Path, result.Content))
    {
        result.FailureReason = ReadFailureReason::Undefined;
        result.Error = error.message();
        // A failed read may have left part of the data behind.
        result.Content.clear();
    }
    else if (result.Content.empty())
        result.FailureReason = ReadFailureReason::FileIsEmpty;
    return result;
}

// For content that could be read but not used by the caller. `take` gets older copies, newest
// first, until it accepts one.
bool IO::TryBackups(const ReadResult& unusable, const std::function<bool(const ReadResult&)>& take)
{
    const std::string& fullPath = unusable.Backups.FullPath();
    m_analytic->SendDeserializationFailure(fullPath);
    // Compares before it counts down: from 2 it tries 1 and 0 and then ends, though the type is
    // unsigned.
    for (std::size_t age = unusable.UntriedCount; age-- > 0;)
    {
        const ReadResult older = ReadCopy(unusable.Backups, age);
        if (older.IsSuccess() && take(older))
        {
            m_analytic->SendBackupSuccessfullyRestored(unusable);
            return true;
        }
        m_analytic->SendBackupRestoreFailure(older);
    }
    m_analytic->SendAllBackupsRestoreFailure(fullPath);
    return false;
}

WriteResult IO::Write(const std::string& fullPath, const platform::Bytes& data)
{
    Enter(fullPath);
    // One for each path, kept between writes and shared with the queued flush, so a later write
    // can find the copy still unsafe.
    auto& quick = m_quickCopies[fullPath];
    if (!quick) quick = std::make_shared<DataWriter::QuickCopy>();

    WriteReport report;
    // With more than one job in the queue another write is waiting, and replacing the copy now
    // would let that older data win. A single job may also be an asynchronous write, but then the
    // copy is no longer unsafe and TryReplace declines.
    const bool isOnlyBeingFlushed = m_queues.Count(fullPath) == 1;
    if (!isOnlyBeingFlushed || !m_writer->TryReplace(data, *quick, report))
    {
        // Also ends any MakeSafe on this copy, which WriteQuickly needs. After a replacement no
        // new job is queued, as the running one flushes again.
        m_queues.Wait(fullPath);
        report = m_writer->WriteQuickly(fullPath, data, *quick);
        if (report.Result.IsSuccess())
            m_queues.Run(fullPath, [=, writer = m_writer, analytic = m_analytic, quick = quick]
                { return [=, report = writer->MakeSafe(*quick)] { Tell(*analytic, report, fullPath); }; });
    }
    Tell(*m_analytic, report, fullPath);
    return report.Result;
}

std::future<WriteResult> IO::WriteAsync(const std::string& fullPath, platform::Bytes data,
    std::stop_token stop, std::function<void(const WriteResult&)> onFailed)
{
    Enter(fullPath);
    return WriteBeside(
        {fullPath},
        [=, writer = m_writer, data = std::move(data)] { return writer->Write(fullPath, data, stop); },
        [=, analytic = m_analytic](const WriteReport& report)
        {
            Tell(*analytic, report, fullPath);
            // A caller who asked for the stop isn't told of a failure.
            if (onFailed && !report.Result.IsSuccess() && !stop.stop_requested()) onFailed(report.Result);
        });
}

// Needs at least one file, and all in the same folder, as the plan's path comes from the first.
std::future<WriteResult> IO::WriteTogether(std::vector<StoredFile> files, std::function<void()> onFailed)
{
    const std::string first = files.front().FullPath;
    Enter(first);
    // The job takes the plan's queue and that of each file, so it keeps its order with single
    // writes to any of them.
    std::vector<std::string> queues = {JointWriter::PlanPath(std::filesystem::path(first).parent_path())};
    for (const StoredFile& file : files)
        queues.push_back(file.FullPath);
    return WriteBeside(
        std::move(queues),
        [writer = m_jointWriter, files = std::move(files)] { return writer->Write(files); },
        [=, analytic = m_analytic](const WriteReport& report)
        {
            Tell(*analytic, report, first);
            if (onFailed && !report.Result.IsSuccess()) onFailed();
        });
}

std::future<WriteResult> IO::WriteBeside(std::vector<std::string> queues, std::function<WriteReport()> write,
    std::function<void(const WriteReport&)> tell)
{
    const auto promise = std::make_shared<std::promise<WriteResult>>();
    m_queues.RunInAll(std::move(queues),
        [=, analytic = m_analytic]() -> platform::WorkQueues::Result
        {
            try
            {
                const WriteReport report = write();
                // The future is ready before `tell` runs, so a caller who waits for it can't count
                // on `onFailed` having been called.
                promise->set_value(report.Result);
                return [=] { tell(report); };
            }
            catch (const std::exception& error)
            {
                // The exception goes to whoever holds the future, and is reported too, as the
                // future may be ignored.
                promise->set_exception(std::current_exception());
                return [analytic, text = std::string(error.what())]
                { analytic->SendUnexpectedTaskException(text); };
            }
        });
    return promise->get_future();
}

bool IO::IsExists(const std::string& fullPath)
{
    const auto backups = FindWhenWritten(fullPath);
    // Copies decide, not a file at the path itself, and a damaged copy counts as well.
    return backups && !backups->Copies().empty();
}

void IO::DeleteFileWithBackups(const std::string& fullPath)
{
    const std::string folder = std::filesystem::path(fullPath).parent_path();
    const std::string plan = JointWriter::PlanPath(folder);
    // The plan is dealt with before the copies are listed: finishing it may write new ones, and a
    // plan left behind could restore the file after its deletion. It is removed when it can't be
    // finished and may name this file.
    m_queues.Wait(plan);
    if (m_files->IsFile(plan) && !m_jointWriter->Finish(folder).Result.IsSuccess() &&
        MayBringBack(*m_files, plan, std::filesystem::path(fullPath).filename()))
        Remove(plan);

    const auto backups = FindWhenWritten(fullPath);
    if (!backups) return;

    Remove(platform::PathBeside(fullPath));
    for (const std::string& file : backups->IncorrectlyNamed())
        Remove(file);
    for (const auto& copy : backups->Copies()) // the newest last: an end in between leaves nothing outdated
        Remove(copy.Path);
    // Makes the deletions themselves last through a loss of power.
    m_files->FlushFolder(folder);
}

void IO::Remove(const std::string& path)
{
    if (const auto error = m_files->Remove(path)) m_analytic->SendDeleteFailure(error.message(), path);
}

} // namespace persistence
