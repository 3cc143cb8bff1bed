#include "engine/draw/Picture.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

#include <unistd.h>

namespace engine
{

namespace
{

using PictureTestBytes = std::vector<std::uint8_t>;

// Each a single pixel.
const PictureTestBytes WebP = {82, 73, 70, 70, 30, 0, 0, 0, 87, 69, 66, 80, 86, 80, 56, 76, 17, 0, 0, 0, 47,
    0, 0, 0, 16, 7, 80, 178, 34, 87, 166, 128, 129, 136, 232, 127, 0, 0};
const PictureTestBytes Jpeg = {255, 216, 255, 224, 0, 16, 74, 70, 73, 70, 0, 1, 1, 0, 0, 1, 0, 1, 0, 0, 255,
    219, 0, 67, 0, 3, 2, 2, 3, 2, 2, 3, 3, 3, 3, 4, 3, 3, 4, 5, 8, 5, 5, 4, 4, 5, 10, 7, 7, 6, 8, 12, 10, 12,
    12, 11, 10, 11, 11, 13, 14, 18, 16, 13, 14, 17, 14, 11, 11, 16, 22, 16, 17, 19, 20, 21, 21, 21, 12, 15,
    23, 24, 22, 20, 24, 18, 20, 21, 20, 255, 192, 0, 11, 8, 0, 1, 0, 1, 1, 1, 17, 0, 255, 196, 0, 20, 0, 1, 0,
    0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 8, 255, 196, 0, 20, 16, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
    0, 0, 0, 0, 255, 218, 0, 8, 1, 1, 0, 0, 63, 0, 96, 63, 255, 217};
/// With a text among its pixels, where the decoder itself would take none.
const PictureTestBytes Png = {137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82, 0, 0, 0, 1, 0, 0,
    0, 1, 8, 2, 0, 0, 0, 144, 119, 83, 222, 0, 0, 0, 6, 73, 68, 65, 84, 120, 156, 99, 56, 145, 98, 11, 124,
    11, 151, 0, 0, 0, 3, 116, 69, 88, 116, 97, 0, 98, 220, 73, 162, 59, 0, 0, 0, 6, 73, 68, 65, 84, 4, 0, 3,
    86, 1, 95, 51, 44, 219, 30, 0, 0, 0, 0, 73, 69, 78, 68, 174, 66, 96, 130};
/// Its header, and the beginning of something long.
const PictureTestBytes CutPng = {137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82, 0, 0, 0, 1, 0,
    0, 0, 1, 8, 2, 0, 0, 0, 144, 119, 83, 222, 0, 64, 0, 0, 'b', 'K', 'G', 'D', 0, 255, 0, 255, 0, 255};

/// What begins a hundred steps more than there are.
PictureTestBytes JpegOfManySteps()
{
    PictureTestBytes jpeg = Jpeg;
    for (int i = 0; i < 100; ++i)
        jpeg.insert(jpeg.end() - 2, {255, 218});
    return jpeg;
}

} // namespace

TEST_CASE("Picture: what is read")
{
    struct Case
    {
        std::string_view Name;
        PictureTestBytes File;
        PictureTestBytes Pixels;
    };
    const Case cases[] = {
        {"WebP, its colours multiplied by alpha", WebP, {100, 50, 25, 128}},
        {"grey JPEG", Jpeg, {200, 200, 200, 255}},
        {"PNG without what is written in it", Png, {200, 100, 50, 255}},
        {"cut short", PictureTestBytes(WebP.begin(), WebP.begin() + 24), {}},
        {"PNG that is cut short", CutPng, {}},
        {"JPEG that gets clearer for ever", JpegOfManySteps(), {}},
        {"something else", {'G', 'I', 'F', '8', '9', 'a', 1, 0, 1, 0, 0, 0}, {}},
        {"nothing", {}, {}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        if (c.Pixels.empty())
            CHECK_THROWS(LoadPicture(c.File));
        else
            CHECK(LoadPicture(c.File).Pixels == c.Pixels);
    }
}

TEST_CASE("Picture: a saved one is read again")
{
    Picture picture(2, 1);
    picture.Pixels = {10, 60, 128, 128, 1, 2, 3, 255};
    const auto file = std::filesystem::temp_directory_path() / fmt::format("PictureTest{}.png", getpid());
    SavePng(picture, file);
    const Picture read = LoadPicture(file);
    std::filesystem::remove(file);
    CHECK(read.Width == 2);
    CHECK(read.Pixels == picture.Pixels);
    CHECK_THROWS(SavePng(picture, "/no/such/folder/picture.png"));
}

} // namespace engine
