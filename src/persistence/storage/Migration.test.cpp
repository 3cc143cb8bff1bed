#include "persistence/storage/Migration.h"

#include "engine/EnumNames.h"
#include "persistence/storage/StorageRun.h"

namespace persistence
{

TEST_CASE("Migration: older files become copies")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::string> Paths; ///< the ends of their names
        std::vector<std::string> Taken;
        MigrationFailureReason Failure; ///< where it fails
        bool IsMigrated;
        std::string Copies; ///< number and content of each
        std::string Left;
    };
    using enum MigrationFailureReason;
    const Case cases[] = {
        {"one", {"a"}, {}, Undefined, true, "00a", "bcde"},
        {"more than there may be copies", {"a", "b", "c", "d", "e"}, {}, Undefined, true, "00c 01d 02e", ""},
        {"place taken", {"a", "b"}, {"01"}, DataAlreadyExistsOnDisk, false, "01", "abcde"},
        {"a place further on", {"a"}, {"02"}, Undefined, true, "00a 02", "bcde"},
        {"missing file", {"a", "x", "b"}, {}, Undefined, false, "00a", "bcde"},
        {"no files", {}, {}, InvalidMigrationInfo, false, "", "abcde"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto files = std::make_shared<platform::MemoryFiles>();
        StorageRun run(files);
        for (const char* folder : {"/data/files/old", "/data/files/new"})
            REQUIRE_FALSE(platform::MakeFolders(*files, folder));
        for (const char letter : std::string("abcde"))
            REQUIRE_FALSE(files->Write(
                std::string("/data/files/old/") + letter, platform::Bytes{std::uint8_t(letter)}));
        for (const std::string& number : c.Taken)
            REQUIRE_FALSE(files->Write("/data/files/new/Data_back" + number, {}));

        MigrationInfo info{"Data", "/data/files/new", {}};
        for (const std::string& name : c.Paths)
            info.FullPathsFromEarlyToLate.push_back("/data/files/old/" + name);
        CHECK(run.Storage.Migration.TryMigrate(info) == c.IsMigrated);

        std::vector<std::string> copies;
        for (const std::string& name : files->List("/data/files/new"))
        {
            platform::Bytes content;
            CHECK_FALSE(files->Read("/data/files/new/" + name, content));
            copies.push_back(name.substr(name.size() - 2) + std::string(content.begin(), content.end()));
        }
        CHECK(fmt::format("{}", fmt::join(copies, " ")) == c.Copies);
        CHECK(fmt::format("{}", fmt::join(files->List("/data/files/old"), "")) == c.Left);
        const auto reports = run.TakeReports();
        CHECK(reports.size() == (c.IsMigrated ? 0 : 1));
        if (!reports.empty())
            CHECK(
                reports[0].find(fmt::format("failure: {} | target file name: Data | target directory: new | ",
                    engine::NameOf(c.Failure))) != std::string::npos);
    }

    StorageRun run;
    CHECK_FALSE(run.Storage.Migration.TryMigrate({"Data", "relative", {"/old/a"}}));
    CHECK_FALSE(run.Storage.Migration.TryMigrate({"", "/new", {"/old/a"}}));
    run.TakeReports();
}

} // namespace persistence
