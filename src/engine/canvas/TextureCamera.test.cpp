#include "engine/canvas/TextureCamera.h"
#include "engine/Screen.h"
#include "engine/TestHost.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/ScreenPainter.h"
#include "engine/draw/TestCanvas.h"

namespace engine
{

TEST_CASE("TextureCamera: what it films is seen on its texture alone")
{
    TestHost host;
    host.Running.State<Screen>().SetModel({.Size = {8, 8}, .ReferenceSize = {8, 8}});
    TestCanvas canvas(8, 8);
    ScreenPainter painter(host.Running);

    Object& stage = host.Make();
    stage.Place().SetSize({4, 4});
    stage.Place().SetLocalPosition(Vector2{100, 100});
    auto& camera = stage.Add<TextureCamera>();
    camera.SetTarget(Texture::MakeTarget(4, 4));
    Object& box = stage.AddChild("Box");
    box.Place().SetSize({2, 4});
    box.Place().SetLocalPosition(Vector2{-1, 0});
    box.Add<Image>();

    painter.Paint(canvas.Device);
    CHECK(TestCanvas::Cover(canvas.Device.Read(*camera.Target()), "") == "....\n....\n....\n....\n");

    camera.Render();
    stage.Place().SetLocalPosition(Vector2{});
    painter.Paint(canvas.Device);
    const std::string filmed = "##..\n##..\n##..\n##..\n";
    CHECK(TestCanvas::Cover(canvas.Device.Read(*camera.Target()), filmed) == filmed);
    CHECK(canvas.Device.Read().At(3, 3)[0] == 0); // the screen stays black
}

TEST_CASE("TextureCamera: what is still being loaded holds up no frame, and is filmed when it is there")
{
    std::promise<void> isLoaded;
    const auto page = std::make_shared<Texture>(4, 4,
        [loaded = isLoaded.get_future().share()]
        {
            loaded.wait();
            return PixelLevels(4, 4, 4, std::vector<std::uint8_t>(4 * 4 * 4, 255));
        });
    TestHost host;
    TestCanvas canvas(4, 4);
    ScreenPainter painter(host.Running);
    Object& stage = host.Make();
    stage.Place().SetSize({4, 4});
    stage.Add<Image>().SetSprite(Sprite(page));
    auto& camera = stage.Add<TextureCamera>();
    camera.SetTarget(Texture::MakeTarget(4, 4));

    camera.Render();
    CHECK_FALSE(painter.Look(canvas.Device));
    isLoaded.set_value();
    while (!painter.Look(canvas.Device))
        std::this_thread::yield();
    CHECK(canvas.Device.Read(*camera.Target()).At(1, 1)[3] == 255);
}

} // namespace engine
