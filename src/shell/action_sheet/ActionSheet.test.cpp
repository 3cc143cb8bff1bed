#include "run/MenuRun.h"
#include "shell/action_sheet/ActionSheetWindowWrapper.h"
#include "ui/windows/WindowsManager.h"

namespace shell
{

TEST_CASE("ActionSheet: comes up at its button, and stays the same for the same button")
{
    for (const engine::Device& device : {engine::Device::Phone(), engine::Device::Tablet()})
    {
        CAPTURE(device.Name);
        run::MenuRun game({.Device = device});
        auto& windows = game.Get<ui::WindowsManager>();
        std::string chosen;
        const ActionSheetWindowWrapper sheet(
            "test_sheet", [&] { chosen += "continue "; }, [&] { chosen += "restart "; },
            [&] { windows.Back(); });
        engine::Object& button = *windows.GetTop()->GetView()->FindChild("WithoutProgress/NewGameButton");
        const auto open = [&](engine::Object& target)
        {
            ActionSheetWindowController& opened = sheet.OpenWindow(&target, windows);
            game.Run(0.5);
            REQUIRE(game.TopWindow() == "test_sheet");
            return opened.GetView()->FindBelow<ActionSheetButtonView>();
        };

        const engine::ObjectRef<ActionSheetButtonView> first = open(button);
        for (int turns = 0; turns < 2; ++turns)
        {
            const engine::Vector3 place = first->Owner().Parent()->Place().Position();
            const engine::Vector3 target = button.Place().Position();
            CHECK((std::abs(place.Y - target.Y) < 1) == (device.Name == "tablet"));
            game.TurnWindow();
            game.Run(0.5);
        }
        first->Button().Click();
        CHECK(chosen == "continue ");
        CHECK(game.TopWindow() == "test_sheet"); // what was chosen decides

        game.Press(engine::Key::Back);
        game.Run(0.5);
        CHECK(game.TopWindow() == "main_screen");
        CHECK(first == open(button));
        game.Tap({5, 5}); // beside it
        game.Run(0.5);
        CHECK(game.TopWindow() == "main_screen");
        open(*windows.GetTop()->GetView());
        CHECK_FALSE(first);
        CHECK(chosen == "continue ");
    }
}

} // namespace shell
