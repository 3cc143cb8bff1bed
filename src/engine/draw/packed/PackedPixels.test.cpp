#include "engine/draw/packed/PackedPixels.h"
#include "engine/EnumNames.h"
#include "engine/draw/TestCanvas.h"

#include <random>

namespace engine
{

namespace
{

constexpr int PackedTestSide = 120; // whole blocks of all sizes

/// As the device reads it.
Picture PackedTestDraw(TestCanvas& canvas, TextureFormat format, const std::vector<std::uint8_t>& data)
{
    const auto texture = std::make_shared<Texture>(format, PackedTestSide, PackedTestSide, 1, data);
    texture->SetFilter(TextureFilter::Sharp);
    Quads quads;
    AddPicture(quads, {}, {0, 0, PackedTestSide, PackedTestSide}, Sprite(texture), {});
    canvas.List.AddQuads(quads, {.Page = texture.get()});
    return canvas.Draw();
}

} // namespace

TEST_CASE("PackedPixels: unpacked as by a device that knows the format")
{
    using enum TextureFormat;
    TestCanvas canvas(PackedTestSide, PackedTestSide);
    std::mt19937 random(1);
    for (const TextureFormat format :
        {Etc1, Etc2Rgb, Etc2Rgba1, Etc2Rgba8, Dxt1, Dxt5, Bc4, Bc5, Bc7, Astc4x4, Astc5x5, Astc12x12})
    {
        CAPTURE(NameOf(format));
        // Noise has blocks of every kind. ASTC's would mostly be forbidden ones: these hold a colour each.
        std::vector<std::uint8_t> data(PackedSize(format, PackedTestSide, PackedTestSide));
        for (std::size_t i = 0; i < data.size(); ++i)
        {
            const bool isColour = format < Astc4x4 || i % 16 >= 8;
            data[i] = isColour ? std::uint8_t(random()) : i % 16 == 0 ? 0xFC : i % 16 == 1 ? 0xFD : 0xFF;
        }

        const Picture drawn = PackedTestDraw(canvas, format, data);
        std::vector<std::uint8_t> unpacked = UnpackPixels(format, PackedTestSide, PackedTestSide, data);
        MultiplyByAlpha(unpacked);
        int most = 0;
        for (std::size_t i = 0; i < unpacked.size(); ++i)
            most = std::max(most, std::abs(int(unpacked[i]) - int(drawn.Pixels[i])));
        CHECK(most <= 3); // the renderer's grain adds one
    }
}

TEST_CASE("PackedPixels: formats that few devices know")
{
    using enum TextureFormat;
    // A block is 8 bytes: how its pixels mix two colours, then these.
    const auto pvrtc = [](std::uint32_t mixtures, std::uint16_t first, std::uint16_t second)
    {
        std::vector<std::uint8_t> block;
        for (const std::uint32_t half : {mixtures, std::uint32_t(second) << 16 | first})
            for (int shift = 0; shift < 32; shift += 8)
                block.push_back(std::uint8_t(half >> shift));
        return block;
    };
    const auto join = [](std::vector<std::vector<std::uint8_t>> blocks)
    {
        std::vector<std::uint8_t> data;
        for (const auto& block : blocks)
            data.insert(data.end(), block.begin(), block.end());
        return data;
    };
    constexpr std::uint16_t Black = 0x8000, White = 0xFFFF, WhiteFirst = 0xFFFE;
    const auto mixed = pvrtc(0xE4E4E4E4, Black, White), withHoles = pvrtc(0xE4E4E4E4, Black | 1, White);
    const auto dark = pvrtc(0, Black, White), bright = pvrtc(0, WhiteFirst, White);
    const auto upperHalf = pvrtc(0x0000FFFF, Black, White),
               fromNeighbours = pvrtc(0xCCCCCCCC, Black | 1, White);

    struct Case
    {
        std::string_view Name;
        TextureFormat Format;
        int Width;
        std::vector<std::uint8_t> Data;
        /// Red and alpha of the first row's beginning.
        std::vector<std::pair<int, int>> Row;
    };
    const Case cases[] = {
        {"four mixtures", PvrtcRgba4, 8, join({mixed, mixed, mixed, mixed}),
            {{0, 255}, {95, 255}, {159, 255}, {255, 255}}},
        {"a hole", PvrtcRgba4, 8, join({withHoles, withHoles, withHoles, withHoles}),
            {{0, 255}, {127, 255}, {127, 0}, {255, 255}}},
        {"from one block to the next", PvrtcRgb4, 8, join({dark, dark, bright, bright}),
            {{127, 255}, {63, 255}, {0, 255}, {63, 255}, {127, 255}, {191, 255}, {255, 255}, {191, 255}}},
        {"a bit for each pixel", PvrtcRgb2, 16, join({upperHalf, upperHalf, upperHalf, upperHalf}),
            {{255, 255}, {255, 255}}},
        {"every other pixel", PvrtcRgb2, 16,
            join({fromNeighbours, fromNeighbours, fromNeighbours, fromNeighbours}),
            {{0, 255}, {63, 255}, {255, 255}, {191, 255}}},
        {"brightness and colour", Yuy2, 2, {16, 128, 235, 128}, {{0, 255}, {255, 255}}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto pixels = UnpackPixels(c.Format, c.Width, c.Format == Yuy2 ? 1 : 8, c.Data);
        std::vector<std::pair<int, int>> row;
        for (std::size_t i = 0; i < c.Row.size(); ++i)
            row.emplace_back(pixels[i * 4], pixels[i * 4 + 3]);
        CHECK(row == c.Row);
    }
    CHECK_THROWS(UnpackPixels(PvrtcRgb4, 12, 8, std::vector<std::uint8_t>(48)));
    CHECK_THROWS(UnpackPixels(Etc1, 8, 8, std::vector<std::uint8_t>(31)));
}

} // namespace engine
