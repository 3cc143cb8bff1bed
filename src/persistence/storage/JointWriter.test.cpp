#include "persistence/storage/JointWriter.h"

#include "persistence/storage/StorageRun.h"

namespace persistence
{

namespace
{

using platform::Bytes;
using platform::MemoryFiles;

const std::string JointFolder = "/data/files/save";
const std::vector<std::string> JointPaths = {
    JointFolder + "/Level", JointFolder + "/Board", JointFolder + "/Dices"};

std::vector<StoredFile> JointFiles(int turn)
{
    std::vector<StoredFile> files;
    for (const std::string& path : JointPaths)
        files.push_back({path, Bytes(100, std::uint8_t(turn))});
    return files;
}

/// The turn that each file is from; 0 where there is none.
std::vector<int> ReadTurns(IO& io)
{
    std::vector<int> turns;
    for (const std::string& path : JointPaths)
    {
        const ReadResult read = io.Read(path);
        turns.push_back(read.IsSuccess() ? read.Content.back() : 0);
    }
    return turns;
}

/// Until another fault is set, one of them doesn't get into its place.
void RefuseBoard(MemoryFiles& files)
{
    files.SetFault(
        [](MemoryFiles::Change, const auto& path)
        {
            const bool isRefused = path.filename() == "Board_back00";
            return std::make_error_code(isRefused ? std::errc::no_space_on_device : std::errc());
        });
}

} // namespace

TEST_CASE("JointWriter: whenever the program or the power ends, all files are old or all are new")
{
    engine::Random chance(3);
    for (int powerLoss = 0; powerLoss < 4; ++powerLoss)
        for (int changes = 0, hasStopped = true; hasStopped; ++changes)
        {
            const auto files = std::make_shared<MemoryFiles>();
            bool isWritten;
            {
                StorageRun run(files);
                REQUIRE(run.Storage.IO.WriteTogether(JointFiles(1)).get().IsSuccess());
                run.Settle();
                files->StopAfter(changes);
                isWritten = run.Storage.IO.WriteTogether(JointFiles(2)).get().IsSuccess();
            }
            hasStopped = files->HasStopped();
            if (powerLoss > 0)
                files->RestartWithoutPower(chance);
            else
                files->Restart();

            StorageRun run(files);
            const auto turns = ReadTurns(run.Storage.IO);
            CAPTURE(changes);
            REQUIRE((turns == std::vector{2, 2, 2} || (turns == std::vector{1, 1, 1} && !isWritten)));
            REQUIRE_FALSE(files->IsFile(JointWriter::PlanPath(JointFolder)));
            run.TakeReports();
        }
}

TEST_CASE(
    "JointWriter: what could not be written at once comes later, unless there is something newer by then")
{
    const auto files = std::make_shared<MemoryFiles>();
    {
        StorageRun run(files);
        RefuseBoard(*files);
        CHECK(run.Storage.IO.WriteTogether(JointFiles(1)).get().IsSuccess());
        CHECK(ReadTurns(run.Storage.IO) == std::vector{1, 0, 0});
        run.Host.Time.SetUtcNow(engine::VirtualClock::DefaultStart.AddSeconds(-86'400));
        CHECK(run.Storage.IO.Write(JointPaths[2], Bytes{5}).IsSuccess());
        run.TakeReports();
        files->SetFault({});
    }
    StorageRun run(files);
    CHECK(ReadTurns(run.Storage.IO) == std::vector{1, 1, 5});

    files->SetFault(
        [](MemoryFiles::Change, const auto&) { return std::make_error_code(std::errc::io_error); });
    CHECK_FALSE(run.Storage.IO.WriteTogether(JointFiles(2)).get().IsSuccess());
    files->SetFault({});
    run.Storage.IO.DeleteFileWithBackups(JointPaths[0]);
    CHECK(ReadTurns(run.Storage.IO) == std::vector{0, 1, 5});
    run.TakeReports();
}

TEST_CASE("JointWriter: what an earlier write still owes doesn't stand in the way of the next one")
{
    StorageRun run;
    RefuseBoard(*run.Files);
    CHECK(run.Storage.IO.WriteTogether(JointFiles(1)).get().IsSuccess());
    run.Files->SetFault({});
    CHECK(run.Storage.IO.WriteTogether(JointFiles(2)).get().IsSuccess());
    CHECK(ReadTurns(run.Storage.IO) == std::vector{2, 2, 2});
    run.TakeReports();
}

TEST_CASE("JointWriter: what an earlier write still owes outlasts the end of another file")
{
    const auto files = std::make_shared<MemoryFiles>();
    {
        StorageRun run(files);
        RefuseBoard(*files);
        CHECK(run.Storage.IO.WriteTogether(JointFiles(1)).get().IsSuccess());
        run.Storage.IO.DeleteFileWithBackups(std::string(JointFolder) + "/Another");
        run.TakeReports();
        files->SetFault({});
    }
    StorageRun run(files);
    CHECK(ReadTurns(run.Storage.IO) == std::vector{1, 1, 1});
}

TEST_CASE("JointWriter: a damaged name in what an earlier write still owes costs its own file alone")
{
    for (const std::uint8_t damage : {'/', '\0'})
    {
        const auto files = std::make_shared<MemoryFiles>();
        {
            StorageRun run(files);
            RefuseBoard(*files);
            CHECK(run.Storage.IO.WriteTogether(JointFiles(1)).get().IsSuccess());
            run.TakeReports();
            files->SetFault({});
        }
        const std::string plan = JointWriter::PlanPath(JointFolder);
        Bytes bytes;
        REQUIRE_FALSE(files->Read(plan, bytes));
        const auto name = std::ranges::search(bytes, std::string_view("Board"));
        REQUIRE_FALSE(name.empty());
        name.front() = damage;
        REQUIRE_FALSE(files->Write(plan, bytes));

        StorageRun run(files);
        CHECK(ReadTurns(run.Storage.IO) == std::vector{1, 0, 1});
        CHECK(files->List("/").empty());
        CHECK_FALSE(files->IsFile(plan));
        run.TakeReports();
    }
}

TEST_CASE("JointWriter: files of several folders are a mistake of the program")
{
    StorageRun run;
    auto files = JointFiles(1);
    files.push_back({"/data/files/elsewhere", Bytes{1}});
    CHECK_THROWS_AS(run.Storage.IO.WriteTogether(files).get(), std::logic_error);
    CHECK(run.TakeReports() ==
          std::vector<std::string>{
              R"("reason":"unexpected_task_exception","message":"Files that are written as one lie )"
              R"(in one folder | "})"});
    CHECK(run.Files->List(JointFolder).empty());
}

} // namespace persistence
