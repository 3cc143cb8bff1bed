#include "engine/text/GlyphAtlas.h"
#include "engine/text/DistanceField.h"
#include "engine/text/FontLibrary.h"

#include <doctest/doctest.h>

namespace engine
{

namespace
{

/// How dark a letter's field makes a place, where one pixel is `1 / pixelsPerSize` of the letter.
float ShadeOfField(const GlyphPicture& field, Vector2 place, float pixelsPerSize)
{
    const Vector2 inField = place * DistanceField::PixelsPerSize - Vector2{0.5f, 0.5f};
    const Vector2 corner{std::floor(inField.X), std::floor(inField.Y)};
    const Vector2 share = inField - corner;
    const auto at = [&](int x, int y)
    {
        const bool isInside = x >= 0 && y >= 0 && x < field.Width && y < field.Height;
        return isInside ? float(field.Pixels[std::size_t(y * field.Width + x)]) : 0;
    };
    const int x = int(corner.X) - field.Left, y = int(corner.Y) + field.Top;
    const float value =
        Lerp(Lerp(at(x, y), at(x + 1, y), share.X), Lerp(at(x, y + 1), at(x + 1, y + 1), share.X), share.Y);
    const float pixelsInwards =
        (value - 128) / 255 * 2 * DistanceField::Range * pixelsPerSize / DistanceField::PixelsPerSize;
    return std::clamp(pixelsInwards + 0.5f, 0.0f, 1.0f);
}

} // namespace

TEST_CASE("DistanceField: letters look as if drawn for each size")
{
    const FontLibrary fonts;
    struct Case
    {
        std::string_view Use;
        std::u32string Letters;
        float Error;
    };
    const Case cases[] = {
        {"Black", U"RagSt&8\u00E4", 0.02f}, {"Title", U"Winnerß4", 0.025f}, {"Bold", U"游戏骰子", 0.035f}};
    for (const Case& c : cases)
        for (const int size : {28, 60, 136})
        {
            CAPTURE(c.Use);
            CAPTURE(size);
            const FontList list = fonts.Find(c.Use, c.Letters[0] > 0x3000 ? "zh" : "");
            const FontFace& face = *list.Faces.front();
            float difference = 0, ink = 0;
            for (const char32_t letter : c.Letters)
            {
                const GlyphPicture field = DistanceField::Of(face, face.GlyphOf(letter));
                const GlyphPicture exact = face.Draw(face.GlyphOf(letter), size);
                for (int y = 0; y < exact.Height; ++y)
                    for (int x = 0; x < exact.Width; ++x)
                    {
                        const float shade = float(exact.Pixels[std::size_t(y * exact.Width + x)]) / 255;
                        const Vector2 place{float(exact.Left + x) + 0.5f, float(y - exact.Top) + 0.5f};
                        difference += std::abs(shade - ShadeOfField(field, place / float(size), float(size)));
                        ink += shade;
                    }
            }
            CHECK(difference / ink < c.Error);
        }
}

TEST_CASE("PreparedLetters: look like those drawn at need, and damage is noticed")
{
    const FontList list = FontLibrary().Find("Black");
    const FontFace& face = *list.Faces.front();
    PreparedLetters drawn;
    for (const char32_t letter : U"ag ")
        drawn.Add(face, face.GlyphOf(letter));
    const std::string file = drawn.File();

    const std::uint32_t letter = face.GlyphOf('g');
    const GlyphPicture expected = DistanceField::Of(face, letter);
    const GlyphPicture found = PreparedLetters(file).Find(face, letter);
    CHECK(found.Pixels == expected.Pixels);
    CHECK(std::tuple(found.Left, found.Top, found.Width) ==
          std::tuple(expected.Left, expected.Top, expected.Width));
    CHECK(PreparedLetters(file).Find(face, face.GlyphOf('b')).Pixels.empty());

    for (std::size_t length = 0; length < file.size(); length += 7)
    {
        const GlyphPicture cut = PreparedLetters(file.substr(0, length)).Find(face, letter);
        CHECK((cut.Pixels.empty() || cut.Pixels == expected.Pixels));
    }
    CHECK(PreparedLetters(std::string(200, '\xFF')).Count() == 0);
}

TEST_CASE("GlyphAtlas: each letter is drawn once and has a place of its own")
{
    const FontList list = FontLibrary().Find("Black");
    const FontFace& face = *list.Faces.front();
    GlyphAtlas atlas(256);

    CHECK(atlas.Find(face, face.GlyphOf(' ')) == nullptr);
    CHECK(atlas.TakeChanges().empty());
    const Rect first = atlas.Find(face, face.GlyphOf('a'))->Source;
    REQUIRE(atlas.TakeChanges().size() == 1);
    CHECK(atlas.Find(face, face.GlyphOf('a'))->Source == first);
    CHECK(atlas.TakeChanges().empty());

    std::vector<Rect> places{first};
    char32_t letter = 'b';
    for (; atlas.Generation() == 0; ++letter)
        if (const GlyphAtlas::Letter* found = atlas.Find(face, face.GlyphOf(letter)); atlas.Generation() == 0)
            places.push_back(found->Source);
    CHECK(places.size() > 12);
    for (std::size_t i = 0; i < places.size(); ++i)
    {
        CHECK(Rect{0, 0, 1, 1}.Contains(places[i].Centre() + places[i].Size() * 0.499f));
        CHECK(std::fmod(places[i].X * 256, 4) == 0);
        for (std::size_t k = 0; k < i; ++k)
            CHECK_FALSE(places[i].Overlaps(places[k]));
    }

    // The page was full: it begins anew with the letter that found no room.
    const auto changes = atlas.TakeChanges();
    REQUIRE(changes.size() == 2);
    CHECK(changes[0].Width == 256);
    CHECK(std::ranges::max(changes[0].Pixels) == 0);
    CHECK(atlas.Find(face, face.GlyphOf('a'))->Source != first);
}

} // namespace engine
