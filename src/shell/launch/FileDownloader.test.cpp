#include "shell/launch/FileDownloader.h"

#include "engine/TestHost.h"
#include "platform/LocalServer.h"
#include "run/DataFolder.h"

namespace shell
{

TEST_CASE("FileDownloader: a file is there whole or not at all, and asked for once")
{
    platform::LocalServer server;
    int requests = 0;
    server.Server.Get("/list",
        [&](const httplib::Request&, httplib::Response& response)
        {
            response.set_content("levels", "text/plain");
            ++requests;
        });
    engine::TestHost host;
    const run::TemporaryFolder folder;
    const auto download = [&](std::string_view path, const std::filesystem::path& to)
    {
        std::optional<bool> isThere;
        FileDownloader::Download(server.At(path), to, [&](bool success) { isThere = success; });
        host.Run(1);
        return isThere.value();
    };
    CHECK(download("/list", folder.Path() / "list"));
    CHECK(download("/list", folder.Path() / "list"));
    CHECK(requests == 1);
    CHECK_FALSE(download("/nothing", folder.Path() / "nothing"));
    CHECK_FALSE(std::filesystem::exists(folder.Path() / "nothing"));
    const auto reports = host.TakeTexts();
    CHECK(reports.back().find("download_error") != std::string::npos);
}

} // namespace shell
