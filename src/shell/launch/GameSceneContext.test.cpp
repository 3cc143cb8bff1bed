#include "shell/launch/GameSceneContext.h"

#include "run/MenuRun.h"
#include "run/StoredGame.h"

namespace shell
{

TEST_CASE("GameSceneContext: who is away for long just after a game finds a menu that can be used")
{
    for (const int targetPoints : {1, 5})
        for (const double seconds : {0.0, 0.2, 0.5, 0.7, 0.9, 1.3})
        {
            CAPTURE(targetPoints);
            CAPTURE(seconds);
            run::MenuRun game({.ShowsAds = true});
            game.Profile().RoundSettings.TargetPoints = targetPoints;
            run::StoredGame{"-1:14 1:1", "24:14 23:1", game::OwnerTypes::White, 6, 5}.Store();
            game.Run(0.5);
            game.Tap("ContinueButton");
            game.Run(3);
            game.Tap("Point1");
            game.Run(0.3);
            game.Tap("Home");
            game.Run(seconds);
            game.LeaveFor(901);
            game.Run(6);
            CHECK_FALSE(core::Need<ads::InterstitialOverlay>().IsShowing());
            if (game.TopWindow() != "main_screen") continue;
            game.TapAll({"SettingsButton"});
            CHECK(game.TopWindow() == "settings");
            CHECK(game.TakeErrors().empty());
        }
}

TEST_CASE("GameSceneContext: a tap on the tick, with which all turns before have ended, leaves no result")
{
    for (const auto& [targetPoints, result] :
        {std::pair(1, "win_screen"), std::pair(5, "finish_round_popup")})
    {
        run::MenuRun game;
        game.Profile().RoundSettings.TargetPoints = targetPoints;
        run::StoredGame{"-1:14 1:1", "24:14 23:1", game::OwnerTypes::White, 6, 5}.Store();
        game.Run(0.5);
        game.Tap("ContinueButton");
        game.Run(3);
        game.TapAll({"Point1", "Home"});
        game.Run(0.3);
        REQUIRE(game.TopWindow() == result);
        const engine::Vector2 tick{187, 602};
        game.Tap(tick);
        game.Run(1);
        CHECK(game.TopWindow() == result);
    }
}

} // namespace shell
