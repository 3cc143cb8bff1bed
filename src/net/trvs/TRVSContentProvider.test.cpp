#include "net/trvs/TRVSContentProvider.h"

#include "core/bundles/PackBundle.h"
#include "net/NetworkRun.h"
#include "persistence/crypto/CrcCalculator.h"

#include <fmt/ranges.h>

namespace net
{

namespace
{

std::string TrvsBundle(const std::string& title)
{
    const auto bytes = core::PackBundle({{"Title.txt", title}});
    return {bytes.begin(), bytes.end()};
}

/// Two hosts, "/a/" and "/b/".
struct TrvsRun : NetworkRun
{
    TrvsRun()
    {
        Server.Server.Get("/.*",
            [this](const httplib::Request& request, httplib::Response& response)
            {
                std::lock_guard lock(m_mutex);
                ++m_requestCount;
                const auto bundle = m_bundles.find(request.path);
                if (request.path.starts_with("/a/") && HostAStatus != 0)
                    response.status = HostAStatus;
                else if (bundle == m_bundles.end())
                    response.status = 404;
                else
                    response.set_content(bundle->second, "application/zip");
            });
        Restart();
    }

    void Restart()
    {
        Provider.reset();
        Provider =
            std::make_unique<TRVSContentProvider>(Network, persistence::FileDataType::OpsContent, "awards");
    }
    void Serve(const std::string& path, std::string content)
    {
        std::lock_guard lock(m_mutex);
        m_bundles[path] = std::move(content);
    }
    int TakeRequestCount()
    {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_requestCount, 0);
    }

    /// Notes what its callbacks get.
    TRVSContentRequest Request(std::string name = "")
    {
        return {
            .OnSuccess = [this, name](const std::shared_ptr<core::ContentBundle>& bundle)
            { Notes.push_back(name + bundle->Load<std::string>("Title").value()); },
            .OnFailed = [this, name] { Notes.push_back(name + "failed"); },
            .CdnCollection = {Server.At("/a/"), Server.At("/b/")},
            .OnCached = [this, name] { Notes.push_back(name + "cached"); },
            .RetryDelays = {},
        };
    }
    std::string Run(const TRVSContentRequest& request, const std::string& path = "x/y/z.bundle")
    {
        Provider->RequestContent(path, request);
        return Take();
    }
    std::string Take()
    {
        Host.Run(1);
        return fmt::format("{}", fmt::join(std::exchange(Notes, {}), ", "));
    }
    std::vector<std::string> FilesIn(const std::string& folder = "")
    {
        return Files->List("/data/VellmontData/resources/ops/com.vellmont.trvs/awards" + folder);
    }

    VNetwork Network{App, Config};
    std::unique_ptr<TRVSContentProvider> Provider;
    std::vector<std::string> Notes;
    /// In place of what host a has.
    std::atomic<int> HostAStatus = 0;

private:
    std::mutex m_mutex;
    std::map<std::string, std::string> m_bundles;
    int m_requestCount = 0;

public:
    platform::LocalServer Server; // last member: its threads use all others
};

using Texts = std::vector<std::string>;

} // namespace

TEST_CASE("TRVS: a bundle is downloaded once, also for the next run")
{
    TrvsRun run;
    run.Serve("/a/x/y/z.bundle", TrvsBundle("first"));
    run.Provider->RequestContent("x/y/z.bundle", run.Request("1 "));
    CHECK(run.Run(run.Request("2 ")) == "1 cached, 2 cached, 1 first, 2 first");
    CHECK(run.Run(run.Request()) == "first");
    run.Restart();
    CHECK(run.Run(run.Request()) == "first");
    CHECK(run.TakeRequestCount() == 1);
    CHECK(run.FilesIn("/x/y") == Texts{"z.bundle"});

    platform::Bytes index;
    REQUIRE_FALSE(run.Files->Read(
        "/data/VellmontData/resources/ops/com.vellmont.trvs/awards/trvs_content.data", index));
    CHECK(index == platform::Bytes{1, 1, 0, 1, 0, 19, 0, 0, 0, 5, 0, 24, 0, 0, 0, 16, 0, 0, 0, 1, 1, 1, 209,
                       208, 1, 1, 0, 12, 0, 'x', '/', 'y', '/', 'z', '.', 'b', 'u', 'n', 'd', 'l', 'e'});

    run.Provider->InvalidateContent("x/y/z.bundle");
    run.Host.Frames();
    CHECK(run.FilesIn() == Texts{"trvs_content.data"});
    CHECK_FALSE(run.Files->IsFolder("/data/VellmontData/resources/ops/com.vellmont.trvs/awards/x"));
    CHECK(run.Run(run.Request()) == "cached, first");
    CHECK(run.TakeRequestCount() == 1);
}

TEST_CASE("TRVS: the next host is asked when a bundle is missing or damaged")
{
    struct Case
    {
        std::string_view Name;
        std::string First, Second;
        bool CacheAvailable;
        std::string_view Expected;
    };
    const std::string good = TrvsBundle("good");
    const std::string other = TrvsBundle("other");
    const Case cases[] = {
        {"missing at the first", "", good, true, "cached, good"},
        {"another one at the first", other, good, true, "cached, good"},
        {"another one, in memory", other, good, false, "good"},
        {"another one everywhere", other, other, true, "failed"},
        {"missing everywhere", "", "", false, "failed"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        TrvsRun run;
        if (!c.First.empty()) run.Serve("/a/x/y/z.bundle", c.First);
        if (!c.Second.empty()) run.Serve("/b/x/y/z.bundle", c.Second);
        auto request = run.Request();
        request.CacheAvailable = c.CacheAvailable;
        request.Crc = persistence::CrcCalculator::GetCrc(platform::Bytes(good.begin(), good.end()));
        CHECK(run.Run(request) == c.Expected);
        const bool isCached = c.Expected.starts_with("cached");
        CHECK(run.FilesIn("/x/y").size() == (isCached ? 1 : 0));
        CHECK(run.Provider->CacheController.ContentCached("x/y/z.bundle") == isCached);
        for (const std::string& report : run.TakeReports())
            CHECK(report.starts_with("trvs_crcfail"));
    }
}

TEST_CASE("TRVS: an answer without a bundle isn't kept as one, and the next host is asked")
{
    for (const int status : {200, 204, 302, 304})
        for (const bool isForCacheAlone : {false, true})
        {
            CAPTURE(status);
            CAPTURE(isForCacheAlone);
            TrvsRun run;
            run.HostAStatus = status;
            run.Serve("/b/x/y/z.bundle", TrvsBundle("second"));
            auto request = run.Request();
            if (isForCacheAlone) request.OnSuccess = nullptr;
            CHECK(run.Run(request) == (isForCacheAlone ? "cached" : "cached, second"));
            CHECK(run.TakeRequestCount() == 2);
            CHECK(run.Run(run.Request()) == "second");
            run.TakeReports();
        }
}

TEST_CASE("TRVS: what is no bundle is fetched anew")
{
    TrvsRun run;
    run.Serve("/a/x/y/z.bundle", "no bundle");
    run.Serve("/b/x/y/z.bundle", TrvsBundle("good"));
    CHECK(run.Run(run.Request()) == "cached, cached, good");
    REQUIRE_FALSE(run.Files->Write(run.Provider->CacheController.GetContentAbsolutePath("x/y/z.bundle"), {}));
    run.Serve("/a/x/y/z.bundle", TrvsBundle("new"));
    CHECK(run.Run(run.Request()) == "cached, new");
}

TEST_CASE("TRVS: who doesn't want the bundle itself only has it cached")
{
    TrvsRun run;
    run.Serve("/a/x/y/z.bundle", TrvsBundle("first"));
    auto silent = run.Request();
    silent.OnSuccess = {};
    CHECK(run.Run(silent) == "cached");

    // The second one joins a download into memory, and has it cached after all.
    run.Serve("/a/other", TrvsBundle("other"));
    auto inMemory = run.Request("1 ");
    inMemory.CacheAvailable = false;
    run.Provider->RequestContent("other", inMemory);
    CHECK(run.Run(run.Request("2 "), "other") == "1 cached, 2 cached, 1 other, 2 other");
    CHECK(run.FilesIn() == Texts{"other", "trvs_content.data"});
}

TEST_CASE("TRVS: who begins to wait for a bundle that is cached ahead hears within seconds")
{
    TrvsRun run;
    platform::Application::Current().SetNetwork(false);
    auto ahead = run.Request("1 ");
    ahead.OnSuccess = {};
    ahead.RetryDelays = {60, 120};
    CHECK(run.Run(ahead) == "");
    run.Provider->RequestContent("x/y/z.bundle", run.Request("2 "));
    run.Provider->ForceUseLastAttemptRequestContent("x/y/z.bundle");
    CHECK(run.Take() == "1 failed, 2 failed");
}

TEST_CASE("TRVS: requests that can't succeed")
{
    TrvsRun run;
    auto withoutHosts = run.Request();
    withoutHosts.CdnCollection = {};
    std::vector<std::uint64_t> ids;
    withoutHosts.OnRegister = [&](std::uint64_t id) { ids.push_back(id); };
    CHECK(run.Run(withoutHosts) == "failed");
    for (const char* path : {"", "/x", "../x", "x/../../y", "x//y", "x\\y", "."})
    {
        CAPTURE(path);
        CHECK(run.Run(withoutHosts, path) == "failed");
        CHECK(run.TakeReports().size() == 1);
    }
    CHECK(ids == std::vector<std::uint64_t>{1, 2, 3, 4, 5, 6, 7, 8});
}

} // namespace net
