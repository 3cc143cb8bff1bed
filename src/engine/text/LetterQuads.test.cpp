#include "engine/text/LetterQuads.h"
#include "engine/text/FontLibrary.h"

#include <doctest/doctest.h>

namespace engine
{

TEST_CASE("LetterQuads: letters in their colours, what lies under them first")
{
    const ShapedText text =
        ShapeText(RichText("a <color=#00FF0080>b</color><alpha=#80>c"), FontLibrary().Find("Bold"));
    TextStyle style;
    style.Size = 48;
    const TextLayout layout = TextLayout::Place(text, style, {100, 0, 300, 60});
    GlyphAtlas atlas;
    TextLook look;
    look.Tint = {1, 0, 0, 0.5f};

    const std::vector<LetterQuad> letters = ListLetters(text, layout, look, atlas);
    REQUIRE(letters.size() == 3); // a space has no ink
    const float half = 128.0f / 255;
    CHECK(letters[0].Tint == Colour{1, 0, 0, 0.5f});
    CHECK(letters[1].Tint == Colour{0, 1, 0, 0.5f * half});
    CHECK(letters[2].Tint == Colour{1, 0, 0, 0.5f * half});
    // At this size a pixel of the field is a canvas unit.
    CHECK(letters[0].FieldSpan == 16);
    CHECK(letters[0].Source.Width * 2048 == doctest::Approx(letters[0].Box.Width));
    const Rect ink = InkOf(text, std::span(layout.Glyphs).first(1));
    CHECK((letters[0].Box.Centre() - ink.Centre()).Length() < 1);

    look.Outline = {0, 0, 1, 1};
    look.OutlineWidth = 0.1f;
    look.Underlay = {0, 0, 0, 0.5f};
    look.UnderlayOffset = {0, -0.125f};
    look.UnderlaySoftness = 0.05f;
    const std::vector<LetterQuad> all = ListLetters(text, layout, look, atlas);
    REQUIRE(all.size() == 9);
    CHECK(all[0].Tint == Colour{0, 0, 0, 0.25f});
    CHECK(all[0].Softness == doctest::Approx(2.4f));
    CHECK(all[0].Box.Y == letters[0].Box.Y - 6);
    CHECK(all[5].Tint == Colour{0, 0, 1, 0.5f * half});
    CHECK(all[5].Growth == doctest::Approx(4.8f));
    CHECK(all[6].Box == letters[0].Box);
    CHECK(all[6].Growth == 0);
}

} // namespace engine
