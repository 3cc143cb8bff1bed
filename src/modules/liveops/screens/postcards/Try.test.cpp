/*
 * Plays the postcards event in a headless game against local test services and saves six pictures,
 * /tmp/pc_1.png to /tmp/pc_6.png. One level is finished before the first opening of the screen and
 * three more before the second. The pictures are compared with nothing; the REQUIRE checks only
 * guard the steps they depend on.
 */
#include "bindings/LiveOpsWrapper.h"
#include "core/di/ProjectContext.h"
#include "engine/draw/Picture.h"
#include "run/HeadlessGame.h"
#include "services/Services.h"

#include <doctest/doctest.h>

using namespace modules::liveops;

TEST_CASE("Postcards try")
{
    services::Services services;
    services.LiveOps.Tell({"postcards", "190000"}, engine::VirtualClock::DefaultStart);
    shell::Options options{.SkipsLessons = true, .Services = services.Server.Url(), .Scene = "Menu"};
    if (std::getenv("DEV")) options.Device = engine::Device::Tablet();
    if (std::getenv("DARK")) options.Theme = "dark";
    if (std::getenv("LANG_")) options.Language = std::getenv("LANG_");
    if (std::getenv("SIDE")) options.IsLandscape = true;
    run::HeadlessGame game(options);
    game.Run(4);
    auto& liveOps = core::Need<bindings::LiveOpsWrapper>().Controller();
    REQUIRE(liveOps.CurrentEvent());
    REQUIRE(liveOps.CurrentEvent()->CanShowFullUi());
    const auto levels = liveOps.CurrentEvent()->Stages().LevelsProgress().Levels;
    int n = 0;
    const auto shot = [&] { engine::SavePng(game.Shot(), fmt::format("/tmp/pc_{}.png", ++n)); };
    const auto open = [&](LiveOpsScreenPlacement placement = LiveOpsScreenPlacement::Banner)
    {
        REQUIRE(liveOps.Screens.OpenLiveOpsEventScreen(placement));
        game.Run(1);
    };
    liveOps.Levels.OnLevelFinish(levels[1].LevelId, 60);
    open();
    shot();
    game.Tap("Stamp3");
    game.Run(1);
    shot();
    game.Tap("BackButton");
    game.Run(1);
    // Index 1 was finished above, so this completes the first four levels; the event must have at
    // least that many.
    for (int i : {0, 2, 3})
        liveOps.Levels.OnLevelFinish(levels[i].LevelId, 60);
    // Not through open(), which would run the game on by 1 before the first picture; these three
    // fall at 0.7, 1.1 and 5.1.
    REQUIRE(liveOps.Screens.OpenLiveOpsEventScreen(LiveOpsScreenPlacement::WinScreen));
    game.Run(0.7);
    shot();
    game.Run(0.4);
    shot();
    game.Run(4);
    shot();
    game.Tap("DotsButton");
    game.Run(1);
    shot();
    // MESSAGE prints an error without failing the test.
    for (const auto& e : game.TakeErrors())
        MESSAGE(e);
}
