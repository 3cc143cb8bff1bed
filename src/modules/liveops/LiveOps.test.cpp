#include "core/ApplicationUtils.h"
#include "engine/draw/Texture.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "modules/liveops/LiveOpsRun.h"
#include "modules/liveops/LiveOpsSubControllerNotifier.h"
#include "persistence/providers/FileDataProviders.h"
#include "services/AwardIds.h"

#include <doctest/doctest.h>

namespace modules::liveops
{

using namespace services;

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an event comes with its packages, and again from the disk alone")
{
    int requests = 0;
    All.Server.SetFaults(
        [&](const Request&)
        {
            ++requests;
            return Fault();
        });
    StartEvent();
    Begin();
    CHECK(IsReady());
    CHECK(State() == "Started");
    CHECK(requests == 6); // the list, the mirrors, four packages
    CHECK(All.LiveOps.LastQuery()["ab"] == "a&b");
    CHECK(LiveOpsLocalization::GetEventTitle().empty()); // there are no languages here

    SeeBanner();
    requests = 0;
    Begin();
    CHECK(IsReady());
    CHECK(requests == 1);
    CHECK(All.LiveOps.LastQuery()["cached"] == std::to_string(Event().Id()));
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: what a game may ask for when they begin")
{
    LiveOpsEventConfig event = MakeEvent();
    All.LiveOps.SetEvents({event});
    Begin();
    const std::string won = Event().Stages().LevelsProgress().Levels[0].LevelId;
    Win(won);
    event.updated_at = "2";
    event.level_pack->updated_at = "2100-01-01T00:00:00Z";
    All.LiveOps.SetEvents({event});
    Begin(); // the newer levels wait for the next start
    End();

    std::string app, notes;
    All.Server.SetFaults(
        [&](const Request& request)
        {
            if (request.Path == "/liveops/api/v1/event") app = request.Header("x-vell-vaid");
            return Fault();
        });
    LiveOpsInitializationData game{Game, Game, Game, Game, *Values, Game, Windows};
    game.AppId = 5;
    game.UpdateSavedConfig = true;
    game.InitializedCallback = [&] { notes += "ready "; };
    Controller = std::make_unique<LiveOpsController>(game);
    const auto updated = Controller->Events.SequenceUpdated.Subscribe(
        [&](const LiveOpsStageBasedProgress& levels, const LiveOpsSequence& newer)
        {
            CHECK(levels.GetLevel(won)->State == LiveOpsLevelState::Complete);
            CHECK(newer.Levels.size() == levels.Levels.size());
            notes += "new levels";
        });
    Controller->Initialize({});
    CHECK(notes == "ready ");
    CHECK(State() == "none");
    Host.Run(2);
    CHECK(notes == "ready new levels");
    CHECK(IsReady());
    CHECK(app == "5");
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: one asset comes out of a package, or the reason why not")
{
    StartEvent();
    Begin();
    const PackId pack{LiveOpsResourceType::ResourcePack, Event().Config().resource_pack->id};
    std::string answers;
    const auto load = [&](const PackId& from, const std::string& name)
    {
        Controller->Resources.LoadAssetAsync<engine::Colour>(from, name,
            [&](std::optional<engine::Colour> colour, const std::string& error)
            { answers += colour == Event().Resources().BundleData.EventTopColor ? "found" : error; });
        Host.Run(1);
        return std::exchange(answers, {});
    };
    CHECK(load(pack, "EventTopColor") == "found");
    CHECK(load(pack, "Nothing")
              .ends_with("Asset not exists in bundle. File: " + pack.ToString() + "; Asset: Nothing"));
    CHECK(load({pack.Type, 77}, "EventTopColor")
              .ends_with("AssetBundle file not exists. File: ResourcePack/77"));
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: pictures of levels are shared as long as anybody has them")
{
    std::string pvr("PVR\3\0\0\0\0", 8); // 4 x 4 pixels of ETC1
    for (const std::uint32_t number : {6u, 0u, 0u, 0u, 4u, 4u, 1u, 1u, 1u, 1u, 0u})
        pvr.append(reinterpret_cast<const char*>(&number), sizeof(number));
    pvr.append(8, 'p');
    All.LiveOps.SetPackage("map_levels.qpx",
        PackLevels({{"preview/1", pvr}, {"preview/2", "no picture"},
            {"LiveOpsSequence", engine::ReadAsset("packages/map_levels/LiveOpsSequence.json")}}));
    StartEvent();
    Begin();
    REQUIRE(IsReady());
    CHECK_FALSE(Event().GetSpriteFromLevelsPack("preview/2"));
    CHECK_FALSE(Event().GetSpriteFromLevelsPack("preview/3"));
    std::optional picture = Event().GetSpriteFromLevelsPack("preview/1");
    REQUIRE(picture);
    CHECK(picture->Size() == engine::Vector2{2, 2});
    const std::uint64_t edition = picture->Page().Edition();
    CHECK(Event().GetSpriteFromLevelsPack("preview/1")->Page().Edition() == edition);
    picture.reset();
    CHECK(Event().GetSpriteFromLevelsPack("preview/1")->Page().Edition() != edition);
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: a game may play a level in stages, and tells what helped in it")
{
    StartEvent();
    Begin();
    const std::string level = Event().Stages().LevelsProgress().Levels[0].LevelId;
    const auto state = [&] { return Event().Stages().LevelsProgress().GetLevel(level)->State; };
    TakeReports();
    Controller->Levels.OnLiveOpsLevelStarted(level, 2);
    Controller->Levels.OnLevelFinish(level, 60, {{"hint", "2"}, {"undo", "1"}}, 2, 0.5f);
    CHECK(state() == LiveOpsLevelState::Played);
    const std::vector<std::string> reports = TakeReports();
    const auto count = [&](const std::string& text)
    {
        return std::ranges::count_if(
            reports, [&](const std::string& report) { return report.find(text) != report.npos; });
    };
    CHECK(count(fmt::format(R"("level_id":"{}_2")", level)) == 2);
    CHECK(count(R"("boosters":"hint:2,undo:1")") == 1);
    Controller->Levels.OnLevelFinish(level, 60);
    CHECK(state() == LiveOpsLevelState::Complete);
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: mirrors that fail, lie or are silent cost only time")
{
    Fault fault;
    SUBCASE("one answers with an error")
    {
        fault = {Fault::Kind::Status, 500};
    }
    SUBCASE("one sends something else")
    {
        fault = {Fault::Kind::Byte};
    }
    SUBCASE("one breaks off")
    {
        fault = {Fault::Kind::Cut};
    }
    All.Server.SetFault("/liveops/first/", fault);
    StartEvent();
    Begin();
    CHECK_FALSE(IsReady());
    Host.Run(31);
    CHECK(IsReady());
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: a mirror that never answers is left after three minutes")
{
    All.Server.SetFault("/liveops/first/", {Fault::Kind::Delay, 1e6});
    StartEvent();
    Begin(170);
    CHECK_FALSE(IsReady());
    Host.Run(45);
    CHECK(IsReady());
}

TEST_CASE(
    "Live ops: whenever the program or the power ends, the next run has a whole event, with what was won")
{
    for (const bool isUpdate : {false, true})
        for (int changes = 0, isOver = false; !isOver; ++changes)
        {
            CAPTURE(isUpdate);
            CAPTURE(changes);
            const auto files = std::make_shared<platform::MemoryFiles>();
            LiveOpsEventConfig event;
            std::string won;
            {
                LiveOpsRun run(files);
                event = run.MakeEvent();
                if (isUpdate)
                {
                    run.All.LiveOps.SetEvents({event});
                    run.Begin(0.5);
                    won = run.Event().Stages().LevelsProgress().Levels[0].LevelId;
                    run.Win(won);
                    run.End();
                    event.updated_at = "2";
                    event.resource_pack->updated_at = event.level_pack->updated_at = "2100-01-01T00:00:00Z";
                }
                run.All.LiveOps.SetEvents({event});
                files->StopAfter(changes);
                run.Begin(1);
                run.Begin(1); // uses what came during the last one
                run.End();
                isOver = !files->HasStopped();
                run.Host.TakeErrors();
            }
            engine::Random chance{std::uint64_t(changes)};
            if (changes % 2 == 0)
                files->RestartWithoutPower(chance);
            else
                files->Restart();
            LiveOpsRun next(files);
            next.All.LiveOps.SetEvents({event});
            next.Begin(0.5);
            REQUIRE(next.IsReady());
            if (isUpdate)
                CHECK(next.Event().Stages().LevelsProgress().GetLevel(won)->State ==
                      LiveOpsLevelState::Complete);
            next.Begin(0.5);
            const PackId levels{LiveOpsResourceType::LevelsPack, event.level_pack->id};
            CHECK(next.Controller->Resources.Packages().GetVersion(levels.FileName()) ==
                  event.level_pack->updated_at);
            CHECK(modules::common::PackageFiles(LiveOpsConstants::SaveDirectory).List().size() == 4);
        }
}

TEST_CASE("Live ops: what was won on one device is won on the other, too")
{
    const auto files = std::make_shared<platform::MemoryFiles>();
    LiveOpsEventConfig event;
    bool isFinished = false;
    SUBCASE("in the middle of an event") {}
    SUBCASE("an event that is over")
    {
        isFinished = true;
    }
    {
        LiveOpsRun run(files);
        event = run.MakeEvent();
        run.All.LiveOps.SetEvents({event});
        run.Begin();
        for (const LiveOpsLevel& level : run.Event().Stages().LevelsProgress().GetLevels(0))
            run.Win(level.LevelId);
        if (isFinished) run.Controller->Events.SetEventFinished(event.id);
        persistence::BinaryFileDataProvider travelling("/travelling");
        run.Controller->Sync.GetSyncData(travelling);
    }
    REQUIRE_FALSE(platform::RemoveAll(*files, "/data"));

    LiveOpsRun run(files);
    run.All.LiveOps.SetEvents({event});
    run.Begin();
    const LiveOpsStageBasedProgress& levels = run.Event().Stages().LevelsProgress();
    run.Win(levels.Levels[0].LevelId);
    CHECK(levels.GetCompleteCount() == 1);
    persistence::BinaryFileDataProvider travelled("/travelling");
    run.Controller->Sync.MergeSyncData(travelled);
    if (!isFinished)
    {
        CHECK(levels.GetIncompleteCount(0) == 0);
        CHECK(levels.GetLevels(1)[0].State == LiveOpsLevelState::Unlocked);
        CHECK(run.Event().Progress().EventStage == 1);
    }
    run.Begin();
    CHECK(run.State() == (isFinished ? "none" : "Started"));
    const persistence::ProgressCollection stored(*run.Values, LiveOpsConstants::ProgressPrefix);
    CHECK(stored.GetProgress<LiveOpsPlayedConfig>(event.id).has_value() != isFinished);
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an old version's packages go on being used")
{
    StartEvent();
    Begin();
    End();
    const auto folder = core::ApplicationUtils::OpsResources() / LiveOpsConstants::SaveDirectory;
    for (const std::string& type : Files->ListFolders(folder))
    {
        const auto older = core::ApplicationUtils::PersistentDirectory() / "LiveOps" / type;
        REQUIRE_FALSE(platform::MakeFolders(*Files, older));
        for (const std::string& name : Files->List(folder / type))
            REQUIRE_FALSE(Files->Rename(folder / type / name, older / name));
    }
    auto common = Values->GetValue(LiveOpsCommonProgress::Key, LiveOpsCommonProgress());
    common.ModuleVersion = "2.9.0";
    Values->SetValue(LiveOpsCommonProgress::Key, common);
    All.Server.SetFault("/liveops/first/", {Fault::Kind::Status, 500});
    All.Server.SetFault("/liveops/second/", {Fault::Kind::Status, 500});
    Begin();
    CHECK(IsReady());
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: without room on the disk an event waits until there is some")
{
    Game.FreeSpace = 10;
    StartEvent();
    Begin();
    CHECK(Controller->Resources.IsNoDiskSpace());
    CHECK(State() == "Idle");
    Game.FreeSpace = 1 << 30;
    Host.Run(31);
    CHECK(IsReady());
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an odd document costs no other event, nor the next launch")
{
    const std::string whole = persistence::ToJson(MakeEvent());
    const auto with = [&](std::string member, const std::string& value)
    {
        std::string odd = whole;
        const auto begin = odd.find(member) + member.size();
        odd.replace(begin, odd.find_first_of(",}", begin) - begin, value);
        return odd;
    };
    All.LiveOps.SetDocument(
        fmt::format(R"({{"content":[{},{},{},{},5,{}]}})", with("\"seasonal_type\":", "\"maze\""),
            with("\"duration\":", "\"long\""), with("\"size\":", "5,\"updated_at\":\"../../x\""),
            with("\"conditions\":", "{\"levels_need\":\"many\""), whole));
    Begin();
    CHECK(CountReports("liveops_validation_error") == 5);
    CHECK(IsReady());
    All.Server.SetFault("/liveops/api/", {Fault::Kind::Status, 500});
    Begin();
    CHECK(IsReady());
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an event is won level by level, over restarts, with each medal once")
{
    StartEvent();
    Begin();
    const auto levels = Event().Stages().LevelsProgress().Levels;
    REQUIRE(levels.size() == 12);
    CHECK(levels[0].State == LiveOpsLevelState::Unlocked);
    CHECK(levels[1].State == LiveOpsLevelState::Locked);
    for (const LiveOpsLevel& level : levels)
    {
        CHECK(State() == "Started");
        Win(level.LevelId);
        Controller->Levels.OnLiveOpsLevelProgressChanged(level.LevelId, 0.05f); // played once more
        if (level.LevelNum % 5 == 0) Begin();
    }
    CHECK(State() == "Won");
    CHECK(Game.Medals == Event().GetAwards());

    Begin();
    CHECK(State() == "Won");
    const int id = Event().Id();
    const persistence::ProgressCollection stored(*Values, LiveOpsConstants::ProgressPrefix);
    CHECK(stored.GetProgress<LiveOpsPlayedConfig>(id));
    Controller->Events.SetEventFinished(id);
    CHECK_FALSE(stored.GetProgress<LiveOpsPlayedConfig>(id));
    CHECK(State() == "none");
    Begin();
    CHECK(State() == "none"); // never again
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: newer levels may move a medal, which comes once all the same")
{
    LiveOpsEventConfig event = MakeEvent();
    const auto offer = [&](const std::string& version, std::vector<int> medals)
    {
        LiveOpsSequence levels;
        for (int id = 1; id <= 6; ++id)
            levels.Levels.push_back({.D = 1, .Id = std::to_string(id)});
        for (const int level : medals)
            levels.Rewards.push_back(
                {std::string(LiveOpsSequenceReward::Award), level, int(levels.Rewards.size()) + 1});
        All.LiveOps.SetPackage(
            "map_levels.qpx", PackLevels({{"LiveOpsSequence", persistence::ToJson(levels)}}));
        event.updated_at = version;
        event.level_pack->updated_at = version + "-01-01T00:00:00Z";
        All.LiveOps.SetEvents({event});
    };
    offer("2100", {3, 6});
    Begin();
    const std::vector<std::uint32_t> medals = Event().GetAwards();
    for (const char* level : {"1", "2", "3", "4"})
        Win(level);
    CHECK(Game.Medals == std::vector{medals[0]});

    offer("2101", {5, 2, 6}); // the first one is still to come, the second one was passed
    Begin();
    Begin();
    CHECK(Game.Medals == std::vector{medals[0], medals[1]});
    CHECK(Event().Progress().NotVisitedRewards->size() == 2); // nobody has seen them yet
    Win("5");
    Win("6");
    CHECK(Game.Medals == medals);
    CHECK(State() == "Won");
}

TEST_CASE("Live ops: a newer package that is whole, and of no use, doesn't take the place of the last one")
{
    using Pack = std::optional<LiveOpsConfigResource> LiveOpsEventConfig::*;
    const platform::Bytes emptyBundle = core::PackBundle({{"values.json", "{}"}});
    const std::string useless(emptyBundle.begin(), emptyBundle.end());
    const std::tuple<std::string, Pack, std::string> cases[] = {
        {"map_banner.bundle", &LiveOpsEventConfig::banner_pack, useless},
        {"map_resources.bundle", &LiveOpsEventConfig::resource_pack, useless},
        {"map_localization.bundle", &LiveOpsEventConfig::localization, useless},
        {"map_levels.qpx", &LiveOpsEventConfig::level_pack, PackLevels({{"LiveOpsSequence", "{}"}})}};
    for (const auto& [file, pack, wrong] : cases)
        for (const bool hasNewNumber : {false, true})
        {
            CAPTURE(file);
            CAPTURE(hasNewNumber);
            LiveOpsRun run;
            LiveOpsEventConfig event = run.MakeEvent();
            const auto offer = [&](const std::string& year, const std::string& content)
            {
                run.All.LiveOps.SetPackage(file, content);
                event.updated_at = year;
                (event.*pack)->updated_at = year + "-01-01T00:00:00Z";
                run.All.LiveOps.SetEvents({event});
                run.Begin(); // fetches it
                run.Begin(); // and would use it
            };
            run.All.LiveOps.SetEvents({event});
            run.Begin();
            REQUIRE(run.IsReady());
            if (hasNewNumber) (event.*pack)->id = 100;
            offer("2100", wrong);
            CHECK(run.IsReady());
            offer("2101", file == "map_resources.bundle" ? PackWithoutPictures("map_resources")
                                                         : engine::ReadAsset("packages/" + file));
            CHECK(run.IsReady());
            const auto packages = run.Event().Config().Packages();
            CHECK(std::ranges::any_of(packages,
                [&](const LiveOpsEventConfig::Package& used)
                {
                    return run.Controller->Resources.Packages().GetVersion(used.Id.FileName()) ==
                           (event.*pack)->updated_at;
                }));
        }
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: who has begun keeps the end that was promised")
{
    LiveOpsEventConfig event = MakeEvent(600);
    All.LiveOps.SetEvents({event});
    Begin();
    event.updated_at = "2";
    event.duration = 60;
    All.LiveOps.SetEvents({event});
    Host.Run(100);
    Begin();
    CHECK(State() == "Started");
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an event of the calendar belongs to its week, also in a later one")
{
    const std::uint32_t lastWeek = WeekOf(Host.Running.WorldClock().UtcNow()) - 1;
    const auto offered = [&](const std::string& id)
    {
        Request request{.Path = "/liveops/api/v1/event", .Time = Host.Running.WorldClock().UtcNow()};
        request.Query["cached"] = id;
        LiveOpsConfig config;
        REQUIRE(persistence::FromJson(All.LiveOps.Answer(request).Body, config));
        return config;
    };
    const LiveOpsConfig config = offered(std::to_string(lastWeek));
    const LiveOpsEventConfig* event = config.Find(int(lastWeek));
    REQUIRE(event);
    CHECK(event->FindFault() == "");
    CHECK(event->duration == 7 * 86'400);
    CHECK(event->seasonal_type != offered(std::to_string(lastWeek - 1)).content.back().seasonal_type);
    for (const LiveOpsCustomAwardItemMeta& award : *event->custom_awards->awards)
        CHECK(OccasionOf(award.external_id) == lastWeek);
    CHECK_FALSE(offered("-5").Find(-5));
}

TEST_CASE_FIXTURE(
    LiveOpsRun, "Live ops: when time is up, an event is lost or missed, whatever the clock does")
{
    StartEvent();
    Begin();
    SeeBanner();
    const std::string first = Event().Stages().LevelsProgress().Levels[0].LevelId;
    const auto setClock = [this](double seconds)
    {
        Host.Time.SetUtcNow(Host.Time.UtcNow().AddSeconds(seconds));
        Host.Run(1);
    };
    setClock(-86'400);
    CHECK(State() == "Started");
    setClock(86'400 + 700);
    CHECK(State() == "Started"); // a level that is played may still count

    SUBCASE("with something won")
    {
        Win(first);
        Controller->Events.UpdateState(true);
        CHECK(State() == "Lost");
    }
    SUBCASE("with nothing won")
    {
        Event().SetCustomValue(LiveOpsEventProgress::LastLevel);
        Controller->Events.UpdateState(false);
        CHECK(State() == "Missed");
    }
    SUBCASE("long after its end nobody hears of it")
    {
        setClock(3 * 86'400);
        All.Server.SetFault("/liveops/", {Fault::Kind::Status, 500});
        Begin();
        CHECK(State() == "none");
    }
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: an absent player is reminded once an evening, of what matters most")
{
    struct Case
    {
        std::string_view Name;
        int Days;
        bool IsUniversal;
        std::vector<const char*> Done;
        std::string_view Reminders; ///< the evening, from 0, and what matters then
    };
    const Case cases[] = {
        {"a week, not begun yet", 7, false, {}, "0:5 1:3 4:2 2:1 "},
        {"begun", 7, false, {LiveOpsEventProgress::GeScreen, LiveOpsEventProgress::HasDoneLevels},
            "6:4 1:3 4:2 2:1 "},
        {"two for the same evening", 6, false, {}, "0:5 1:3 3:2 "},
        {"one that comes again and again", 7, true, {}, "0:5 "},
        {"a single day, seen already", 1, false, {LiveOpsEventProgress::GeScreen}, ""},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        LiveOpsEventConfig event = MakeEvent();
        event.duration = c.Days * 86'400;
        event.is_universal = c.IsUniversal;
        All.LiveOps.SetEvents({event});
        Begin();
        for (const char* done : c.Done)
            Event().SetCustomValue(done);
        std::string reminders;
        for (const LiveOpsReminder& reminder : GetNotifications(&Event()))
            reminders += fmt::format("{}:{} ",
                int(reminder.TimeToShow.Date().SecondsSince(Event().StartDate().Date())) / 86'400,
                reminder.Priority);
        CHECK(reminders == c.Reminders);
        Controller->Events.SetEventFinished(event.id);
    }
}

TEST_CASE_FIXTURE(LiveOpsRun, "Live ops: of several events the right one starts")
{
    Game.HasTutorial = false;
    LiveOpsEventConfig plain = MakeEvent(), forLevels = MakeEvent(), afterTutorial = MakeEvent();
    forLevels.conditions = {{"levels_need", "3"}};
    afterTutorial.conditions = {{"after_completing_tutorial", "true"}};
    SUBCASE("one without conditions goes first")
    {
        Game.Levels = 5;
        All.LiveOps.SetEvents({plain, forLevels});
        Begin();
        CHECK(Event().Id() == plain.id);
    }
    SUBCASE("one waits until it is reached")
    {
        All.LiveOps.SetEvents({forLevels, afterTutorial});
        Begin();
        CHECK(State() == "none");
        Game.FinishLevels(3);
        CHECK(Event().Id() == forLevels.id);
    }
    SUBCASE("who has finished the tutorial before needn't do it again")
    {
        Game.HasTutorial = true;
        afterTutorial.start_event = true;
        All.LiveOps.SetEvents({plain, afterTutorial});
        Begin();
        CHECK(Event().Id() == afterTutorial.id);
    }
}

} // namespace modules::liveops
