#include "run/HeadlessGame.h"

#include <doctest/doctest.h>

namespace run
{

TEST_CASE("HeadlessGame: a still screen is not drawn again, until something is touched")
{
    shell::Options options;
    options.Scene = "BoardDemo";
    HeadlessGame game(options);
    game.Run(1.5);
    game.Running().TakePictureChanged();
    game.Run(1);
    CHECK_FALSE(game.Running().TakePictureChanged());
    game.Rotate();
    CHECK(game.Running().TakePictureChanged());
}

} // namespace run
