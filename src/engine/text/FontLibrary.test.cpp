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

} // namespace engine
