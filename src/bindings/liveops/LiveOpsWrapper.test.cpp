#include "bindings/liveops/LiveOpsWrapper.h"

#include "core/di/ProjectContext.h"
#include "modules/awards/AwardsManager.h"
#include "run/StoredGame.h"
#include "run/TapPlayer.h"
#include "services/Services.h"
#include "shell/action_sheet/ActionSheetWindowView.h"

#include <doctest/doctest.h>

namespace bindings
{

namespace
{

using modules::liveops::LiveOpsLevel;
using modules::liveops::LiveOpsLevelState;

/// The whole game while an event on the map runs, played without the event's own screen.
struct LiveOpsGameRun
{
    LiveOpsGameRun()
    {
        Services.Events.RemoveEvents();
        Services.LiveOps.Tell({"map", "80000"}, engine::VirtualClock::DefaultStart);
        Game.Run(4);
    }

    modules::liveops::LiveOpsController& LiveOps() { return core::Need<LiveOpsWrapper>().Controller(); }
    const LiveOpsLevel& Level(int index)
    {
        REQUIRE(LiveOps().CurrentEvent());
        return LiveOps().CurrentEvent()->Stages().LevelsProgress().Levels.at(std::size_t(index));
    }
    void Start(int index)
    {
        LiveOps().Levels.RequestLevelStart(Level(index));
        Game.Run(3);
    }
    /// Out of the game, and past the event's own screen.
    void Leave()
    {
        Game.Press(engine::Key::Back);
        Game.Run(2);
        CloseScreens();
    }
    void CloseScreens()
    {
        LiveOps().Game().Windows.CloseAll();
        LiveOps().Game().Ui.OpenStartScreen();
        Game.Run(1);
        REQUIRE(Game.TopWindow() == "main_screen");
    }
    /// A game of this level is on the board, one throw before its end.
    void StoreLastThrow(int index, bool isWon)
    {
        core::Need<profile::UserProfileManager>().SetLiveOpsSaveKey(Level(index).LevelId);
        run::StoredGame{isWon ? "1:1 -1:14" : "5:5 4:5 3:5", isWon ? "18:5 19:5 20:5" : "22:1 24:14",
            isWon ? game::OwnerTypes::White : game::OwnerTypes::Black, 6, 5,
            profile::UserExperienceLevel::Experienced, 5}
            .Store();
        Game.Run(2);
        CloseScreens();
    }
    void Continue(int index)
    {
        Start(index);
        REQUIRE(Game.TopWindow() == "live_ops_action_sheet");
        auto& sheet = *LiveOps().Game().Windows.GetTop()->GetView();
        sheet.FindBelow<shell::ActionSheetButtonView>()->Button().Click();
        Game.Run(3);
    }
    void PlayToItsEnd()
    {
        run::TapPlayer(Game).PlayUntil("lo_win_screen");
        Game.Run(1);
    }

    services::Services Services;
    run::HeadlessGame Game{{.SkipsLessons = true, .Services = Services.Server.Url(), .Scene = "Menu"}};
};

} // namespace

TEST_CASE_FIXTURE(
    LiveOpsGameRun, "Live ops in the game: a level is left, goes on after a restart, is lost and won")
{
    Start(1); // locked
    CHECK(Game.TopWindow() == "main_screen");
    Start(0);
    REQUIRE(Game.TopWindow() == "game_screen");
    run::TapPlayer player(Game);
    for (int step = 0; step < 60; ++step)
        player.Step();
    Leave();
    CHECK(Level(0).State == LiveOpsLevelState::Played);
    const float left = Level(0).Progress;
    CHECK(left > 0);

    Game.BeginIn("Menu");
    Game.Run(4);
    CHECK(Level(0).Progress == left);
    StoreLastThrow(0, false);
    Continue(0);
    PlayToItsEnd();
    CHECK(Level(0).Progress == 0);
    CHECK(Level(1).State == LiveOpsLevelState::Locked);

    CHECK_FALSE(Game.HasLogged(R"("placement":"lose_screen_lo")"));
    Game.Tap("NewGameButton"); // once more
    Game.Run(3);
    REQUIRE(Game.TopWindow() == "game_screen");
    CHECK(Game.HasLogged(R"("placement":"lose_screen_lo")"));
    for (int step = 0; step < 40; ++step)
        player.Step();
    Leave();
    StoreLastThrow(0, true);
    Continue(0);
    PlayToItsEnd();
    CHECK(Level(0).State == LiveOpsLevelState::Complete);
    CHECK(Level(1).State == LiveOpsLevelState::Unlocked);
    Game.Tap("ContinueButton");
    Game.Run(2);
    CHECK(ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Menu);
    CHECK(Game.TakeErrors().empty());
}

TEST_CASE_FIXTURE(LiveOpsGameRun, "Live ops in the game: a level that outlasts its event still counts")
{
    Start(0);
    run::TapPlayer player(Game);
    for (int step = 0; step < 60; ++step)
        player.Step();
    Leave();
    StoreLastThrow(0, true);
    Continue(0);
    Game.SetClock(engine::Host::Current().WorldClock().Now().AddSeconds(81'000));
    PlayToItsEnd();
    CHECK(Level(0).State == LiveOpsLevelState::Complete);

    Game.Tap("ContinueButton");
    Game.Run(2);
    CHECK(Game.TopWindow() == "partially_finished_event_popup");
    Game.Tap("NextButton");
    Game.Run(2);
    CHECK(Game.TopWindow() == "main_screen");
    CHECK_FALSE(LiveOps().CurrentEvent());
    CHECK(Game.TakeErrors().empty());
}

TEST_CASE_FIXTURE(
    LiveOpsGameRun, "Live ops in the game: a medal joins the others, and an absent player is reminded")
{
    Game.LeaveFor(60);
    CHECK(Game.HasLogged("18:58:00, liveops_notifications, Fox sets off for the stars, Come along"));

    const std::uint32_t medal = LiveOps().CurrentEvent()->GetAwards().at(0);
    for (int level = 0; Level(level).Stage == 0; ++level)
        LiveOps().Levels.OnLevelFinish(Level(level).LevelId, 60);
    auto won = core::Need<modules::awards::AwardsManager>().GetCollectedEventAwardsByYears();
    REQUIRE(won[2026].size() == 1);
    CHECK(won[2026][0].AwardId == medal);
    Game.Tap("AwardsButton");
    Game.Run(2);
    Game.Tap("Tab1");
    Game.Run(2);
    CHECK(Game.TextOf("Name") == "Up to the stars");
}

} // namespace bindings
