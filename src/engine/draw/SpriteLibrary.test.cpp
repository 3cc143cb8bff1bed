#include "engine/draw/SpriteLibrary.h"
#include "engine/Screen.h"
#include "engine/TestHost.h"
#include "engine/draw/TestCanvas.h"

namespace engine
{

TEST_CASE("SpriteLibrary: each device has its own pictures")
{
    SpriteLibrary library;
    const Sprite phone = library.Find("phone", "checker_white"),
                 tablet = library.Find("tablet", "checker_white");
    CHECK(phone.Size() == Vector2{28, 28});
    CHECK(tablet.Size() == phone.Size());
    CHECK(tablet.PixelSize() == phone.PixelSize() * 2);
    CHECK(library.Find("phone", "home").Border() == Border{8, 12, 8, 8});
    CHECK_THROWS(library.Find("phone", "board_tablet"));
    CHECK_THROWS(library.Find("watch", "checker_white"));

    SUBCASE("the whole game table is on one page")
    {
        for (const char* name :
            {"board_phone", "die_white_1", "avatar_fox", "icon_undo", "button", "box_shadow"})
            CHECK(&library.Find("phone", name).Page() == &phone.Page());
    }
    SUBCASE("the program's art can't be destroyed")
    {
        phone.DestroyWithTexture();
        CHECK(library.Find("phone", "checker_white"));
    }
    SUBCASE("loaded ahead or not, they are there when drawn")
    {
        library.LoadAhead("tablet");
        TestCanvas canvas(6, 6);
        for (const Sprite& sprite : {phone, tablet})
        {
            Quads quads;
            AddPicture(quads, {}, {0, 0, 6, 6}, sprite, {});
            canvas.List.AddQuads(quads, {.Page = &sprite.Page()});
            const Picture drawn = canvas.Draw();
            CHECK(drawn.At(0, 0)[3] < 60);
            CHECK(drawn.At(1, 2)[0] > 200);
            CHECK(drawn.At(1, 2)[3] > 250);
        }
    }
}

TEST_CASE("SpriteLibrary: names in templates mean the device that is played on")
{
    TestHost test;
    test.Running.State<Screen>().SetModel(Device::Tablet());
    CHECK(FindSprite("board_tablet").Name() == "board_tablet");
    CHECK_THROWS(FindSprite("board_phone"));
}

} // namespace engine
