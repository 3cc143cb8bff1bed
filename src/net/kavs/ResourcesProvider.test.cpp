#include "net/kavs/KavsRun.h"

namespace net
{

using namespace services;

namespace
{

using Texts = std::vector<std::string>;
using Kind = Fault::Kind;

} // namespace

TEST_CASE("KAVS: resources are fetched once, and are there without a network")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.All.Kavs.SetResource("sub/b", "2");
    run.Get({"a", "sub/b", "a"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "0.0 got a=1, 0.1 got a=1 sub/b=2");
    CHECK(run.TakeRequests() == "0.0 api/v2/coord, 0.0 api/v2/content, 0.0 first/a, 0.0 first/sub/b");

    run.Restart();
    platform::Application::Current().SetNetwork(false);
    run.Get({"sub/b", "a"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "1.0 got sub/b=2 a=1");
}

TEST_CASE("KAVS: a damaged download comes from the next host, or later")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.All.Kavs.SetResource("b", "2");
    run.All.Kavs.SetResource("c", "3");
    run.SetFault("first/a", {Kind::Byte});
    run.SetFault("first/b", {Kind::Byte});
    run.SetFault("second/b", {Kind::Cut});
    run.Get({"a", "b", "c"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "0.1 got a=1, 0.1 got a=1 c=3, 0.1 failed b");
    const Texts reports = run.Host.TakeTexts();
    CHECK(std::ranges::count_if(
              reports, [](const auto& text) { return text.find("download_error") != text.npos; }) == 1);

    run.TakeRequests();
    run.Host.Run(29);
    run.SetFault("second/b", {});
    run.Host.Run(300);
    CHECK(run.TakeNotes() == "30.2 later b=2");
    CHECK(run.TakeRequests() == "30.1 api/v2/content, 30.1 first/b, 30.1 second/b");
}

TEST_CASE("KAVS: what is cached is compared with the service a moment later")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.All.Kavs.SetResource("b", "2");
    run.Get({"a", "b"});
    run.Host.Run(1);
    run.All.Kavs.SetResource("a", "changed");
    run.TakeNotes();
    run.TakeRequests();

    CHECK(run.Provider->GetResourcePath("a") == "/data/files/kavs_cache/a");
    run.Get({"a", "b"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "1.0 got a=1 b=2");
    CHECK(run.TakeRequests() == "1.1 api/v2/content, 1.1 first/a");
    run.Get({"a"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "2.0 got a=changed");

    // One half is there, the other isn't.
    run.All.Kavs.SetResource("c", "3");
    run.Get({"a", "c"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "3.0 got a=changed, 3.0 got a=changed c=3");
    CHECK_FALSE(run.Provider->GetResourcePath("none"));
}

TEST_CASE("KAVS: everybody who asks hears")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.Get({"a"});
    run.Get({"a"});
    run.Get({"none"});
    run.Get({"none", "a"});
    run.Host.Run(400);
    CHECK(run.TakeNotes() == "0.0 failed none, 0.0 failed none, 0.0 got a=1, 0.0 got a=1, 0.0 got a=1");
}

TEST_CASE("KAVS: nothing is there at once, and asks nobody")
{
    KavsRun run;
    run.Host.Frames();
    run.TakeRequests();
    run.Get({});
    run.Provider->GetResourcesPathsAsync({}, [&](const auto&) { run.Note("paths"); }, {});
    CHECK(run.TakeNotes() == "0.0 got, 0.0 paths");
    run.Host.Run(1);
    CHECK(run.TakeRequests() == "");
}

TEST_CASE("KAVS: a phone that can't tell its ids has the resources all the same")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.Phone->AddMethods("com.vellmont.identification.engine.IdentificationPlugin",
        {{"GetVellAppId", [](const platform::JavaArguments&) -> platform::JavaValue {
              throw platform::JavaException("broken");
          }}});
    run.Restart();
    run.Get({"a"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "0.0 got a=1");
    CHECK_FALSE(run.Host.TakeErrors().empty());
}

TEST_CASE("KAVS: the hosts are asked for until they are known")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.Host.Frames();
    run.TakeRequests();

    const auto fresh = std::make_shared<platform::MemoryFiles>();
    platform::SetFiles(fresh);
    run.SetFault("coord", {Kind::NoHosts});
    run.Restart();
    run.Host.Run(1100);
    CHECK(run.TakeRequests() == "0.0 api/v2/coord, 30.0 api/v2/coord, 90.0 api/v2/coord, 210.1 api/v2/coord, "
                                "450.1 api/v2/coord, 750.1 api/v2/coord, 1050.1 api/v2/coord");

    // A request begins anew with the shortest delay, and waits no longer than it may.
    run.Get({"a"});
    run.Host.Run(20);
    CHECK(run.TakeNotes() == "1110.0 failed a");
    run.SetFault("coord", {});
    run.Host.Run(50);
    CHECK(run.TakeNotes() == "1140.0 later a=1");
}

TEST_CASE("KAVS: a download without hosts fails, and is made up for when there are some")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.Host.Run(1);
    run.SetFault("coord", {Kind::NoHosts}); // in place of those of the last run
    run.SetFault("content", {Kind::Delay, 1});
    run.Restart();
    run.Get({"a"});
    run.Host.Run(2);
    CHECK(run.TakeNotes() == "2.0 failed a");
    run.SetFault("coord", {});
    run.Host.Run(40);
    CHECK(run.TakeNotes() == "33.0 later a=1");
}

TEST_CASE("KAVS: who asks again when a later try succeeds ends these tries")
{
    KavsRun run;
    run.SetFault("content", {Kind::Status, 500});
    run.All.Kavs.SetResource("a", "1");
    run.Provider->GetResourceAsBytesArray(
        "a", [](const auto&) {}, [&] { run.Note("failed"); },
        [&](const auto&)
        {
            run.Note("later");
            run.Get({"a"});
        });
    run.Host.Run(10);
    run.SetFault("content", {});
    run.Host.Run(800);
    CHECK(run.TakeNotes() == "0.0 failed, 30.1 later, 30.1 got a=1");
}

TEST_CASE("KAVS: without a network nothing is sent, and failures come at once")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.Host.Run(1);
    run.TakeRequests();
    platform::Application::Current().SetNetwork(false);
    run.Get({"a"});
    CHECK(run.TakeNotes() == "1.0 failed a");
    run.Host.Run(60);
    platform::Application::Current().SetNetwork(true);
    run.Host.Run(60);
    CHECK(run.TakeNotes() == "91.0 later a=1");
}

TEST_CASE("KAVS: which answers of the service are worth another try")
{
    struct Case
    {
        int Status;
        int RequestCount;
    };
    for (const Case& c : {Case{404, 1}, {304, 1}, {500, 6}, {403, 6}})
    {
        CAPTURE(c.Status);
        KavsRun run;
        run.Host.Frames();
        run.TakeRequests();
        run.SetFault("content", {Kind::Status, double(c.Status)});
        run.Get({"a"});
        run.Host.Run(800);
        CHECK(run.TakeNotes() == "0.0 failed a");
        const std::string requests = run.TakeRequests();
        CHECK(1 + std::ranges::count(requests, ',') == c.RequestCount);
    }
}

TEST_CASE("KAVS: four requests run at once, the others wait by their priority")
{
    KavsRun run;
    run.Host.Frames();
    run.SetFault("content", {Kind::Delay, 5});
    for (int i = 0; i < 9; ++i)
        run.Provider->GetResourceAsBytesArray(
            fmt::format("none{}", i), [](const auto&) {}, [&run, i] { run.Note(std::to_string(i)); }, {},
            i == 8 ? 1 : 0);
    run.Host.Run(9);
    CHECK(run.TakeNotes() == "5.0 0, 5.0 1, 5.0 2, 5.0 3");
    run.Host.Run(9);
    CHECK(run.TakeNotes() == "10.0 4, 10.0 5, 10.0 6, 10.0 8, 15.0 7");
}

TEST_CASE("KAVS: files by their paths")
{
    KavsRun run;
    run.All.Kavs.SetResource("a", "1");
    run.All.Kavs.SetResource("b", "2");
    const auto get = [&](std::vector<std::string> ids)
    {
        return run.Provider->GetResourcesPathsAsync(
            std::move(ids),
            [&](const auto& paths)
            { run.Note(fmt::format("got {}", fmt::join(std::views::keys(paths), " "))); },
            [&](const auto& failed) { run.Note(fmt::format("failed {}", fmt::join(failed, " "))); });
    };
    const auto handle = get({"a"});
    CHECK(handle->Id() == 1);
    const auto finished = handle->Finished.Subscribe([&] { run.Note("finished"); });
    const auto cached = handle->CachedStateChanged.Subscribe(
        [&](bool isCached) { run.Note(isCached ? "cached" : "not cached"); });
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "0.0 finished, 0.1 cached, 0.1 got a");
    get({"a", "b"});
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "1.1 got a b");
    CHECK(get({"a", "b"})->Id() == 3);
    CHECK(run.TakeNotes() == "2.0 got a b");

    run.Provider->InvalidateResource("a");
    get({"a"});
    CHECK(run.Notes.empty());
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "2.0 got a");

    run.Provider->InvalidateResource("a");
    run.Host.Frames();
    run.Files->SetFault(
        [](auto, const auto&) { return std::make_error_code(std::errc::no_space_on_device); });
    run.Provider->GetResourcePathAsync(
        "a", [&](const auto& path) { run.Note(path); }, [&] { run.Note("failed"); });
    run.Host.Run(10);
    CHECK(run.TakeNotes() == "3.1 failed");
    run.Host.TakeErrors();
}

} // namespace net
