/*
 * Checks the hash, the package readers and the unpacking against packages made in memory. MakeQpx
 * packs a small sound package through PackQpx, and BareQpx makes a header with any counts. The
 * tests then change single bytes at known places, which ties them to the packed layout in
 * QPXFile.h. Tests that open or write files by path put a MemoryFiles in place first, so they
 * leave nothing on disk.
 */
#include "net/qpx/QPXPackageParser.h"

#include "engine/TestHost.h"
#include "net/qpx/OptimizedSingleResourceQpxPackageParser.h"
#include "net/qpx/PackQpx.h"
#include "net/qpx/SingleResourceQpxPackageParser.h"
#include "platform/files/MemoryFiles.h"

namespace net
{

namespace
{

using persistence::Outcome;

platform::Bytes QpxText(std::string_view text)
{
    return {text.begin(), text.end()};
}

/// "Levels" with 50,000 bytes, and "map/Tree" with four.
platform::Bytes MakeQpx(bool compress)
{
    platform::MemoryFiles files;
    REQUIRE_FALSE(platform::MakeFolders(files, "/map"));
    REQUIRE_FALSE(files.Write("/Levels.txt", platform::Bytes(50'000, 7)));
    REQUIRE_FALSE(files.Write("/map/Tree.txt", QpxText("tree")));
    // Packed below as "list" and not as "qpx_content", so that unpacking has to search for it.
    REQUIRE_FALSE(files.Write("/list.json",
        QpxText(
            R"({"resources": [{"name": "Levels", "path": "/Levels.txt"}, {"name": "map/Tree", "path": "/map/Tree.txt"}]})")));
    platform::Bytes package;
    REQUIRE(PackQpx(files, "/",
        {"package", compress, {{"", 2}, {"map", 1}},
            {{"Levels", "/Levels.txt"}, {"map/Tree", "/map/Tree.txt"}, {"list", "/list.json"}}},
        package));
    return package;
}

/// A package of nothing but the header and so many bytes behind it.
platform::Bytes BareQpx(std::uint32_t categories, std::uint32_t resources, std::size_t rest)
{
    const QPXFileHeader header{QpxResourceDefinition, QpxFormatVersion, 2, categories, resources};
    platform::Bytes package(sizeof(header) + rest);
    std::memcpy(package.data(), &header, sizeof(header));
    return package;
}

// The header takes 13 bytes and the two categories 6 each, so the first resource entry begins at
// 25 and the second, 12 bytes later, at 37.
constexpr std::size_t FirstResource = 13 + 2 * 6; ///< in `MakeQpx`

} // namespace

TEST_CASE("HashValue: names keep the numbers under which packages list them")
{
    // The lengths cover the ways through the hash: 0 and 6 units, 11 as the longest rest, 12 as a
    // full block with no rest, and 23 as a block with the longest rest.
    const std::pair<std::string_view, std::uint32_t> cases[] = {
        {"", 3175731469},
        {"Levels", 3912515699},
        {"qpx_content", 2823605590},
        {"TwelveLetter", 3375175017},
        {"LevelsPack/12/Preview/3", 1590475826},
    };
    for (const auto& [name, hash] : cases)
    {
        CAPTURE(name);
        CHECK(HashValue::Hash(name) == hash);
    }
    // Both letters end in the byte 0xE4, so they differ only in the upper one.
    CHECK(HashValue::Hash("\u00e4") != HashValue::Hash("\u01e4")); // the upper half of a unit counts
}

TEST_CASE_TEMPLATE("QPX: a package's resources come out whole", Parser, QPXPackageParser,
    SimpleQpxPackageParser, QuickQpxPackageParser, CategorizedQuickQpxPackageParser)
{
    engine::TestHost test;
    for (const bool compress : {true, false})
    {
        CAPTURE(compress);
        Parser parser;
        REQUIRE(parser.Initialize(MakeQpx(compress)));
        // More than one buffer of Inflate, so the content has to be put together from several
        // rounds.
        CHECK(parser.ResourceBytes("Levels") == platform::Bytes(50'000, 7));
        CHECK(parser.ResourceString("map/Tree") == "tree");
        // Asked twice on purpose: the first read must not use the resource up.
        CHECK(parser.ResourceString("map/Tree") == "tree");
        CHECK(parser.ContainsHash(HashValue::Hash("Levels")));
        CHECK_FALSE(parser.ContainsHash(7));
        // The folder is part of the name, so "Tree" alone is unknown.
        CHECK_FALSE(parser.ResourceBytes("Tree"));
        // Only some of the parsers have categories; the others skip this block when compiled.
        if constexpr (requires { parser.CategoryCount(7); })
        {
            CHECK(parser.CategoryCount(HashValue::Hash("map")) == 1);
            CHECK(parser.CategoryCount(7) == -1);
        }
        parser.Dispose();
        CHECK_FALSE(parser.ContainsHash(HashValue::Hash("Levels")));
    }
}

TEST_CASE("QPX: what is no package, and what is an empty one")
{
    engine::TestHost test;
    struct Case
    {
        std::string_view Name;
        platform::Bytes Package;
        bool IsForModules, IsForOthers;
    };
    auto otherVersion = MakeQpx(true);
    // The low byte of the format version: 1000 becomes 1001.
    otherVersion[2] ^= 1;
    auto otherType = MakeQpx(false);
    // The type of data, which is neither of the two known ones. Such a package still opens.
    otherType[4] = 3;
    auto cutTable = MakeQpx(true);
    // Three entries of 12 bytes would reach from 25 to 61, but the file now ends at 45.
    cutTable.resize(FirstResource + 20);
    // The two rows with 12 and 13 bytes lie on both sides of the limit in HasRoom. The rows with
    // 0xFFFF'FFFF would pass if the table sizes were computed in 32 bits.
    const Case cases[] = {
        {"nothing", {}, false, false},
        {"a header alone", BareQpx(0, 0, 0), false, false},
        {"no resources, little behind it", BareQpx(0, 0, 12), false, false},
        {"no resources, more behind it", BareQpx(0, 0, 13), true, false},
        {"more categories than bytes", BareQpx(0xFFFF'FFFF, 1, 1000), false, false},
        {"more resources than bytes", BareQpx(0, 0xFFFF'FFFF, 1000), false, false},
        {"another version", otherVersion, false, false},
        {"an unknown type of data", otherType, true, true},
        {"half a table", cutTable, false, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CHECK(QPXPackageParser().Initialize(c.Package) == c.IsForModules);
        CHECK(QuickQpxPackageParser().Initialize(c.Package) == c.IsForOthers);
        CHECK(SingleResourceQpxPackageParser().Initialize(c.Package, 7) == c.IsForOthers);
    }
    CHECK_FALSE(QPXPackageParser().Initialize("/nowhere"));
    // Counted over the whole test: the path that can't be opened is expected to report an error,
    // the broken bytes above are not.
    CHECK(test.TakeErrors().size() == 1);
}

TEST_CASE("QPX: a resource that lies about its place or length")
{
    engine::TestHost test;
    // Within a resource entry, 4 is where the offset begins and 8 the length. The byte changed
    // below is the highest of the four, so a length of 50,000 (0xC350) becomes 0xFF00C350.
    for (const std::size_t field : {4, 8})
        for (const bool compress : {true, false})
        {
            auto package = MakeQpx(compress);
            package[FirstResource + field + 3] = 0xFF;
            QPXPackageParser parser;
            // The counts are intact, so the package opens; the damage shows only when the resource
            // is read.
            REQUIRE(parser.Initialize(package));
            CHECK_FALSE(parser.ResourceBytes("Levels"));
            // One bad entry must not spoil its neighbour.
            CHECK(parser.ResourceBytes("map/Tree"));
            CHECK_FALSE(SingleResourceQpxPackageParser().Initialize(package, "Levels"));
        }
}

TEST_CASE("QPX: one resource out of a package, with reasons")
{
    engine::TestHost test;
    // The overloads that take a path open it through the current files, so the package has to lie
    // there.
    platform::SetFiles(std::make_shared<platform::MemoryFiles>());
    const auto package = MakeQpx(true);
    const platform::BytesView view = package;
    REQUIRE_FALSE(platform::CurrentFiles()->Write("/package.qpx", package));

    using Parser = OptimizedSingleResourceQpxPackageParser;
    platform::Bytes bytes;
    std::string text;
    CHECK(Parser::TryGetBytes(view, "Levels", bytes));
    CHECK(bytes == platform::Bytes(50'000, 7));
    CHECK(Parser::TryGetString(std::filesystem::path("/package.qpx"), "map/Tree", text));
    CHECK(text == "tree");

    SingleResourceQpxPackageParser single;
    CHECK(single.Initialize(view, "map/Tree"));
    CHECK(single.TryGetResourceString() == "tree");
    // A missing resource doesn't make Initialize fail; only the getters come back empty.
    CHECK(single.Initialize(std::filesystem::path("/package.qpx"), "none"));
    CHECK_FALSE(single.TryGetResourceBytes());
    CHECK_FALSE(single.TryGetResourceString());

    const auto errorOf = [&](const platform::Bytes& damaged, std::string_view name)
    { return Parser::TryGetBytes(platform::BytesView(damaged), name, bytes).Error(); };
    auto wrongLength = package;
    // The length in the second entry, at 37 + 8. "tree" has 4 bytes, so 5 is one too many.
    wrongLength[FirstResource + 12 + 8] = 5;
    // The cases follow the order of the checks, each getting further than the one before.
    CHECK(errorOf(package, "") == "provided resource name is null or empty");
    CHECK(errorOf({}, "x") == "provided bytes are null or empty");
    CHECK(errorOf({1, 2}, "x") == "provided stream is too small to contain a valid header");
    // Thirteen zero bytes are just enough for a header, so the first field compared is what fails.
    CHECK(errorOf(platform::Bytes(13), "x") ==
          "provided stream is not a valid QPX file. header.resource_definition. has: 0, valid: 2020");
    // One category would end at 13 + 6 = 19, but the package has 18 bytes.
    CHECK(errorOf(BareQpx(1, 1, 5), "x") ==
          "provided stream is too small to contain declared categories count");
    // One resource entry would end at 13 + 12 = 25, but the package has 24 bytes.
    CHECK(errorOf(BareQpx(0, 1, 11), "x") ==
          "provided stream is too small to contain declared resources count");
    CHECK(errorOf(BareQpx(0, 0, 0), "x") ==
          fmt::format("cant find resource with hash: {}", HashValue::Hash("x")));
    CHECK(errorOf(wrongLength, "map/Tree") ==
          "read bytes count not equals to required for resource. read: 4, req: 5");
    // The same variable held 50,000 bytes earlier, so this shows that failures empty it.
    CHECK(bytes.empty());
    CHECK(Parser::TryGetBytes(std::filesystem::path(), 1, bytes).Error() ==
          "provided package name is null or empty");
    CHECK(Parser::TryGetBytes(std::filesystem::path("/none"), 1, bytes).Error() ==
          "provided/created stream is null");
}

TEST_CASE("QPX: unpacking stays in its folder")
{
    engine::TestHost test;
    const auto files = std::make_shared<platform::MemoryFiles>();
    platform::SetFiles(files);
    QPXPackageParser parser;
    REQUIRE(parser.Initialize(MakeQpx(true)));
    CHECK(parser.UnpackByContentFile("/out")); // the list is found though it has another name
    // The folder "map" isn't in this list, so its file is read by its path below.
    CHECK(files->List("/out") == std::vector<std::string>{"Levels.txt"});
    platform::Bytes bytes;
    CHECK_FALSE(files->Read("/out/map/Tree.txt", bytes));
    CHECK(bytes == QpxText("tree"));
    CHECK(parser.UnpackByHashes("/hashes"));
    // One file for each resource, the list included.
    CHECK(files->List("/hashes").size() == 3);

    // In turn: climbing out at once and from a folder, a doubled slash, no name at all, no leading
    // slash, a backslash and a dot folder. The four backslashes become two in the JSON text and
    // one in the path.
    for (const char* path : {"/../x", "/a/../../x", "//x", "/", "x", "/a\\\\x", "/./x"})
    {
        CAPTURE(path);
        REQUIRE_FALSE(files->Write("/qpx_content.json",
            QpxText(fmt::format(R"({{"resources": [{{"name": "qpx_content", "path": "{}"}}]}})", path))));
        platform::Bytes package;
        // PackQpx checks only the paths it is given, so the bad path gets in unnoticed as text
        // inside the JSON file.
        REQUIRE(PackQpx(*files, "/", {"", true, {}, {{"qpx_content", "/qpx_content.json"}}}, package));
        REQUIRE(parser.Initialize(package));
        CHECK_FALSE(parser.UnpackByContentFile("/unsafe"));
        // The path is refused before WriteUnpacked makes folders, so not even the target may
        // exist.
        CHECK_FALSE(files->IsFolder("/unsafe"));
    }
}

} // namespace net
