#include "core/ApplicationUtils.h"
#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/events_core/EventsRun.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

using namespace services;

namespace
{

using Kind = Fault::Kind;

} // namespace

TEST_CASE("EventsCore: events start when all that they wait for has come, once and for all")
{
    EventsRun run;
    const auto inSeconds = [](int seconds) { return core::ToUnixTimestamp(core::VTime::Now()) + seconds; };
    run.SetEvent(1);
    run.SetEvent(2, {{3, 2}});
    run.SetEvent(3, {{1, inSeconds(10)}});
    run.SetEvent(4, {{4, 2}, {5, 0}});
    run.SetEvent(5, {{5, 0}, {100, 0}});
    run.SetEvent(6, {{42, 7}});
    for (const std::uint32_t id : {1, 2, 3, 4, 5, 6})
        run.SetPackage(id, 1, fmt::format("Content {}", id));
    run.Begin();
    run.Host.Run(1);
    CHECK(run.TakeNotes() ==
          "started 1, started 6, Success 1, Success 2, Success 3, Success 4, Success 5, Success 6");
    CHECK(run.Type->Open(1) == "Content 1");
    run.Game.FinishLevel();
    run.Game.FinishTutorial();
    CHECK(run.TakeNotes() == "");
    run.Game.FinishLevel();
    CHECK(run.TakeNotes() == "started 2");
    run.Game.BeginSession();
    CHECK(run.TakeNotes() == "started 4");
    run.Host.Run(10);
    CHECK(run.TakeNotes() == "started 3");

    platform::Application::Current().SetNetwork(false);
    run.Begin();
    CHECK(run.TakeNotes() == "Success 1, Success 2, Success 3, Success 4, Success 5, Success 6");
    CHECK(run.Type->Open(3) == "Content 3");
    CHECK_FALSE(run.Type->Open(5));
    run.Host.Run(100);
    CHECK(run.TakeNotes() == "finished 1, finished 6, finished 2, finished 4, finished 3");
    run.Begin();
    run.Host.Run(100);
    CHECK(run.TakeNotes() == "Success 5");

    SubControllerStartConditions::Configured unknown;
    CHECK(run.Controller->StartConditions.GetConditions({{42, 7}, {5, 0}}, &unknown).size() == 1);
    CHECK(unknown == SubControllerStartConditions::Configured{{42, 7}});
}

TEST_CASE("EventsCore: a game may begin without the events of last time")
{
    EventsRun run;
    run.SetPackage(1, 1, "Content");
    run.SetEvent(1);
    run.Begin();
    run.Host.Run(1);
    run.TakeNotes();
    run.Game.ClearsCachedConfig = true;
    run.Begin();
    CHECK(run.TakeNotes() == "");
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "Success 1");
}

TEST_CASE("EventsCore: the same events in another order are nothing new")
{
    EventsRun run;
    for (const std::uint32_t id : {1, 2})
    {
        run.SetPackage(id, 1, "Content");
        run.SetEvent(id);
    }
    run.Begin();
    const auto stored = [&]
    {
        run.Host.Run(1);
        platform::Bytes bytes;
        const auto folder = core::ApplicationUtils::OpsResources() / EventsCoreAnalytics::ModuleFolder;
        REQUIRE_FALSE(run.Files->Read(folder / "master_config", bytes));
        return bytes;
    };
    const platform::Bytes before = stored();
    run.SetEvent(1); // the last one now
    run.Game.BeginSession();
    CHECK(stored() == before);
}

TEST_CASE("EventsCore: an entry that says nothing of its event holds up no other")
{
    EventsRun run;
    run.All.Events.SetEvent({});
    run.SetEvent(1);
    run.SetPackage(1, 1, "Content");
    run.Begin();
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "started 1, Success 1");
    CHECK(std::ranges::any_of(run.Host.TakeTexts(), [](const std::string& text)
        { return text.find(R"("reason":"invalid_value","message":"event's meta is null")") != text.npos; }));
}

TEST_CASE("EventsCore: a package comes from any mirror that has a whole one")
{
    struct Case
    {
        std::string_view Name;
        Fault First, Second;
        std::string_view Notes;
    };
    const Case cases[] = {
        {"all is well", {}, {}, "Success 1"},
        {"the first one fails", {Kind::Status, 500}, {}, "Success 1"},
        {"the first one lies", {Kind::Byte}, {}, "Success 1"},
        {"the first one is silent", {Kind::Delay, 1e4}, {}, "Success 1"},
        {"both lie", {Kind::Byte}, {Kind::Byte}, "BadFile 1"},
        {"both fail", {Kind::Cut}, {Kind::Status, 404}, "Error 1"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        EventsRun run;
        run.SetEvent(1, {{100, 0}});
        run.SetPackage(1, 1, "Content");
        run.All.Server.SetFault("/events/first", c.First);
        run.All.Server.SetFault("/events/second", c.Second);
        run.Begin();
        const auto hurry = [&]
        {
            const auto& config = run.Controller->MasterConfig.CurrentMasterConfig();
            run.Controller->Packages.RequestForceLastAttempt(config.Content.at(0).Packages.at(0));
        };
        run.Host.Run(1);
        for (int mirror = 0; mirror < 2; ++mirror)
        {
            hurry();
            run.Host.Run(181);
        }
        CHECK(run.TakeNotes() == c.Notes);

        run.All.Server.SetFault("/events/first", {});
        run.Game.BeginSession();
        run.Host.Run(1);
        CHECK(run.TakeNotes() == (c.Notes == "Success 1" ? "" : "Success 1"));
    }
}

TEST_CASE("EventsCore: a newer package is in use from the next start on")
{
    EventsRun run;
    run.SetEvent(1);
    run.SetPackage(1, 1, "old");
    run.Begin();
    run.Host.Run(1);
    run.SetPackage(1, 2, "new");
    run.Game.BeginSession();
    run.Host.Run(1);
    CHECK(run.Type->Open(1) == "old");
    platform::Application::Current().SetNetwork(false);
    run.Begin();
    CHECK(run.Type->Open(1) == "new");
}

TEST_CASE("EventsCore: whenever the program ends, an event opens again without a network")
{
    for (int changes = 0;; ++changes)
    {
        CAPTURE(changes);
        EventsRun run;
        run.SetEvent(1);
        run.SetPackage(1, 1, "old");
        run.Begin();
        run.Host.Run(0.3);
        const EventPlayRequest level{{TestEventType::TypeId, 1}};
        run.Controller->PublicApi.Levels.EventLevelCompleted(level, 60);
        platform::WorkQueues::Current().WaitForAll();

        run.Files->StopAfter(changes);
        run.SetPackage(1, 2, "new");
        run.Controller->PublicApi.Levels.EventLevelCompleted(level, 60);
        run.Game.BeginSession();
        run.Host.Run(0.3);
        run.Begin();
        run.Host.Run(0.3);
        run.End();
        const bool hasStopped = run.Files->HasStopped();
        run.Files->Restart();
        platform::Application::Current().SetNetwork(false);
        run.Begin();
        const auto content = run.Type->Open(1);
        CHECK((content == "old" || content == "new"));
        CHECK(run.Type->FinishedLevels(1) >= 1);
        if (hasStopped) continue;
        CHECK(content == "new");
        CHECK(run.Type->FinishedLevels(1) == 2);
        break;
    }
}

TEST_CASE("EventsCore: a package is always the version that it is taken for")
{
    EventsRun run;
    engine::Random chance(24);
    std::array<std::uint32_t, 3> versions{};
    const auto textOf = [](std::uint32_t id, std::uint32_t version)
    { return fmt::format("{} v{}", id, version); };
    const auto publish = [&](std::uint32_t id)
    { run.SetPackage(id, ++versions[id], textOf(id, versions[id])); };
    const auto countNewest = [&]
    {
        int newest = 0;
        SubControllerPackages& packages = run.Controller->Packages;
        for (std::uint32_t id = 0; id < versions.size(); ++id)
            for (std::uint32_t version = 1; version <= versions[id]; ++version)
            {
                if (!packages.IsPackageDownloaded({EventPackageType::Resources, id, version}, true)) continue;
                newest += version == versions[id];
                const auto bundle = packages.GetBundle(EventPackageType::Resources, id, id);
                REQUIRE(bundle);
                CHECK(bundle->Load<std::string>("Content") == textOf(id, version));
            }
        return newest;
    };
    const auto restart = [&](int changes)
    {
        run.End();
        run.Files->Restart();
        if (changes > 0) run.Files->StopAfter(changes);
        run.Begin();
    };
    for (const std::uint32_t id : {0, 1, 2})
    {
        publish(id);
        run.SetEvent(id);
    }
    run.Begin();
    for (int step = 0; step < 300; ++step)
    {
        switch (chance.Index(6))
        {
        case 0:
        case 1:
            publish(std::uint32_t(chance.Index(3)));
            run.Game.BeginSession();
            break;
        case 2:
            run.Files->StopAfter(int(chance.Index(12)));
            break;
        case 3:
            restart(int(chance.Index(12)));
            break;
        case 4:
            run.Files->SetFault(
                [isFaulty = chance.Index(2) == 0, number = 0](auto, const auto&) mutable
                {
                    const bool fails = isFaulty && ++number % 5 == 0;
                    return fails ? std::make_error_code(std::errc::io_error) : std::error_code();
                });
            break;
        case 5:
            run.All.Server.SetFault("/events/first", {chance.Index(2) == 0 ? Kind::Byte : Kind::None});
            break;
        }
        run.Host.Run(0.1);
        if (!run.Files->HasStopped()) countNewest();
    }
    run.Files->SetFault(nullptr);
    run.All.Server.SetFault("/events/first", {});
    restart(0);
    run.Host.Run(1);
    restart(0); // now what has waited is in use
    CHECK(countNewest() == 3);
    run.Host.TakeErrors();
}

TEST_CASE("EventsCore: each event ends once, when the clock says so")
{
    EventsRun run;
    run.SetEvent(1);
    run.SetPackage(1, 1, "Content");
    run.Begin();
    run.Host.Run(1);
    run.TakeNotes();
    const engine::DateTime start = core::VTime::Now();
    const auto setClock = [&](double seconds) { run.Host.Time.SetUtcNow(start.AddSeconds(seconds)); };
    SUBCASE("it is set back")
    {
        run.Host.Run(90);
        setClock(50);
        run.Host.Run(40);
        CHECK(run.TakeNotes() == "");
        run.Host.Run(20);
    }
    SUBCASE("it is set forward")
    {
        setClock(100);
        run.Host.Frames();
    }
    SUBCASE("the player is away meanwhile")
    {
        run.End();
        setClock(1000);
        run.Begin();
    }
    CHECK(run.TakeNotes().find("finished 1") != std::string::npos);
    setClock(0);
    run.Begin();
    run.Host.Run(200);
    CHECK(run.TakeNotes() == "");
}

TEST_CASE("EventsCore: what was wrong with a configuration ends with the next good one")
{
    EventsRun run;
    run.SetPackage(1, 1, "Content");
    run.SetEvent(1);
    run.Begin();
    run.Host.Run(1);
    run.TakeNotes();

    SUBCASE("the stored one is damaged")
    {
        const auto file = core::ApplicationUtils::OpsResources() / "com.vellmont.events.core/master_config";
        run.Files->Write(file, platform::Bytes{1, 2, 3});
        run.Begin();
        run.Host.Run(1);
        CHECK(run.TakeNotes() == "Success 1");
        run.Begin();
        CHECK(run.TakeNotes() == "Success 1");
    }
    SUBCASE("the server had none")
    {
        run.All.Events.SetError("in repair");
        run.Begin();
        CHECK(run.TakeNotes() == "Success 1");
        run.Host.Run(1);
        run.All.Events.SetError("");
        run.SetEvent(2);
        run.SetPackage(2, 1, "Content");
        run.Game.BeginSession();
        run.Host.Run(1);
        CHECK(run.TakeNotes() == "started 2, Success 2");
    }
    SUBCASE("it had the wrong checksum")
    {
        MasterConfigEvent event = run.Controller->MasterConfig.CurrentMasterConfig().Content.at(0);
        event.Meta.EventId = 2;
        event.Packages[0].PackageId = 2;
        event.Packages[0].Crc += 1;
        run.All.Events.SetEvent(event);
        run.Begin();
        run.Host.Run(1);
        CHECK(run.TakeNotes() == "Success 1, started 2, BadFile 2");
        event.Packages[0].Crc -= 1;
        run.All.Events.SetEvent(event);
        run.Game.BeginSession();
        run.Host.Run(1);
        run.Game.BeginSession();
        run.Host.Run(1);
        CHECK(run.TakeNotes().find("Success 2") != std::string::npos);
    }
}

TEST_CASE("EventsCore: what the server is told of the player")
{
    EventsRun run;
    run.SetEvent(3);
    run.SetEvent(5);
    run.Begin();
    run.Host.Run(1);
    run.Game.BeginSession();
    run.Host.Run(1);
    const platform::WebHeaders headers = run.All.Events.LastHeaders();
    const auto sent = [&](const std::string& name)
    {
        const auto found = headers.find(name);
        return found == headers.end() ? "missing" : found->second;
    };
    CHECK(sent("x-vell-module-version") == "1.6.1");
    CHECK(sent("x-vell-ab") == "first:a,second:b");
    CHECK(sent("x-vell-cached") == "3,5");
    CHECK(sent("x-vell-banner-type") == "standard");
    CHECK(sent("x-vell-submodule-version") == "test=1.0");
}

TEST_CASE("EventsCore: new events of some kinds wait until they are allowed again")
{
    EventsRun run;
    run.SetEvent(1, {{3, 1}}); // after a level
    run.Begin();
    run.Host.Run(1);
    run.TakeNotes();
    const auto& events = run.Controller->PublicApi.Events;
    events.SetSubsDisabledNewEventsState({TestEventType::TypeId, 8}, false);
    run.Game.FinishLevel();
    run.Host.Run(1);
    CHECK(run.TakeNotes() == "");
    events.SetSubsDisabledNewEventsState({8, TestEventType::TypeId}, true);
    CHECK(run.TakeNotes() == "started 1");
}

TEST_CASE("EventsCore: a game may tell event types more of a level")
{
    EventsRun run;
    run.Begin();
    const auto& levels = run.Controller->PublicApi.Levels;
    levels.AnyLevelCompleted({.AdditionalSubsData = {{8, std::string("for others")},
                                  {TestEventType::TypeId, std::string("three gammons")}}});
    EventPlayRequest request{{TestEventType::TypeId, 1}};
    request.AdditionalSubData = std::string("gave up");
    levels.EventLevelLose(request, 60);
    CHECK(run.TakeNotes() == "three gammons, gave up");
}

TEST_CASE("EventsCore: switched off, there are no events")
{
    EventsRun run;
    run.Config.Receive({{"events_core_enabled", 0}});
    run.SetEvent(1);
    run.Begin();
    run.Controller->PublicApi.Events.SetSubsDisabledNewEventsState({TestEventType::TypeId}, false);
    run.Host.Run(1);
    CHECK_FALSE(run.Controller->IsInitialized());
    CHECK(run.TakeNotes() == "");
    CHECK_FALSE(run.Controller->PublicApi.Events.TryOpenByDeeplink("app://preparation?eventid=1"));

    run.Config.Receive({{"events_core_enabled", 1}});
    run.Controller->Initialize();
    run.Host.Run(1);
    CHECK(run.TakeNotes().starts_with("started 1")); // nothing was heard while it was off
}

} // namespace modules::events_core
