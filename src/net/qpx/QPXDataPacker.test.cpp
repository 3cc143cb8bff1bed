/*
 * Runs the real packing program on a folder in the temporary directory and reads the package back
 * with QPXPackageParser. Then it provokes the failures of PackData one by one. It relies on
 * Linux's /proc to find its own program, and on the packer lying beside it.
 */
#include "net/qpx/QPXDataPacker.h"

#include "engine/TestHost.h"
#include "net/qpx/QPXPackageParser.h"

#include <fmt/format.h>

#include <fstream>

namespace net
{

TEST_CASE("QPXDataPacker: a packed folder reads back")
{
    namespace fs = std::filesystem;
    engine::TestHost test;
    // A random name keeps runs at the same time out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / fmt::format("qpx-{}", std::random_device()());
    const fs::path data = folder / "summer";
    // The stream is a temporary: it closes at the end of the statement, so the text is on disk
    // before the packer runs.
    const auto write = [&](const char* name, std::string_view text) { std::ofstream(data / name) << text; };
    fs::create_directories(data / "levels" / "hard");
    write("Title.txt", "Summer");
    write(".hidden", "");
    write("levels/1.json", "{}");
    // A space, a quote and a dollar sign would change the name if the arguments went through a
    // shell.
    write("levels/hard/It's $HOME.txt", "no shell reads this");

    const fs::path programs = fs::read_symlink("/proc/self/exe").parent_path();
    const core::FullJsonProvider json;
    const QPXDataPacker packer(json);
    CHECK(packer.PackData(programs, data, folder / "summer.qpx").Error() == "");

    QPXPackageParser parser;
    REQUIRE(parser.Initialize(folder / "summer.qpx"));
    CHECK(parser.ResourceString("Title") == "Summer");
    CHECK(parser.ResourceString("levels/hard/It's $HOME") == "no shell reads this");
    // The two are Title.txt and .hidden; the content file isn't counted.
    CHECK(parser.CategoryCount(HashValue::Hash("")) == 2);
    CHECK(parser.ResourceString("qpx_content") ==
          R"({"package_name":"summer","compress":true,"categories":[{"category":"","count":2},)"
          R"({"category":"levels","count":1},{"category":"levels/hard","count":1}],"resources":[)"
          R"({"name":"qpx_content","path":"/qpx_content.json"},{"name":"Title","path":"/Title.txt"},)"
          R"({"name":"levels/1","path":"/levels/1.json"},)"
          R"({"name":"levels/hard/It's $HOME","path":"/levels/hard/It's $HOME.txt"}]})");
    CHECK(parser.UnpackByContentFile(folder / "out"));
    CHECK(fs::exists(folder / "out/levels/hard/It's $HOME.txt"));

    // Each call gets one check further than the call before it, so the order of the checks in
    // PackData matters here.
    CHECK(packer.PackData(programs, folder / "none", "x").Error() == "Wrong QpxData Directory");
    CHECK(packer.PackData(folder / "none", data, "x").Error() == "Wrong QpxPacker Directory");
    CHECK(packer.PackData(data, data, "x").Error() == "Can't Find QpxPacker");
    CHECK(packer.PackData(programs, data, "").Error() == "Output directory was not selected");
    // Both files now shorten to "Title". The .json file sorts first, so the message names it
    // first.
    write("Title.json", "{}");
    CHECK(packer.PackData(programs, data, folder / "summer.qpx").Error() ==
          "/Title.json and /Title.txt would have the same name: one could never be read\n");
    fs::remove_all(folder);
}

} // namespace net
