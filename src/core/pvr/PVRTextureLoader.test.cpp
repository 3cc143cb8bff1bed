/*
 * Builds PVR files in memory, byte by byte, and checks what PVRImage reads from them and which of
 * them PVRTextureLoader accepts. Each case changes a few fields of a file that is otherwise
 * correct. Failures are compared by their message, so a case can't pass by failing for another
 * reason.
 */
#include "core/pvr/PVRTextureLoader.h"

#include <doctest/doctest.h>

#include <cstring>

namespace core
{

namespace
{

// The defaults fit together: with 16 bytes for each 4x4 block, the sizes 8x4, 4x2, 2x1 and 1x1
// take 32 + 16 + 16 + 16 = 80 bytes.
struct PVRTestFile
{
    std::uint32_t Version = 0x03525650;
    std::uint64_t Format = 23; // ETC2 with alpha
    std::uint32_t ColorSpace = 0;
    std::uint32_t Width = 8;
    std::uint32_t Height = 4;
    std::uint32_t MipMapCount = 4;
    std::uint32_t MetaDataSize = 0;
    // Separate from MetaDataSize, so that the header can promise more than the file holds.
    std::size_t MetaDataBytes = 0;
    std::size_t TextureBytes = 80;

    platform::Bytes Build() const
    {
        platform::Bytes bytes;
        // Writes the lowest byte first. The argument's type sets the width of the field, so a
        // plain 0 of another size would shift all that follows.
        const auto add = [&](auto number)
        {
            for (std::size_t i = 0; i < sizeof(number); ++i)
                bytes.push_back(std::uint8_t(number >> (8 * i)));
        };
        add(Version);
        add(std::uint32_t(0));
        add(Format);
        // Height precedes Width, as in PVRHeader. These nine fields bring the header to 4 + 4 + 8
        // + 36 = 52 bytes.
        for (const std::uint32_t number :
            {ColorSpace, 0u, Height, Width, 1u, 1u, 1u, MipMapCount, MetaDataSize})
            add(number);
        bytes.resize(bytes.size() + MetaDataBytes, 'm');
        bytes.resize(bytes.size() + TextureBytes, 't');
        return bytes;
    }
};

} // namespace

TEST_CASE("PVRImage: what the header says")
{
    const PVRImage image(PVRTestFile{.ColorSpace = 1, .MetaDataSize = 15, .MetaDataBytes = 15}.Build());
    CHECK(image.EndianMatch());
    CHECK_FALSE(image.IsLinear());
    CHECK(image.RawHeaderData().Width == 8);
    CHECK(image.GetMetaData().size() == 15);
    CHECK(image.GetMetaData().back() == 'm');
    CHECK(image.GetTextureData().size() == 80);
    CHECK(image.GetTextureData().front() == 't');

    const PVRImage turned(PVRTestFile{.Version = 0x50565203}.Build());
    CHECK(turned.IsValid());
    CHECK_FALSE(turned.EndianMatch());
    // Long enough for a header, but version 0 matches neither byte order.
    CHECK_FALSE(PVRImage(platform::Bytes(52)).IsValid());
}

TEST_CASE("PVRTextureLoader: files become textures, or say why not")
{
    struct Case
    {
        std::string_view Name;
        PVRTestFile File;
        std::string Fault;
    };
    const std::string unfit = "Data that doesn't fit its texture", size = "No texture can have this size";
    // Of the unpacked format just the low half, 0x61626772, is kept, which is 1633838962. Sides of
    // 0x40000 multiply to 2^36, whose low 32 bits are 0.
    const Case cases[] = {
        {"all sizes of a picture", {}, ""},
        {"only the largest", {.MipMapCount = 1, .TextureBytes = 32}, ""},
        {"a format that no device reads", {.Format = 28}, "Unsupported PixelFormat! ASTC_5x4"},
        {"not packed", {.Format = 0x0808080861626772}, "Unsupported PixelFormat! 1633838962"},
        {"metadata beyond the end", {.MetaDataSize = 0xFFFFFFFF}, "A PVR file ends within its metadata"},
        {"cut short", {.TextureBytes = 79}, unfit},
        {"no sizes", {.MipMapCount = 0}, unfit},
        {"more sizes than there can be", {.MipMapCount = 0x7FFFFFFF}, unfit},
        {"sides whose product fits again", {.Width = 0x40000, .Height = 0x40000, .MipMapCount = 1}, size},
        {"sides that turn negative", {.Width = 0xFFFFFFFF}, size},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        // Stays empty when loading succeeds, so one comparison after the try serves good and bad
        // files alike.
        std::string fault;
        try
        {
            const auto texture = PVRTextureLoader::LoadIntoTexture(PVRImage(c.File.Build()));
            CHECK(texture->Format() == engine::TextureFormat::Etc2Rgba8);
            CHECK(texture->Width() == 8);
            CHECK(texture->Levels() == int(c.File.MipMapCount));
            CHECK(texture->Filter() == engine::TextureFilter::Smooth);
        }
        catch (const std::exception& error)
        {
            fault = error.what();
        }
        CHECK(fault == c.Fault);
    }
    CHECK_THROWS(PVRImage(platform::Bytes(51)));
}

} // namespace core
