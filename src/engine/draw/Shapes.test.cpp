#include "engine/draw/TestCanvas.h"

#include <sstream>

namespace engine
{

namespace
{

/// Pictures as text: each letter is a pixel of its own colour.
Sprite ShapesTestSprite(const std::string& rows, const Border& border)
{
    std::istringstream lines(rows);
    Picture picture;
    for (std::string line; std::getline(lines, line); ++picture.Height)
    {
        picture.Width = int(line.size());
        for (const char letter : line)
            picture.Pixels.insert(picture.Pixels.end(), {std::uint8_t(letter), 0, 0, 255});
    }
    auto texture = std::make_shared<Texture>(std::move(picture));
    texture->SetFilter(TextureFilter::Sharp);
    return Sprite(std::move(texture), {.Border = border});
}

std::string ShapesTestRows(const Picture& picture)
{
    std::string rows;
    for (int y = 0; y < picture.Height; ++y, rows += '\n')
        for (int x = 0; x < picture.Width; ++x)
            rows += picture.At(x, y)[3] == 0 ? '.' : char(picture.At(x, y)[0]);
    return rows;
}

} // namespace

TEST_CASE("Shapes: pictures fill a box")
{
    const Sprite nine = ShapesTestSprite("abc\n"
                                         "def\n"
                                         "ghi\n",
        {1, 1, 1, 1});
    struct Case
    {
        std::string_view Name;
        std::function<void(Quads&)> Add;
        std::string Rows;
    };
    const Case cases[] = {
        {"stretched",
            [&](Quads& quads) {
                AddPicture(quads, {}, {0, 0, 6, 6}, nine, {});
            },
            "aabbcc\n"
            "aabbcc\n"
            "ddeeff\n"
            "ddeeff\n"
            "gghhii\n"
            "gghhii\n"},
        {"mirrored",
            [&](Quads& quads) {
                AddPicture(quads, {-1, 0, 0, 1, 3, 0}, {0, 0, 3, 3}, nine, {});
            },
            "......\n"
            "......\n"
            "......\n"
            "cba...\n"
            "fed...\n"
            "ihg...\n"},
        {"nine slices",
            [&](Quads& quads) {
                AddNineSlice(quads, {}, {0, 1, 6, 4}, nine, {});
            },
            "......\n"
            "abbbbc\n"
            "deeeef\n"
            "deeeef\n"
            "ghhhhi\n"
            "......\n"},
        {"nine slices with larger borders",
            [&](Quads& quads) {
                AddNineSlice(quads, {}, {0, 0, 6, 5}, nine, {}, 2);
            },
            "......\n"
            "aabbcc\n"
            "aabbcc\n"
            "ddeeff\n"
            "gghhii\n"
            "gghhii\n"},
        {"nine slices without room",
            [&](Quads& quads) {
                AddNineSlice(quads, {}, {0, 0, 2, 6}, nine, {}, 2);
            },
            "ac....\n"
            "df....\n"
            "df....\n"
            "df....\n"
            "df....\n"
            "gi....\n"},
        {"tiles",
            [&](Quads& quads) {
                AddTiles(quads, {}, {0, 0, 5, 4}, nine, {});
            },
            "......\n"
            "......\n"
            "ghigh.\n"
            "abcab.\n"
            "defde.\n"
            "ghigh.\n"},
        {"from the left",
            [&](Quads& quads) {
                AddFilled(
                    quads, {}, {0, 0, 6, 6}, nine, {}, {Fill::Kind::Straight, FillOrigin::Left, true, 0.5f});
            },
            "aab...\n"
            "aab...\n"
            "dde...\n"
            "dde...\n"
            "ggh...\n"
            "ggh...\n"},
        {"from the top",
            [&](Quads& quads) {
                AddFilled(
                    quads, {}, {0, 0, 6, 6}, nine, {}, {Fill::Kind::Straight, FillOrigin::Top, true, 0.5f});
            },
            "aabbcc\n"
            "aabbcc\n"
            "ddeeff\n"
            "......\n"
            "......\n"
            "......\n"},
        {"a quarter clockwise",
            [&](Quads& quads) {
                AddFilled(quads, {}, {0, 0, 6, 6}, nine, {}, {.Amount = 0.25f});
            },
            "...bcc\n"
            "...bcc\n"
            "...eff\n"
            "......\n"
            "......\n"
            "......\n"},
        {"three quarters the other way",
            [&](Quads& quads)
            {
                AddFilled(quads, {}, {0, 0, 6, 6}, nine, {},
                    {.Origin = FillOrigin::Left, .IsClockwise = false, .Amount = 0.75f});
            },
            "...bcc\n"
            "...bcc\n"
            "...eff\n"
            "ddeeff\n"
            "gghhii\n"
            "gghhii\n"},
    };
    TestCanvas canvas(6, 6);
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        Quads quads;
        c.Add(quads);
        canvas.List.AddQuads(quads, {.Page = &nine.Page()});
        CHECK(ShapesTestRows(canvas.Draw()) == c.Rows);
    }
}

TEST_CASE("Shapes: a box that is empty has no edge either")
{
    Quads quads;
    AddBox(quads, {}, {0, 0, 0, 10}, {}, 5);
    CHECK(quads.empty());
}

} // namespace engine
