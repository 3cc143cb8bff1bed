#include "core/bundles/ContentBundle.h"
#include "engine/TestHost.h"
#include "net/qpx/QPXPackageParser.h"
#include "platform/RunProgram.h"

#include <fmt/format.h>

#include <fstream>

namespace core
{

TEST_CASE("Packages: the build packs a folder as the game reads it")
{
    namespace fs = std::filesystem;
    engine::TestHost test;
    const fs::path folder = fs::temp_directory_path() / fmt::format("packages-{}", std::random_device()());
    fs::path data = folder / "rate_us_loc"; // of which no other file is asked for
    fs::create_directories(data / "trees");
    const auto write = [&](const char* name, std::string_view text) { std::ofstream(data / name) << text; };
    const auto pack = [&](const char* package)
    {
        const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "packages";
        return platform::RunProgram({program, data, folder / package, folder / "cache"}).ExitCode == 0;
    };
    constexpr std::string_view Svg = R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="20"/>)";
    write("trees/oak.svg", Svg);
    write("trees/elm.svg", Svg);
    write("Title.txt", "Spring");
    write("values.json", R"({"numbers": {"Levels": 9}, "pictures": {"trees/elm": {"pixelsPerUnit": 3}}})");

    REQUIRE(pack("spring.bundle"));
    const auto bundle = ContentBundle::Open(folder / "spring.bundle");
    REQUIRE(bundle);
    CHECK(bundle->Load<std::string>("Title") == "Spring");
    CHECK(bundle->Load<double>("Levels") == 9);
    const auto oak = bundle->Load<engine::Sprite>("trees/oak"),
               elm = bundle->Load<engine::Sprite>("trees/elm");
    REQUIRE((oak && elm));
    CHECK(oak->Size() == engine::Vector2{10, 20});
    CHECK(elm->Size() == engine::Vector2{10, 20});
    CHECK(oak->PixelSize().X == 20);
    CHECK(elm->PixelSize().X == 30);

    write("qpx_content.json", "{}");
    REQUIRE(pack("spring.qpx"));
    net::QPXPackageParser parser;
    REQUIRE(parser.Initialize(folder / "spring.qpx"));
    CHECK(parser.ResourceString("Title") == "Spring");
    CHECK(parser.ResourceBytes("trees/oak"));
    CHECK_FALSE(parser.ResourceBytes("values"));

    write("trees/oak.svg", "<svg width='10'");
    CHECK_FALSE(pack("spring.qpx"));

    write("trees/oak.svg", Svg);
    CHECK(pack("spring.qpx"));
    fs::rename(data, folder / "spring"); // which no module's check is for
    data = folder / "spring";
    CHECK_FALSE(pack("spring.qpx"));
    fs::remove_all(folder);
}

} // namespace core
