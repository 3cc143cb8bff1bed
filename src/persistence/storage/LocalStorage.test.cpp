#include "persistence/storage/LocalStorage.h"

#include "persistence/records/Container.h"
#include "persistence/storage/StorageRun.h"

namespace persistence
{

namespace
{

using platform::MemoryFiles;

struct StoredCount
{
    std::int32_t Count = 0;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple<Field<0, &StoredCount::Count>>;
};

class CountWrapper final : public LazyDataWrapper<StoredCount>
{
public:
    explicit CountWrapper(std::vector<WriteFailureReason>& failures) : m_failures(failures) {}

private:
    StoredCount Create() override { return {-1}; }
    std::optional<StoredCount> TryDeserialize(platform::BytesView bytes) override
    {
        StoredCount record;
        return DeserializeContainer(bytes, record) ? std::optional(record) : std::nullopt;
    }
    platform::Bytes Serialize(const StoredCount& record) override
    {
        platform::Bytes bytes;
        const bool isStored = record.Count != 13 && SerializeContainer(record, bytes);
        return isStored ? bytes : platform::Bytes();
    }
    void ValidateDataAfterRead(StoredCount& record) override { record.Count = std::max(record.Count, 0); }
    void OnWriteFailed(const WriteResult& result) override { m_failures.push_back(result.FailureReason); }

    std::vector<WriteFailureReason>& m_failures;
};

const std::string CountFolder = "/data/files/save";

} // namespace

TEST_CASE("LocalStorage: a record is read once, checked, and changed in place")
{
    const auto files = std::make_shared<MemoryFiles>();
    std::vector<WriteFailureReason> failures;
    {
        StorageRun run(files);
        const auto wrapper = run.Storage.CreateDataWrapper<CountWrapper>(CountFolder, "Count", failures);
        CHECK_FALSE(wrapper->IsExistsOnDisk());
        CHECK(wrapper->Data().Count == -1); // a new record needs no check
        CHECK(files->List(CountFolder).empty());

        CHECK(wrapper->WriteAsync().get().IsSuccess());
        wrapper->Data().Count = 5;
        auto written = wrapper->WriteAsync();
        wrapper->Data().Count = 6; // too late for this write
        CHECK(written.get().IsSuccess());
        CHECK(wrapper->IsExistsOnDisk());
        CHECK(run.TakeReports().empty());
    }

    StorageRun run(files);
    const auto open = [&]
    { return run.Storage.CreateDataWrapper<CountWrapper>(CountFolder, "Count", failures); };
    CHECK(open()->Data().Count == 5);
    REQUIRE_FALSE(files->Write(CountFolder + "/Count_back01", platform::Bytes{2}));
    CHECK(open()->Data().Count == 0); // the older one, checked
    CHECK(run.TakeReports().size() == 2);
    REQUIRE_FALSE(files->Write(CountFolder + "/Count_back00", platform::Bytes{2}));
    const auto wrapper = open();
    CHECK(wrapper->Data().Count == -1); // none is usable
    CHECK(run.TakeReports().size() == 3);

    wrapper->Data().Count = 7;
    CHECK(wrapper->Write().IsSuccess());
    CHECK(open()->Data().Count == 7);
    wrapper->Delete();
    CHECK_FALSE(wrapper->IsExistsOnDisk());
    CHECK(wrapper->Data().Count == -1);
    CHECK(failures.empty());
}

TEST_CASE("LocalStorage: a wrapper hears of its failed writes on the main thread, as long as it lives")
{
    StorageRun run;
    std::vector<WriteFailureReason> failures;
    auto wrapper = run.Storage.CreateDataWrapper<CountWrapper>(CountFolder, "Count", failures);
    wrapper->Data().Count = 13; // can't be serialised
    CHECK(wrapper->Write().FailureReason == WriteFailureReason::DataIsEmpty);
    CHECK(failures.size() == 1);
    CHECK(wrapper->WriteAsync().get().FailureReason == WriteFailureReason::DataIsEmpty);
    CHECK(failures.size() == 1);
    run.Settle();
    CHECK(failures.size() == 2);
    wrapper->WriteAsync();
    wrapper.reset();
    run.Settle();
    CHECK(failures.size() == 2);
    run.TakeReports();
}

TEST_CASE("LocalStorage: settings and paths that make no sense")
{
    for (const auto& [backupsToKeep, saveFilesCount] : {std::pair(0, 1), {2, 3}, {10, 11}, {11, 3}, {-1, 3}})
        CHECK(LocalStorageConfig{backupsToKeep}.SaveFilesCount() == saveFilesCount);

    StorageRun run;
    std::vector<WriteFailureReason> failures;
    CHECK_THROWS_WITH(run.Storage.CreateDataWrapper<CountWrapper>("", "Count", failures),
        "directory or file name is null or empty. Dir: , file: Count");
    CHECK(
        run.TakeReports() ==
        std::vector<std::string>{
            R"("reason":"incorrect_path_on_data_wrapper_creation","message":"directory:  | file name: Count | )"
            R"(wrapper name: CountWrapper | directory or file name is null or empty. Dir: , file: Count"})"});
}

} // namespace persistence
