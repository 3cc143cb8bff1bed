/*
 * Checks on files in memory which file a save takes, which copy a read returns and what is
 * reported on failure. The fixture shows the folder as a short text, one letter for each file, and
 * can plant files of a chosen age. Since age alone decides which copy is newest, planted files can
 * stand in for broken newer copies.
 */
#include "native_bridge/WrapperSaveHelper.h"

#include "platform/phone/PhoneRun.h"

namespace native_bridge
{

namespace
{

struct WrapperFilesTest : platform::PhoneRun
{
    std::filesystem::path Folder = WrapperSaveHelper::GetDirectory("key");

    /// The first byte of each file, in the order of their numbers.
    std::string Stored() const
    {
        std::string stored;
        for (const std::string& name : Files->List(Folder))
        {
            platform::Bytes content;
            REQUIRE_FALSE(Files->Read(Folder / name, content));
            // An empty file shows as a dash, so it still takes up a place in the text.
            stored += content.empty() ? '-' : char(content[0]);
        }
        return stored;
    }
    // A negative age puts the write time in the future, which makes the file newer than one saved
    // now.
    void Write(const char* name, const platform::Bytes& content, double age)
    {
        REQUIRE_FALSE(Files->Write(Folder / name, content));
        REQUIRE_FALSE(Files->SetWriteTime(Folder / name, Host.Time.UtcNow().AddSeconds(-age)));
    }
};

} // namespace

// With one older copy, "a" and "b" fill both files, "c" replaces "a", then "d" replaces "b": "ab",
// "cb", "cd". The clock isn't moved between saves, so the order rests on the time step that Save
// adds. A count of -1 works with a single file, as 0 does.
TEST_CASE("WrapperSaveHelper: takes a free number, then that of the oldest copy")
{
    const std::pair<int, std::vector<std::string_view>> cases[] = {
        {0, {"a", "b", "c"}},
        {1, {"a", "ab", "cb", "cd", "ed"}},
        {-1, {"a", "b"}},
    };
    for (const auto& [backupCount, expected] : cases)
    {
        WrapperFilesTest test;
        CAPTURE(backupCount);
        const WrapperSaveHelper files(backupCount);
        for (std::size_t i = 0; i < expected.size(); ++i)
        {
            const platform::Bytes content{std::uint8_t('a' + i)};
            files.Save("key", content);
            CHECK(test.Stored() == expected[i]);
            CHECK(files.ReadBytes("key") == content);
        }
        // Saving nothing deletes the files, though the folder remains.
        files.Save("key", platform::Bytes());
        CHECK(test.Stored().empty());
        CHECK(test.Files->IsFolder(test.Folder));
        CHECK_FALSE(files.ReadBytes("key"));
    }
}

TEST_CASE("WrapperSaveHelper: dates")
{
    WrapperFilesTest test;
    const WrapperSaveHelper files(1);
    const engine::DateTime date = test.Host.Time.UtcNow();
    files.Save("key", date);
    const auto read = files.ReadDateTime("key");
    REQUIRE(read);
    CHECK(*read == date);
    CHECK(read->Kind() == engine::DateTimeKind::Utc);

    // The empty file is the newest, so it is reported and the date comes from "0.bytes".
    test.Write("1.bytes", {}, -10);
    CHECK(files.ReadDateTime("key") == date);
    CHECK(test.Host.TakeTexts() ==
          std::vector<std::string>{R"([analytics] game_handled_exception {"module":"wrapper",)"
                                   R"("source":"WrapperSaveHelper","reason":"no_data","object":"1.bytes",)"
                                   R"("version":"2.17.0"})"});
    // Five bytes are content, so the search ends at this file; as they are no date, the result is
    // none, although "0.bytes" still holds a good one.
    test.Write("1.bytes", platform::Bytes(5), -10);
    CHECK_FALSE(files.ReadDateTime("key"));
}

TEST_CASE("WrapperSaveHelper: a full disk is reported and nothing more")
{
    WrapperFilesTest test;
    // Each file operation that asks for a fault gets this one, yet a single report is expected.
    test.Files->SetFault(
        [](auto, const auto&) { return std::make_error_code(std::errc::no_space_on_device); });
    WrapperSaveHelper(0).Save("key", platform::Bytes{1});
    CHECK(
        test.Host.TakeTexts() ==
        std::vector<std::string>{
            R"([analytics] game_handled_exception {"module":"wrapper","source":"WrapperSaveHelper",)"
            R"("reason":"write_exception","object":"key","message":"No space left on device","version":"2.17.0"})"});
}

} // namespace native_bridge
