#include "bindings/LiveOpsWrapper.h"

#include "core/di/ProjectContext.h"
#include "run/TapPlayer.h"
#include "services/Services.h"

#include <doctest/doctest.h>

namespace bindings
{

TEST_CASE("LiveOpsWrapper: a level of the map is played to its window, and is told to the event")
{
    services::Services services;
    services.LiveOps.Tell({"map", "86400"}, engine::VirtualClock::DefaultStart);
    run::HeadlessGame game({.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"});
    game.Run(4);
    auto& liveOps = core::Need<LiveOpsWrapper>().Controller();
    REQUIRE(liveOps.CurrentEvent());
    REQUIRE(liveOps.CurrentEvent()->CanShowFullUi());
    const auto& levels = liveOps.CurrentEvent()->Stages().LevelsProgress().Levels;

    liveOps.Levels.RequestLevelStart(levels[1]); // locked
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    liveOps.Levels.RequestLevelStart(levels[0]);
    game.Run(3);
    REQUIRE(game.TopWindow() == "game_screen");
    run::TapPlayer(game).PlayUntil("lo_win_screen");
    using State = modules::liveops::LiveOpsLevelState;
    CHECK((levels[0].State == State::Complete) == (levels[1].State == State::Unlocked));
    CHECK((levels[0].State == State::Complete || levels[0].Progress == 0));
    game.Run(3);
    game.Tap("MainMenuButton");
    game.Run(2);
    CHECK(game.TopWindow() == "event_screen");
    game.Tap("BackButton");
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.TakeErrors().empty());
}

} // namespace bindings
