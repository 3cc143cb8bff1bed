#include "run/HeadlessGame.h"
#include "ui/me/MeWindowController.h"

#include <doctest/doctest.h>

namespace shell
{

TEST_CASE("GalleryControls: a page comes in over the rows, and back leads out of it at any moment")
{
    run::HeadlessGame game(Options{.Scene = "Gallery"});
    game.Run(1);
    game.Tap("ControlsButton");
    game.Run(0.6);
    CHECK_FALSE(game.IsReady("ExtraRow"));
    game.Tap("MoreRow");
    game.Run(0.1);
    CHECK(game.IsReady("ExtraRow"));

    game.Tap("ButtonsRow");
    game.Run(0.1); // still on its way
    game.Press(engine::Key::Back);
    game.Run(0.6);
    CHECK(game.TopWindow() == "me");
    CHECK(game.IsReady("TabsRow"));

    game.Tap("ButtonsRow");
    game.Run(8);
    CHECK(game.TextOf("Value") == "10"); // seconds, all of them
    game.Press(engine::Key::Back);
    game.Run(0.6);
    game.Press(engine::Key::Back);
    game.Run(0.6);
    CHECK(game.TopWindow() == "gallery");
}

TEST_CASE("GalleryControls: opened again, each row is there once")
{
    run::HeadlessGame game(Options{.Scene = "Gallery"});
    game.Run(1);
    std::vector<std::size_t> rows;
    for (int opening = 0; opening < 3; ++opening)
    {
        game.Tap("ControlsButton");
        game.Run(0.6);
        const auto* window = game.Running().Scenes().FindComponent<ui::MeWindowController>();
        rows.push_back(window->Owner().FindAllBelow<ui::MeWindowControl>().size());
        game.Press(engine::Key::Back);
        game.Run(0.6);
    }
    CHECK(rows[0] > 1);
    CHECK(rows == std::vector(3, rows[0]));
}

} // namespace shell
