/*
 * Follows one change from a red scene to a blue one, reading the red and blue of a single pixel.
 * Between paints the clock is moved to the start, the middle and the end of the fade. The mark for
 * a changed picture is checked too, as it is what keeps a fade going.
 */
#include "engine/canvas/FadingPainter.h"

#include "engine/Screen.h"
#include "engine/TestHost.h"
#include "engine/canvas/Image.h"
#include "engine/draw/TestCanvas.h"

namespace engine
{

TEST_CASE(
    "FadingPainter: a new scene fades over from the last picture, and isn't painted before its first frame")
{
    const auto fill = [](Colour colour)
    {
        return [colour](Object& root)
        {
            Object& box = root.AddChild("Box");
            box.Place().SetSize({4, 4});
            box.Add<Image>().SetColour(colour);
        };
    };
    TestHost host({{"red", fill({1, 0, 0, 1})}, {"blue", fill({0, 0, 1, 1})}});
    host.Running.State<Screen>().SetModel({.Size = {4, 4}, .ReferenceSize = {4, 4}});
    TestCanvas canvas(4, 4);
    FadingPainter painter(host.Running);
    const auto paint = [&]
    {
        painter.Paint(canvas.Device);
        const Picture picture = canvas.Device.Read();
        const auto pixel = picture.At(1, 1);
        return std::pair(int(pixel[0]), int(pixel[2]));
    };
    host.Frames();
    CHECK(paint() == std::pair(255, 0));

    host.Running.Scenes().Load("blue");
    host.Frames(); // which loads it
    // Clears the mark, so that the check below sees only what Paint itself sets.
    host.Running.TakePictureChanged();
    // The blue scene was loaded in this very frame, so nothing is painted and red stays.
    CHECK(paint() == std::pair(255, 0));
    CHECK(host.Running.TakePictureChanged());
    host.Frames();
    // The fade begins here: blue is painted, but red still covers it fully.
    CHECK(paint() == std::pair(255, 0));
    host.Run(0.15);
    const auto [red, blue] = paint();
    CHECK(red == doctest::Approx(128).epsilon(0.1));
    // What red loses blue gains, so the picture doesn't darken on the way.
    CHECK(red + blue == doctest::Approx(255).epsilon(0.02));
    CHECK(host.Running.TakePictureChanged());
    // 0.35 seconds in all, past the 0.3 of the fade.
    host.Run(0.2);
    host.Running.TakePictureChanged();
    CHECK(paint() == std::pair(0, 255));
    CHECK_FALSE(host.Running.TakePictureChanged());
}

} // namespace engine
