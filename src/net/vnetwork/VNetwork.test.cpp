#include "net/vnetwork/VNetwork.h"

#include "net/NetworkRun.h"

namespace net
{

namespace
{

using Reason = VNetworkRequestFailedReason;

/// Answers "/STATUS" with this status, and "/late/SECONDS" so much later.
struct VNetworkRun : NetworkRun
{
    explicit VNetworkRun(int limit = 7, nlohmann::json config = nullptr)
        : NetworkRun(std::move(config)), Network(App, Config, limit)
    {
        Server.Server.Get(R"(/(\d+))",
            [this](const httplib::Request& request, httplib::Response& response)
            {
                response.status = std::stoi(request.matches[1]);
                response.set_content("content", "text/plain");
                std::lock_guard lock(m_mutex);
                LastHeaders = request.headers;
            });
        Server.Server.Get(R"(/late/(.+))",
            [](const httplib::Request& request, httplib::Response& response)
            {
                engine::Host& host = engine::Host::Current();
                const auto number = std::stoull(request.get_header_value("x-transfer-number"));
                host.Outstanding().Hold(number, host.WorldClock().Seconds() + std::stod(request.matches[1]));
                response.set_content("late", "text/plain");
            });
    }

    /// Notes each call that its callbacks get, with the seconds that have passed.
    VNetworkRequestModel Model(std::string_view path, std::string name = "")
    {
        const auto failed = [this, name](std::string_view what)
        {
            return [this, name, what](const VNetworkRequestFailedResult& result)
            { Note(fmt::format("{}{} {}", name, what, engine::NameOf(result.Reason))); };
        };
        return {.Url = Server.At(path),
            .OnSuccess = [this, name](const VNetworkRequestSucceedResult& result)
            { Note(fmt::format("{}done {}", name, result.ResponseCode)); },
            .OnFailed = failed("failed"),
            .RetryDelays = {1, 2},
            .OnFailedAttempt = failed("attempt")};
    }
    void Note(const std::string& what) { Notes.push_back(fmt::format("{} {}", Host.Time.Seconds(), what)); }
    std::vector<std::string> TakeNotes() { return std::exchange(Notes, {}); }

    httplib::Headers LastHeaders;
    std::vector<std::string> Notes;
    VNetwork Network;

private:
    std::mutex m_mutex; // some requests run at once

public:
    platform::LocalServer Server; // last member: its threads use all others
};

using Texts = std::vector<std::string>;

} // namespace

TEST_CASE("VNetwork: what is tried again, and when")
{
    struct Case
    {
        std::string_view Path;
        bool InternetCheck;
        Texts Expected;
    };
    const Texts givenUpAtOnce = {"0.015625 attempt ResponseCode", "0.015625 failed ResponseCode"};
    const Texts triedThrice = {"0.015625 attempt ResponseCode", "1.046875 attempt ResponseCode",
        "3.078125 attempt ResponseCode", "3.078125 failed ResponseCode"};
    const Case cases[] = {
        {"/200", true, {"0.015625 done 200"}},
        {"/304", true, {"0.015625 done 304"}},
        {"/404", true, givenUpAtOnce},
        {"/408", true, triedThrice},
        {"/503", true, triedThrice},
        {"/503", false, givenUpAtOnce},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Path);
        VNetworkRun run;
        auto model = run.Model(c.Path);
        model.InternetCheck = c.InternetCheck;
        CHECK(run.Network.Get(model) == 1);
        CHECK(run.Notes.empty());
        run.Host.Run(4);
        CHECK(run.TakeNotes() == c.Expected);
    }
}

TEST_CASE("VNetwork: who waits for a slot goes by priority, the newest first")
{
    VNetworkRun run(1);
    run.Network.Get(run.Model("/late/1", "first "));
    for (const auto& [name, priority] : {std::pair("a ", 0), {"b ", 5}, {"c ", 5}, {"d ", 1}})
    {
        auto model = run.Model("/200", name);
        model.Priority = priority;
        run.Network.Get(model);
    }
    run.Host.Run(2);
    CHECK(run.TakeNotes() == Texts{"1 first done 200", "1.015625 c done 200", "1.03125 b done 200",
                                 "1.046875 d done 200", "1.0625 a done 200"});
}

TEST_CASE("VNetwork: without a network everybody hears, also those who wait")
{
    VNetworkRun run(1);
    auto running = run.Model("/late/1", "running ");
    running.InternetCheck = false;
    run.Network.Get(running);
    run.Network.Get(run.Model("/200", "b "));
    auto last = run.Model("/200", "c ");
    last.RetryDelays = {};
    run.Network.Get(last);
    platform::Application::Current().SetNetwork(false);
    CHECK(run.Notes.empty());
    run.Host.Run(1);
    CHECK(run.TakeNotes() == Texts{"0.015625 running attempt ConnectionError",
                                 "0.015625 running failed ConnectionError", "0.015625 c attempt NoInternet",
                                 "0.015625 c failed NoInternet", "0.015625 b attempt NoInternet"});

    run.Network.Get(last);
    CHECK(run.TakeNotes() == Texts{"1 c attempt NoInternet", "1 c failed NoInternet"});
    platform::Application::Current().SetNetwork(true);
    run.Host.Run(1);
    CHECK(run.TakeNotes() == Texts{"1.046875 b done 200"});
}

TEST_CASE("VNetwork: a request can be aborted, or hurried, wherever it is")
{
    struct Case
    {
        std::string_view Where;
        std::string_view Path;
        float Seconds;
        int Limit;
        Texts AfterHurry;
    };
    const Case cases[] = {
        {"running", "/late/1", 0.5, 7, {"1 done 200"}},
        {"waiting for its next attempt", "/503", 0.5, 7,
            {"0.515625 attempt ResponseCode", "0.515625 failed ResponseCode"}},
        {"waiting for a slot", "/503", 0.5, 1,
            {"1.015625 attempt ResponseCode", "1.015625 failed ResponseCode"}},
    };
    for (const Case& c : cases)
        for (const bool isAborted : {true, false})
        {
            CAPTURE(c.Where);
            CAPTURE(isAborted);
            VNetworkRun run(c.Limit);
            if (c.Limit == 1) run.Network.Get({.Url = run.Server.At("/late/1")});
            const auto id = run.Network.Get(run.Model(c.Path));
            run.Host.Run(c.Seconds);
            run.Notes.clear();
            if (isAborted)
                run.Network.Abort(id);
            else
                run.Network.ForceRunLastAttempt(id);
            run.Host.Run(5);
            CHECK(run.TakeNotes() == (isAborted ? Texts() : c.AfterHurry));
        }

    VNetworkRun run;
    auto model = run.Model("/404");
    std::uint64_t id = 0;
    model.OnFailedAttempt = [&](const auto&) { run.Network.Abort(id); };
    id = run.Network.Get(model);
    run.Host.Run(1);
    CHECK(run.Notes.empty());
    run.Network.Abort(99);
    run.Network.ForceRunLastAttempt(99);
}

TEST_CASE("VNetwork: a late answer ends the attempt")
{
    VNetworkRun run;
    auto model = run.Model("/late/3");
    model.TimeOutSeconds = 0.5;
    model.RetryDelays = {};
    run.Network.Get(model);
    run.Host.Running.GameTime().SetScale(0); // a game that stands still doesn't hold it up
    run.Host.Run(1);
    CHECK(run.TakeNotes() == Texts{"0.515625 attempt TimeOut", "0.515625 failed TimeOut"});
}

TEST_CASE("VNetwork: no answer is late because the player was away")
{
    VNetworkRun run;
    auto model = run.Model("/late/3");
    model.TimeOutSeconds = 5;
    run.Network.Get(model);
    run.Host.Run(1);
    run.Host.Time.Advance(10 * 86'400);
    run.Host.Run(1);
    const Texts notes = run.TakeNotes();
    REQUIRE(notes.size() == 1);
    CHECK(notes[0].ends_with(" done 200"));
}

TEST_CASE("VNetwork: the program's own headers go along, and those that can't be sent are reported")
{
    VNetworkRun run;
    auto model = run.Model("/200");
    model.Headers = {{"", "no name"}, {"User-Agent", "mine"}};
    run.Network.Get(model);
    run.Host.Frames();
    CHECK(run.TakeNotes() == Texts{"0.015625 done 200"});
    CHECK(run.TakeReports() ==
          Texts{R"(game_handled_exception {"module":"vnetwork","version":"2.2.0","source":")" + model.Url +
                R"-(","reason":"invalid_value","object":"''","message":"invalid header (client)"})-"});
    const auto sent = [&](const char* name)
    {
        CHECK(run.LastHeaders.count(name) == 1);
        return run.LastHeaders.find(name)->second;
    };
    CHECK(sent("user-agent") == run.App.Vaid() + "/1.0.0");
    CHECK(sent("x-vell-vaid") == run.App.Vaid());
    CHECK(sent("x-vell-vuid") == run.App.Vuid());
    CHECK(sent("connection") == "keep-alive");
    CHECK(sent("keep-alive") == "timeout=600, max=1000");

    model.Headers = {{"connection", "close"}};
    run.Network.Get(model);
    run.Host.Frames();
    CHECK(run.LastHeaders.count("keep-alive") == 0);
    run.TakeNotes();

    for (const std::optional<std::string>& refused : {std::optional<std::string>(), {"secret\n"}})
    {
        model.Headers = {{"token", refused}};
        run.Network.Get(model);
        CHECK(run.TakeNotes() == Texts{"0.03125 attempt InvalidHeaders", "0.03125 failed InvalidHeaders"});
        const auto reports = run.TakeReports();
        REQUIRE(reports.size() == 1);
        CHECK(reports[0].find("secret") == std::string::npos);
    }
}

TEST_CASE("VNetwork: a phone that can't tell its ids gets what needs none")
{
    VNetworkRun run;
    const auto fail = [](const platform::JavaArguments&) -> platform::JavaValue
    { throw platform::JavaException("broken"); };
    run.Phone->AddMethods("com.vellmont.identification.engine.IdentificationPlugin",
        {{"GetVellAppId", fail}, {"GetVuid", fail}});
    run.Network.Get(run.Model("/200"));
    run.Host.Run(1);
    CHECK(run.TakeNotes() == Texts{"0.015625 done 200"});
    CHECK(run.Host.TakeErrors().size() == 2);
}

TEST_CASE("VNetwork: where the content of an answer goes")
{
    VNetworkRun run;
    const auto contentOf = [](const std::shared_ptr<DownloadHandler>& handler)
    { return handler ? std::string(handler->Data.begin(), handler->Data.end()) : "none"; };
    std::vector<std::string> contents;
    const auto get = [&](std::string_view path, bool keepsBody, DownloadHandlerProvider provider)
    {
        run.Network.Get({.Url = run.Server.At(path),
            .DownloadHandlerProvider = std::move(provider),
            .OnSuccess = [&](const auto& result) { contents.push_back(contentOf(result.DownloadHandler)); },
            .OnFailed = [&](const auto& result) { contents.push_back(contentOf(result.DownloadHandler)); },
            .DisposeDownloadHandlerAfterSuccess = !keepsBody,
            .RetryDelays = {0},
            .DisposeDownloadHandlerAfterFailByProtocol = !keepsBody});
        run.Host.Run(0.1);
        return std::exchange(contents, {});
    };
    const auto buffer = VNetworkDownloadHandlerProviders::BufferHandlerProvider();
    CHECK(get("/200", true, buffer) == Texts{"content"});
    CHECK(get("/200", true, {}) == Texts{"content"});
    CHECK(get("/200", false, buffer) == Texts{"none"});
    CHECK(get("/404", true, buffer) == Texts{"content"});
    CHECK(get("/404", false, buffer) == Texts{"none"});
    CHECK(get("/503", true, buffer) == Texts{"content"});

    const auto file = VNetworkDownloadHandlerProviders::FileHandlerProvider("/data/pages/one");
    CHECK(get("/404", true, file) == Texts{"content"});
    CHECK_FALSE(run.Files->IsFile("/data/pages/one"));
    CHECK(get("/200", true, file) == Texts{""});
    CHECK(run.Files->IsFile("/data/pages/one"));

    CHECK(get("/200", true, [] { return nullptr; }) == Texts{"none"});
    CHECK(get("/200", true,
              []() -> std::shared_ptr<DownloadHandler> { throw std::runtime_error("no place"); }) ==
          Texts{"none"});
    CHECK(run.Host.TakeErrors().size() == 1);
}

TEST_CASE("VNetwork: answers that can't be stored are reported and tried again as the configuration says")
{
    for (const auto& [settings, reports, attempts] : {std::tuple(3, 3, 3), {2, 1, 1}, {1, 0, 3}, {0, 0, 1}})
    {
        CAPTURE(settings);
        VNetworkRun run;
        run.Config.Receive({{"vnetwork_settings", settings}});
        auto model = run.Model("/200");
        model.DownloadHandlerProvider = VNetworkDownloadHandlerProviders::FileHandlerProvider("/");
        run.Network.Get(model);
        run.Host.Run(4);
        CHECK(std::ssize(run.TakeReports()) == reports);
        CHECK(std::ssize(run.Notes) == attempts + 1);
        CHECK(run.Notes.back().ends_with("failed DataProcessingError"));
    }
}

TEST_CASE("VNetwork: nothing is sent before it is initialised")
{
    NetworkRun run;
    VNetwork network;
    CHECK(network.Get({.Url = "http://127.0.0.1:1/"}) == 0);
    network.Abort(1);
    network.ForceRunLastAttempt(1);
    network.Initialize(run.App, run.Config);
    CHECK(network.Post({.Url = "http://127.0.0.1:1/"}) == 1);
}

} // namespace net
