#include "engine/EnumNames.h"
#include "persistence/storage/StorageRun.h"

#include <latch>

namespace persistence
{

namespace
{

using platform::Bytes;
using platform::MemoryFiles;

const std::string IoFolder = "/data/files/save";
const std::string IoPath = IoFolder + "/Match";

Bytes IoData(int number)
{
    return Bytes(20, std::uint8_t(number));
}

/// 0 when there is nothing that was once written.
int ReadNumber(IO& io)
{
    const auto isWhole = [](const ReadResult& copy) { return copy.Content == IoData(copy.Content[0]); };
    ReadResult read = io.Read(IoPath);
    if (!read.IsSuccess()) return 0;
    if (isWhole(read)) return read.Content[0];

    int number = 0;
    io.TryBackups(read,
        [&](const ReadResult& older)
        {
            if (isWhole(older)) number = older.Content[0];
            return number > 0;
        });
    return number;
}

/// A disk with a ring of copies: `count` writes are over, and perhaps the next one was cut off by a loss of
/// power.
std::shared_ptr<MemoryFiles> IoRing(int saveFilesCount, int count, bool isLastDamaged)
{
    const auto files = std::make_shared<MemoryFiles>();
    REQUIRE_FALSE(platform::MakeFolders(*files, IoFolder));
    const int end = count + (isLastDamaged ? 1 : 0);
    for (int i = std::max(0, count - saveFilesCount); i < end; ++i)
    {
        const auto copy = Backups::GetBackupPath(*PathData::TryCreate(IoPath), i % (saveFilesCount + 1));
        REQUIRE_FALSE(files->Write(copy, i < count ? IoData(i + 1) : Bytes(1, 77)));
        REQUIRE_FALSE(files->SetWriteTime(copy, engine::VirtualClock::DefaultStart.AddSeconds(i)));
        REQUIRE_FALSE(files->Flush(copy));
    }
    REQUIRE_FALSE(files->FlushFolder(IoFolder));
    return files;
}

enum class IoMode
{
    Quick,
    QuickTwice, ///< the second while the first is being flushed
    Async,
};

struct IoInterruption
{
    int SaveFilesCount;
    int OldCount;
    bool IsOldDamaged;
    IoMode Mode;
    int PowerLoss; ///< 0 for none, else what chance takes
};

/// One program ends after so many changes to the disk, the next one reads. False when the first was through
/// by then.
bool Interrupt(const IoInterruption& c, int changes)
{
    const auto files = IoRing(c.SaveFilesCount, c.OldCount, c.IsOldDamaged);
    const int newest = c.OldCount + (c.Mode == IoMode::QuickTwice ? 2 : 1);
    bool isWritten = false;
    {
        StorageRun run(files, c.SaveFilesCount - 1);
        files->StopAfter(changes);
        if (c.Mode == IoMode::QuickTwice) run.Storage.IO.Write(IoPath, IoData(newest - 1));
        if (c.Mode == IoMode::Async)
            isWritten = run.Storage.IO.WriteAsync(IoPath, IoData(newest)).get().IsSuccess();
        else
            isWritten = run.Storage.IO.Write(IoPath, IoData(newest)).IsSuccess() && c.PowerLoss == 0;
    }
    const bool hasStopped = files->HasStopped();
    engine::Random chance(std::uint64_t(c.PowerLoss + changes * 10));
    if (c.PowerLoss > 0)
        files->RestartWithoutPower(chance);
    else
        files->Restart();

    StorageRun run(files, c.SaveFilesCount - 1);
    const int read = ReadNumber(run.Storage.IO);
    CAPTURE(changes);
    REQUIRE(read >= (isWritten ? newest : c.OldCount));
    REQUIRE(read <= newest);

    REQUIRE(run.Storage.IO.Write(IoPath, IoData(99)).IsSuccess());
    REQUIRE(ReadNumber(run.Storage.IO) == 99);
    REQUIRE(int(files->List(IoFolder).size()) <= c.SaveFilesCount);
    return hasStopped;
}

} // namespace

TEST_CASE("IO: wherever the program or the power ends, the old or the new data is read")
{
    for (const int saveFilesCount : {1, 3})
        for (int oldCount = 0; oldCount < 2 * saveFilesCount + 1; ++oldCount)
            for (const bool isOldDamaged : {false, true})
                for (const IoMode mode : {IoMode::Quick, IoMode::QuickTwice, IoMode::Async})
                    for (int powerLoss = 0; powerLoss < 4; ++powerLoss)
                        for (int changes = 0;
                             Interrupt({saveFilesCount, oldCount, isOldDamaged, mode, powerLoss}, changes);
                             ++changes)
                            ;
}

TEST_CASE("IO: quick writes replace each other until one is flushed, and only then the oldest copy goes")
{
    const auto files = IoRing(3, 3, false);
    StorageRun run(files);
    std::vector<std::string> changes;
    std::latch isFlushing(1), isReplaced(1);
    files->SetFault(
        [&](MemoryFiles::Change change, const auto& path)
        {
            if (change == MemoryFiles::Change::Flush && changes.empty())
            {
                isFlushing.count_down();
                isReplaced.wait();
            }
            if (change == MemoryFiles::Change::Flush || change == MemoryFiles::Change::Remove)
                changes.push_back(fmt::format("{} {}", engine::NameOf(change), path.filename().string()));
            return std::error_code();
        });
    CHECK(run.Storage.IO.Write(IoPath, IoData(4)).IsSuccess());
    isFlushing.wait();
    CHECK(run.Storage.IO.Write(IoPath, IoData(5)).IsSuccess());
    CHECK(run.Storage.IO.Write(IoPath, IoData(6)).IsSuccess());
    isReplaced.count_down();
    CHECK(ReadNumber(run.Storage.IO) == 6); // waits for the queue
    CHECK(changes ==
          std::vector<std::string>{"Flush Match_back03", "Flush Match_back03", "Remove Match_back00"});

    CHECK(run.Storage.IO.Write(IoPath, IoData(7)).IsSuccess());
    run.Settle();
    CHECK(files->List(IoFolder) == std::vector<std::string>{"Match_back00", "Match_back02", "Match_back03"});
}

TEST_CASE("IO: a write that fails leaves the older copies and says why")
{
    using Change = MemoryFiles::Change;
    struct Case
    {
        std::string_view Name;
        std::string Path;
        Bytes Data;
        std::optional<Change> Failing;
        std::int64_t FreeBytes;
        WriteFailureReason Reason;
        std::string Report;
    };
    const auto report = [](std::string_view source, std::string_view message)
    {
        return fmt::format(
            R"("source":"{}","reason":"write_failure","message":"failure: {}"}})", source, message);
    };
    const Case cases[] = {
        {"no data", IoPath, {}, {}, 2048, WriteFailureReason::DataIsEmpty,
            report("save/Match", "DataIsEmpty | available: 2.00 KB | file size: 0.00 KB | ")},
        {"no path", "", IoData(9), {}, 2048, WriteFailureReason::IncorrectPath,
            report("", "IncorrectPath | available: 2.00 KB | file size: 0.02 KB | ")},
        {"error with room on the disk", IoPath, IoData(9), Change::Write, 20, WriteFailureReason::Undefined,
            report(
                "save/Match", "Undefined | available: 0.02 KB | file size: 0.02 KB | Input/output error | ")},
        {"full disk", IoPath, IoData(9), Change::Rename, 19, WriteFailureReason::OutOfDiskSpace,
            report("save/Match", "OutOfDiskSpace | available: 0.02 KB | file size: 0.02 KB | ")},
        {"flush", IoPath, IoData(9), Change::Flush, 20, WriteFailureReason::Undefined,
            report(
                "save/Match", "Undefined | available: 0.02 KB | file size: 0.02 KB | Input/output error | ")},
        {"folder's flush", IoPath, IoData(9), Change::FlushFolder, 20, WriteFailureReason::Undefined,
            report(
                "save/Match", "Undefined | available: 0.02 KB | file size: 0.02 KB | Input/output error | ")},
    };
    for (const Case& c : cases)
        for (const bool isAsync : {false, true})
        {
            CAPTURE(c.Name);
            CAPTURE(isAsync);
            const auto files = IoRing(3, 5, false);
            const auto copies = files->List(IoFolder);
            StorageRun run(files);
            run.Space.FreeBytes = c.FreeBytes;
            files->SetFault([&](Change change, const auto&)
                { return std::make_error_code(change == c.Failing ? std::errc::io_error : std::errc()); });

            std::vector<WriteFailureReason> told;
            if (isAsync)
            {
                const auto onFailed = [&](const WriteResult& result)
                { told.push_back(result.FailureReason); };
                CHECK(
                    run.Storage.IO.WriteAsync(c.Path, c.Data, {}, onFailed).get().FailureReason == c.Reason);
                CHECK(told.empty());
            }
            else
            {
                const bool isFlush = c.Failing == Change::Flush || c.Failing == Change::FlushFolder;
                const auto result = run.Storage.IO.Write(c.Path, c.Data);
                CHECK(result.FailureReason == (isFlush ? WriteFailureReason::None : c.Reason));
            }
            CHECK(run.TakeReports() == std::vector{c.Report});
            CHECK(told == std::vector<WriteFailureReason>(isAsync ? 1 : 0, c.Reason));
            CHECK(files->List(IoFolder) == copies);
        }
}

TEST_CASE("IO: a cancelled write leaves nothing and is not reported")
{
    const auto files = IoRing(3, 2, false);
    StorageRun run(files);
    std::stop_source stop;
    files->SetFault(
        [&](MemoryFiles::Change change, const auto&)
        {
            if (change == MemoryFiles::Change::Flush) stop.request_stop();
            return std::error_code();
        });
    const auto fail = [](const WriteResult&) { FAIL("Told about a cancelled write"); };
    CHECK(run.Storage.IO.WriteAsync(IoPath, IoData(9), stop.get_token(), fail).get().FailureReason ==
          WriteFailureReason::OperationCanceled);
    CHECK(run.TakeReports().empty());
    CHECK(files->List(IoFolder) == std::vector<std::string>{"Match_back00", "Match_back01"});
}

TEST_CASE("IO: asynchronous writes of one path take one number after another, and all else waits for them")
{
    const auto files = IoRing(3, 0, false);
    StorageRun run(files);
    for (int i = 1; i < 5; ++i)
        run.Storage.IO.WriteAsync(IoPath, IoData(i));
    CHECK(run.Storage.IO.IsExists(IoPath));
    CHECK(files->List(IoFolder) == std::vector<std::string>{"Match_back01", "Match_back02", "Match_back03"});

    run.Storage.IO.WriteAsync(IoPath, IoData(5));
    CHECK(ReadNumber(run.Storage.IO) == 5);
    run.Storage.IO.WriteAsync(IoPath, IoData(6));
    CHECK(run.Storage.IO.Write(IoPath, IoData(7)).IsSuccess()); // after the queued one, not in its place
    CHECK(ReadNumber(run.Storage.IO) == 7);

    REQUIRE_FALSE(files->Write(IoFolder + "/Match_backxy", {}));
    REQUIRE_FALSE(files->Write(IoFolder + "/Match", {}));
    run.Storage.IO.WriteAsync(IoPath, IoData(8));
    run.Storage.IO.DeleteFileWithBackups(IoPath);
    CHECK(files->List(IoFolder) == std::vector<std::string>{"Match"});
    CHECK_FALSE(run.Storage.IO.IsExists(IoPath));
    run.TakeReports();
}

TEST_CASE("IO: damaged copies are reported and older ones used")
{
    struct Case
    {
        std::string_view Name;
        std::vector<Bytes> Copies; ///< the oldest first; data of one byte can be read and not used
        int Read;
        std::vector<std::string> Reports;
    };
    const std::string none = R"("reason":"all_backups_restore_failure"})";
    const std::string unusable = R"("reason":"deserialization_failure"})";
    const auto told = [](std::string_view reason, std::string_view message)
    { return fmt::format(R"("reason":"{}","message":"{}"}})", reason, message); };
    const auto noCopy = told("read_failure", "failure: FileNotFound | backups: 0 | ");
    const auto empty = told("restore_backup_failure", "failure: FileIsEmpty  | ");
    const auto restored = told("restore_backup_success", "main failure: None  | ");
    const Case cases[] = {
        {"none", {}, 0, {noCopy}},
        {"good", {IoData(1), IoData(2)}, 2, {}},
        {"newest empty", {IoData(1), {}}, 1,
            {told("read_failure", "failure: FileIsEmpty | backups: 2 | "),
                told("restore_backup_success", "main failure: FileIsEmpty  | ")}},
        {"all empty", {{}, {}}, 0,
            {told("read_failure", "failure: FileIsEmpty | backups: 2 | "), empty, none}},
        {"newest unusable", {IoData(1), IoData(2), {5}}, 2, {unusable, restored}},
        {"one good one left", {IoData(1), {}, {5}}, 1, {unusable, empty, restored}},
        {"all unusable", {{5}, {5}}, 0,
            {unusable, told("restore_backup_failure", "failure: None  | "), none}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto files = IoRing(3, 0, false);
        for (std::size_t i = 0; i < c.Copies.size(); ++i)
            REQUIRE_FALSE(files->Write(fmt::format("{}_back{:02}", IoPath, i), c.Copies[i]));
        StorageRun run(files);
        CHECK(ReadNumber(run.Storage.IO) == c.Read);
        auto reports = run.TakeReports();
        for (std::string& report : reports)
            report.erase(0, std::string_view(R"("source":"save/Match",)").size());
        CHECK(reports == c.Reports);
    }
}

} // namespace persistence
