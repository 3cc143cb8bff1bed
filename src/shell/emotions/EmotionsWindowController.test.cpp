#include "shell/emotions/EmotionsWindowController.h"
#include "run/MenuRun.h"
#include "ui/kit/VellPopup.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

TEST_CASE("EmotionsWindow: the face goes by itself, whatever happens meanwhile")
{
    run::MenuRun game;
    game.TapAll({"NewGameButton", "NewGameButton"});
    game.Run(2);
    auto& windows = *ui::WindowsManager::FindOnTop();
    windows.Open<EmotionsWindowController>(true);
    SUBCASE("nothing") {}
    SUBCASE("the player leaves while it comes in")
    {
        game.Run(0.05);
        game.LeaveFor(60);
    }
    SUBCASE("a message covers it")
    {
        game.Run(0.5);
        windows.OpenWith<ui::VellPopupController>(
            ui::VellPopupData{.ScreenId = "message", .Button1Data = {"common_ok", [] {}}}, true);
        game.Run(4);
        CHECK(game.TopWindow() == "message");
        CHECK_FALSE(windows.IsOpened<EmotionsWindowController>());
        windows.Back();
    }
    game.Run(4);
    CHECK(game.TopWindow() == "game_screen");
    CHECK_FALSE(windows.IsMoving());
}

} // namespace shell
