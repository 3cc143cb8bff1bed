#include "game/GameModeController.h"
#include "platform/Application.h"
#include "run/MenuRun.h"

namespace shell
{

TEST_CASE("SleepController: a long absence ends in the menu, but not before a result was seen")
{
    struct Case
    {
        std::string_view Name;
        std::vector<std::string_view> Taps;
        bool HasResult;
        double Seconds;
        std::string_view Expected;
    };
    const Case cases[] = {
        {"a short break", {}, false, 890, "game_screen"},
        {"a long one", {}, false, 901, "main_screen"},
        {"from the settings", {"SettingsButton"}, false, 901, "main_screen"},
        {"a result", {}, true, 901, "win_screen"},
        {"a result under a pop-up", {"NewGameButton"}, true, 901, "game_options_popup"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        run::MenuRun game;
        game.TapAll({"NewGameButton", "NewGameButton"});
        if (c.HasResult)
        {
            game.Get<game::GameModeController>().OpenWinWindow({true, true, 5, 3});
            game.Run(1);
            game.Profile().ResetRoundProgress();
        }
        for (const std::string_view tap : c.Taps)
            game.TapAll({tap});
        game.LeaveFor(c.Seconds);
        game.Run(1);
        CHECK(game.TopWindow() == c.Expected);
    }
}

TEST_CASE("ScreenSleepTimeoutController: the screen stays on while somebody plays")
{
    run::MenuRun game;
    const auto staysOn = [] { return platform::Application::Current().KeepsScreenOn(); };
    game.TapAll({"NewGameButton", "NewGameButton"});
    CHECK(staysOn());
    game.TapAll({"SettingsButton", "AutoLockToggle"});
    CHECK_FALSE(staysOn());
    game.TapAll({"DoneButton"});
    CHECK_FALSE(staysOn());
    game.TapAll({"SettingsButton", "AutoLockToggle", "DoneButton"});
    CHECK(staysOn());
}

} // namespace shell
