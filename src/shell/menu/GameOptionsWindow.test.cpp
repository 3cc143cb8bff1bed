#include "game/GameModeController.h"
#include "profile/ExtendedParams.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "run/MenuRun.h"
#include "ui/controls/VellToggle.h"

namespace shell
{

TEST_CASE("GameOptionsWindow: what is chosen is kept, with a cube from three points on")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::string_view> Taps;
        int Points;
        bool HasCube;
    };
    const Case cases[] = {
        {"at first", {}, 5, false},
        {"with cube", {"CubeToggle", "Points7"}, 7, true},
        {"one point locks the cube", {"Points1", "CubeToggle"}, 1, false},
        {"one point puts the cube aside", {"CubeToggle", "Points1"}, 1, false},
        {"a longer match brings it back", {"CubeToggle", "Points1", "Points11"}, 11, true},
        {"changed one's mind", {"CubeToggle", "CubeToggle", "Points3"}, 3, false},
    };
    for (const Case& c : cases)
        for (const bool begins : {false, true})
        {
            CAPTURE(c.Name);
            CAPTURE(begins);
            run::MenuRun game;
            game.TapAll({"NewGameButton"});
            for (const std::string_view tap : c.Taps)
                game.TapAll({tap});
            if (begins)
                game.Tap("NewGameButton");
            else
                game.Press(engine::Key::Back);
            game.Run(0.6);
            CHECK(game.TopWindow() == (begins ? "game_screen" : "main_screen"));

            const auto& regular = game.Profile().GameSettings;
            const auto& match = game.Profile().RoundSettings;
            CHECK(regular.TargetPointsRegular == c.Points);
            CHECK(match.TargetPoints == c.Points);
            CHECK(regular.IsCubeActivatedRegular == c.HasCube);
            CHECK(match.IsCubeActivated == c.HasCube);
        }
}

TEST_CASE("GameOptionsWindow: without matches to one point")
{
    run::MenuRun game;
    game.Get<profile::ExtendedParams>().SetNoOnePointGameEnabled(true);
    auto& profile = game.Profile();
    profile.GameSettings.TargetPointsRegular = 1;

    // The very first game begins at once, whatever was stored before.
    profile.RoundSettings.SetDefaultPoints();
    profile.LevelSettings.MoveNumber = 7;
    game.OpenMenuAnew();
    game.TapAll({"NewGameButton"});
    CHECK(game.TopWindow() == "game_screen");
    CHECK(profile.RoundSettings.TargetPoints == 5);
    CHECK_FALSE(profile.RoundSettings.IsCubeActivated);
    CHECK(profile.LevelSettings.MoveNumber < 7);

    profile.ResetRoundProgress();
    game.OpenMenuAnew();
    CHECK(profile.GameSettings.TargetPointsRegular == 5);
    game.TapAll({"NewGameButton", "Points9"});
    CHECK_THROWS(game.Tap("Points1"));
    game.Press(engine::Key::Back);
    CHECK(profile.GameSettings.TargetPointsRegular == 9);
}

TEST_CASE("GameOptionsWindow: follows a match that is over")
{
    run::MenuRun game;
    game.TapAll({"NewGameButton", "NewGameButton"});
    game.Get<game::GameModeController>().OpenWinWindow({true, true, 5, 3});
    game.Run(1);
    REQUIRE(game.TopWindow() == "win_screen");
    game.Profile().ResetRoundProgress(); // the game that was cut short still played on
    game.TapAll({"NewGameButton"});
    CHECK(game.TopWindow() == "game_options_popup");
    game.TapAll({"Points7", "NewGameButton"});
    CHECK(game.TopWindow() == "game_screen");
    CHECK(game.Profile().RoundSettings.TargetPoints == 7);
}

} // namespace shell
