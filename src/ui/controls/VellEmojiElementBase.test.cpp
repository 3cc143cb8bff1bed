/*
 * Builds one emoji element from the kit's template, plays it on a test host and checks what each
 * ending leaves behind. With two faces, id 3 gives no active tween, while id 2 starts one. That
 * playback then either runs out or is killed, and the object must be inactive both ways.
 */
#include "ui/controls/VellEmojiElementBase.h"

#include "engine/Template.h"
#include "engine/TestHost.h"

namespace ui
{

TEST_CASE("VellEmojiElement: plays the faces it is given, and is hidden however that ends")
{
    engine::TestHost host;
    engine::Object& object = engine::MakeFromTemplate("kit/emoji", host.Make());
    auto& element = *object.Find<VellEmojiElementBase>();
    const std::vector<std::string> faces = {"kit/faces/stars", "kit/faces/horn"};
    element.Initialize({.EmojiId = 3}, faces);
    CHECK_FALSE(element.PlayAnimation().IsActive());

    element.Initialize({.EmojiId = 2}, faces);
    int played = 0;
    const engine::Tween playing = element.PlayAnimation([&] { ++played; });
    host.Run(0.3 + 0.3);
    CHECK(object.IsActive());
    CHECK(object.FindChild("Head")->Place().Rotation() == doctest::Approx(15));
    SUBCASE("at its end")
    {
        host.Run(1.2);
        CHECK(played == 1);
    }
    SUBCASE("cut short")
    {
        // Killing the tween doesn't run the callback, so `played` stays 0.
        playing.Kill();
        CHECK(played == 0);
    }
    CHECK_FALSE(object.IsActive());
}

} // namespace ui
