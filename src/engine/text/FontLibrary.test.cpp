#include "engine/text/FontLibrary.h"
#include "engine/Assets.h"
#include "engine/TestHost.h"

namespace engine
{

TEST_CASE("FontLibrary: a language's own face leads its list, and missing fonts are stood in for")
{
    TestHost test;
    const FontLibrary library(R"({
        "folders": ["/nowhere", "/usr/share/fonts/truetype/lato", "/usr/share/fonts/truetype/noto"],
        "faces": {
            "Gone": {"file": "Gone.ttf"},
            "Latin": {"file": "Lato-Bold.ttf"},
            "Thai": {"file": "NotoSansThai-Bold.ttf", "languages": ["th"], "pitch": 1.5}
        },
        "lists": {"Body": ["Gone", "Latin", "Thai"]}
    })");
    CHECK(test.TakeTexts() == std::vector<std::string>{"The font Gone.ttf is not installed"});

    const FontList latin = library.Find("Body", "de");
    REQUIRE(latin.Faces.size() == 2);
    CHECK(latin.Faces[0]->GlyphOf('a') != 0);
    CHECK(latin.Pitch == 1.35f);
    const FontList thai = library.Find("Body", "th");
    CHECK(thai.Faces == std::vector{latin.Faces[1], latin.Faces[0]});
    CHECK(thai.Pitch == 1.5f);
    CHECK_THROWS(library.Find("Bdoy"));

    CHECK(FontFace::OpenBytes("no font") == nullptr);
}

TEST_CASE("FontFace: a letter that would fill the memory isn't drawn")
{
    std::string font = ReadFile("/usr/share/fonts/truetype/lato/Lato-Bold.ttf");
    std::size_t head = 0;
    for (const unsigned char byte : font.substr(font.find("head") + 8, 4))
        head = head << 8 | byte;
    constexpr std::size_t UnitsOfSize = 18;
    font[head + UnitsOfSize] = 0;
    font[head + UnitsOfSize + 1] = 16; // in place of 2000

    const auto face = FontFace::OpenBytes(font);
    REQUIRE(face);
    CHECK(face->Draw(face->GlyphOf('W'), 100).Pixels.empty());
    CHECK_FALSE(face->Draw(face->GlyphOf('.'), 1).Pixels.empty());
}

TEST_CASE("FontFace: a letter that is made of endless others isn't drawn")
{
    std::string font = ReadFile("/usr/share/fonts/truetype/lato/Lato-Bold.ttf");
    const auto number = [&](std::size_t place, std::size_t size)
    {
        std::size_t read = 0;
        for (const unsigned char byte : std::string_view(font).substr(place, size))
            read = read << 8 | byte;
        return read;
    };
    const auto table = [&](const char* name) { return number(font.find(name) + 8, 4); };
    const std::size_t places = table("loca"), glyphs = table("glyf"), limits = table("maxp");
    font[limits + 31] = 100; // how deep letters nest

    // Each accented letter gets twice the one before in place of its letter and its accent.
    std::uint32_t last = 0;
    for (std::uint32_t glyph = 1, depth = 0; depth < 40; ++glyph)
    {
        REQUIRE(glyph < number(limits + 4, 2));
        const std::size_t first = glyphs + number(places + glyph * 4, 4) + 10, flags = number(first, 2);
        const bool hasTwo = number(first - 10, 2) == 0xFFFF && flags & 0x20 && !(flags & 0xC8);
        if (!hasTwo) continue;
        for (const std::size_t piece : {first, first + (flags & 1 ? 8 : 6)})
            if (depth > 0)
            {
                font[piece + 2] = char(last >> 8);
                font[piece + 3] = char(last);
            }
        last = glyph;
        ++depth;
    }
    const auto face = FontFace::OpenBytes(font);
    REQUIRE(face);
    CHECK(face->Draw(last, 100).Pixels.empty());
    CHECK_FALSE(face->Draw(face->GlyphOf('W'), 100).Pixels.empty());
}

} // namespace engine
