#include "run/TapPlayer.h"

#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/Renderer.h"

#include <doctest/doctest.h>

namespace run
{

TEST_CASE("TapPlayer: a match from the menu to its result, left in the middle and gone on with")
{
    for (const bool isTablet : {false, true})
    {
        CAPTURE(isTablet);
        const TemporaryFolder folder;
        shell::Options options;
        options.Data = folder.Path();
        if (isTablet)
        {
            options.Device = engine::Device::Tablet();
            options.Language = "ar";
        }
        {
            HeadlessGame game(options);
            game.Run(4);
            game.Tap("NewGameButton");
            game.Run(1);
            game.Tap("NewGameButton");
            TapPlayer(game).PlayUntil("finish_round_popup");
            for (int i = 0; i < 200; ++i)
                TapPlayer(game).Step();
            CHECK(game.TakeErrors().empty());
        }
        HeadlessGame game(options);
        game.Run(4);
        game.Tap("ContinueButton");
        TapPlayer(game).PlayUntil("win_screen");
        CHECK(game.TakeErrors().empty());
    }
}

} // namespace run
