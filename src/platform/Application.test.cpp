#include "platform/Application.h"

#include "engine/Host.h"

#include <doctest/doctest.h>

#include <cstdlib>
#include <fstream>
#include <iterator>
#include <sys/stat.h>

namespace platform
{

TEST_CASE("Application: a link is one word for the program that opens it")
{
    // The opener writes its words into a pipe, whose reader waits for them.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("links-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const std::filesystem::path pipe = folder / "words";
    REQUIRE(mkfifo(pipe.c_str(), 0600) == 0);
    std::ofstream(folder / "xdg-open") << "#!/bin/sh\nprintf '%s|' \"$@\" > " << pipe.string() << "\n";
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    engine::RealClock clock;
    engine::Host host(clock);
    host.Logging().SetSink([](engine::LogType, std::string_view) {});
    const std::string link = "https://example.com/?a=1&b=$(id);'\" c";
    Application::Current().OpenLink("--help");
    Application::Current().OpenLink(link);
    std::ifstream reader(pipe);
    CHECK(std::string(std::istreambuf_iterator<char>(reader), {}) == link + "|");

    setenv("PATH", path.c_str(), 1);
    std::filesystem::remove_all(folder);
}

} // namespace platform
