#include "platform/files/DeviceFiles.h"
#include "platform/files/MemoryFiles.h"

#include <doctest/doctest.h>

namespace platform
{

namespace
{

Bytes FileText(std::string_view text)
{
    return Bytes(text.begin(), text.end());
}

} // namespace

TEST_CASE("IFiles: the disk and its stand-in agree")
{
    const auto folder =
        std::filesystem::temp_directory_path() / fmt::format("files-{}", std::random_device()());
    std::filesystem::create_directory(folder);
    DeviceFiles device;
    MemoryFiles memory;
    REQUIRE_FALSE(MakeFolders(memory, folder));
    for (IFiles* files : {static_cast<IFiles*>(&device), static_cast<IFiles*>(&memory)})
    {
        CAPTURE(files == &device);
        const auto below = folder / "a" / "b";
        CHECK(files->Write(below / "x", FileText("lost")));
        CHECK(files->MakeFolder(below));
        CHECK_FALSE(MakeFolders(*files, below));
        CHECK_FALSE(MakeFolders(*files, below));
        CHECK(files->IsFolder(below));

        Bytes content;
        CHECK_FALSE(files->Write(below / "x", FileText("a long text")));
        CHECK_FALSE(files->Write(below / "x", FileText("short")));
        CHECK_FALSE(files->Append(below / "y", FileText("sh")));
        CHECK_FALSE(files->Append(below / "y", FileText("ort")));
        for (const char* name : {"x", "y"})
        {
            CHECK_FALSE(files->Read(below / name, content));
            CHECK(content == FileText("short"));
        }
        CHECK(files->Write(below, FileText("no file")));
        CHECK(files->MakeFolder(below / "x" / "c"));

        const engine::DateTime time(
            engine::DateTime::UnixEpochTicks + 17'000'000'001, engine::DateTimeKind::Utc);
        CHECK_FALSE(files->SetWriteTime(below / "x", time));
        CHECK(files->WriteTime(below / "x") == time);
        CHECK(files->WriteTime(below / "none") == engine::DateTime());

        CHECK_FALSE(files->Rename(below / "x", below / "y"));
        CHECK(files->Rename(below / "x", below / "y"));
        CHECK_FALSE(files->IsFile(below / "x"));
        CHECK(files->List(below) == std::vector<std::string>{"y"});
        CHECK(files->List(folder).empty());
        CHECK(files->List(below / "none").empty());
        CHECK_FALSE(files->Flush(below / "y"));
        CHECK(files->Flush(below / "x"));
        CHECK_FALSE(files->FlushFolder(below));

        CHECK_FALSE(files->Remove(below / "y"));
        CHECK_FALSE(files->Remove(below / "y"));
        CHECK(files->Remove(below));
        CHECK(files->Read(below / "y", content));

        CHECK_FALSE(files->Write(below / "long", Bytes(1'200'000, 7)));
        std::size_t size = 0;
        CHECK_FALSE(files->ReadBlocks(below / "long", [&](BytesView block) { size += block.size(); }));
        CHECK(size == 1'200'000);
        CHECK(files->ReadBlocks(below, [](BytesView) {}));
        CHECK_FALSE(files->Write(below / "parts", FileText("several")));
        const auto opened = files->Open(below / "parts");
        CHECK_FALSE(files->Remove(below / "parts"));
        CHECK(opened->Size() == 7);
        content.resize(3);
        CHECK(opened->ReadAt(4, content));
        CHECK(content == FileText("ral"));
        CHECK_FALSE(opened->ReadAt(5, content));
        CHECK_FALSE(opened->ReadAt(std::uint64_t(1) << 40, content));
        CHECK_FALSE(files->Open(below / "parts"));
        CHECK_FALSE(files->Open(below));

        CHECK(files->ListFolders(folder) == std::vector<std::string>{"a"});
        CHECK(files->RemoveFolder(folder / "a"));
        CHECK_FALSE(RemoveAll(*files, folder / "a"));
        CHECK_FALSE(RemoveAll(*files, folder / "a"));
        CHECK_FALSE(files->IsFolder(folder / "a"));
    }
    std::filesystem::remove_all(folder);
}

TEST_CASE("IFiles: whenever the program or the power ends, a replaced file is the old or the new one")
{
    engine::Random chance(5);
    for (const bool losesPower : {false, true})
        for (int round = 0; round < 200; ++round)
        {
            MemoryFiles files;
            REQUIRE_FALSE(ReplaceFile(files, "/record", FileText("the old one")));
            files.StopAfter(round % 8);
            const bool isWritten = !ReplaceFile(files, "/record", FileText("new"));
            if (losesPower)
                files.RestartWithoutPower(chance);
            else
                files.Restart();

            Bytes content;
            CAPTURE(round);
            REQUIRE_FALSE(files.Read("/record", content));
            REQUIRE((content == FileText("new") || (content == FileText("the old one") && !isWritten)));
        }
}

TEST_CASE("IFiles: whenever the program ends, a quickly replaced file is the old or the new one")
{
    for (int changes = 0; changes < 4; ++changes)
    {
        MemoryFiles files;
        REQUIRE_FALSE(ReplaceFileQuickly(files, "/page", FileText("the old one")));
        files.StopAfter(changes);
        const bool isWritten = !ReplaceFileQuickly(files, "/page", FileText("new"));
        files.Restart();

        Bytes content;
        REQUIRE_FALSE(files.Read("/page", content));
        CHECK(content == FileText(isWritten ? "new" : "the old one"));
    }
}

} // namespace platform
