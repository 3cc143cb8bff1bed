#include "bindings/liveops/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "modules/liveops/screens/EventPopups.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace modules::liveops
{

namespace
{

/// The whole game, with an event of postcards that has just begun.
struct PostcardScreenRun
{
    explicit PostcardScreenRun(engine::Device device = engine::Device::Phone())
    {
        Services.LiveOps.Tell({"postcards", "190000"}, engine::VirtualClock::DefaultStart);
        Game.emplace(shell::Options{
            .Device = device, .SkipsLessons = true, .Services = Services.Server.Url(), .Scene = "Menu"});
        Game->Run(4);
        REQUIRE(Controller().CurrentEvent());
        Controller().CommonProgress.CompleteTutorial(LiveOpsEventType::postcard);
    }
    static LiveOpsController& Controller() { return core::Need<bindings::LiveOpsWrapper>().Controller(); }
    const LiveOpsLevel& Level(int number) const
    {
        return Controller().CurrentEvent()->Stages().LevelsProgress().Levels[std::size_t(number - 1)];
    }
    void Win(std::initializer_list<int> numbers)
    {
        for (const int number : numbers)
            Controller().Levels.OnLevelFinish(Level(number).LevelId, 60);
    }
    void Open(LiveOpsScreenPlacement placement, double seconds, int postcard = -1)
    {
        REQUIRE(Controller().Screens.OpenLiveOpsEventScreen(placement, postcard));
        Game->Run(seconds);
    }

    services::Services Services;
    std::optional<run::HeadlessGame> Game;
};

} // namespace

TEST_CASE("PostcardScreen: the player chooses a stamp, sees its board and plays it")
{
    PostcardScreenRun run;
    run.Controller().Levels.OnLiveOpsLevelProgressChanged(run.Level(1).LevelId, 0.5f);
    run.Open(LiveOpsScreenPlacement::Banner, 1);
    CHECK_FALSE(run.Game->IsReady("Board"));
    CHECK(run.Game->TextOf("Count") == "0/4");

    run.Game->Tap("Stamp3");
    run.Game->Run(1);
    CHECK(run.Game->IsReady("Board"));
    run.Game->Tap("Stamp3"); // once more: the bubble makes room
    run.Game->Run(1);
    CHECK_FALSE(run.Game->IsReady("Board"));

    SUBCASE("with the button, also from other cards")
    {
        run.Game->Tap("DotsButton");
        run.Game->Run(1);
        CHECK(run.Game->TextOf("PlayButton") == "Back to your card");
        run.Game->Tap("PlayButton");
        run.Game->Run(1);
        CHECK(run.Game->TextOf("PlayButton") == "Play");
        run.Game->Tap("PlayButton");
    }
    SUBCASE("with its board")
    {
        run.Game->Tap("Stamp3");
        run.Game->Run(1);
        run.Game->Tap("Board");
    }
    run.Game->Run(3);
    CHECK(run.Game->TopWindow() == "game_screen");
    CHECK(run.Game->HasLogged(fmt::format(R"("level_id":"{}")", run.Level(3).LevelId)));
    CHECK(run.Game->HasLogged(R"("action":"play")"));
    CHECK(run.Game->TakeErrors().empty());
}

TEST_CASE("PostcardScreen: a full card has its moment, then the next one arrives")
{
    PostcardScreenRun run(engine::Device::Tablet());
    run.Win({2, 4, 1, 3});
    run.Open(LiveOpsScreenPlacement::WinScreen, 0.5);
    CHECK(run.Game->TextOf("Count") == "4/4");
    CHECK(run.Game->IsReady("BurstPicture"));

    SUBCASE("turned meanwhile")
    {
        run.Game->Rotate();
    }
    SUBCASE("the way back is always open")
    {
        run.Game->Tap("BackButton");
        run.Game->Run(1);
        CHECK(run.Game->TopWindow() == "main_screen");
        run.Open(LiveOpsScreenPlacement::Banner, 0.5);
    }
    run.Game->Run(5);
    CHECK(run.Game->TakeErrors().empty());
}

TEST_CASE("PostcardScreen: a caller chooses the postcard, and the page of what explains it")
{
    PostcardScreenRun run;
    run.Open(LiveOpsScreenPlacement::Deeplink, 1, 2);
    CHECK(run.Game->TextOf("PlayButton") == "Back to your card");
    CHECK_FALSE(run.Game->IsReady("Board"));
    OpenEventTutorial(
        run.Controller(), TutorialReason::Asked, [] {}, 2);
    run.Game->Run(1);
    run.Game->Tap("NextButton"); // on the last page
    run.Game->Run(1);
    CHECK(run.Game->TopWindow() == "event_screen");
}

TEST_CASE("PostcardScreen: an event ends while a pop-up covers its screen")
{
    PostcardScreenRun run;
    run.Open(LiveOpsScreenPlacement::Banner, 1);
    run.Game->Tap("InfoButton");
    run.Game->Run(1);
    run.Controller().Events.SetEventFinished(run.Controller().CurrentEvent()->Id());
    for (int page = 0; page < 3 && run.Game->IsReady("NextButton"); ++page)
    {
        run.Game->Tap("NextButton");
        run.Game->Run(1);
    }
    CHECK_FALSE(run.Game->IsReady("NextButton"));
    CHECK(run.Game->TakeErrors().empty());
}

} // namespace modules::liveops
