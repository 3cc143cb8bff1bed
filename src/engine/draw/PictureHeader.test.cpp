#include "engine/draw/PictureHeader.h"

#include <doctest/doctest.h>

#include <string>

namespace engine
{

TEST_CASE("PictureHeader: what a file says of its size")
{
    using std::string_literals::operator""s;
    struct Case
    {
        std::string_view Name;
        std::string File;
        int Width;
        int Height;
    };
    const std::string jpegFrame = "\xFF\xC2\0\x0B\x08\0\xC8\x01\x2C\x01\x01\x11\0"s;
    const Case cases[] = {
        {"PNG", "\x89PNG\r\n\x1A\n\0\0\0\x0DIHDR\0\0\x01\x2C\0\0\0\xC8"s, 300, 200},
        {"PNG without a width", "\x89PNG\r\n\x1A\n\0\0\0\x0DIHDR\0\0\0\0\0\0\0\xC8"s, 0, 0},
        {"PNG that begins with something else", "\x89PNG\r\n\x1A\n\0\0\0\x0DtEXt\0\0\x01\x2C\0\0\0\xC8"s, 0,
            0},
        {"PNG, cut short", "\x89PNG\r\n\x1A\n\0\0\0\x0DIHDR\0\0\x01\x2C"s, 0, 0},
        {"JPEG behind another segment", "\xFF\xD8\xFF\xE0\0\x04\xFF\xC0"s + jpegFrame, 300, 200},
        {"JPEG behind markers without length", "\xFF\xD8\xFF\xD0\xFF\xFF\x01" + jpegFrame, 300, 200},
        {"JPEG without a frame", "\xFF\xD8\xFF\xE0\0\x04\0\0"s, 0, 0},
        {"WebP, lossy", "RIFF\0\0\0\0WEBPVP8 \0\0\0\0\0\0\0\x9D\x01\x2A\x2C\x41\xC8\0"s, 300, 200},
        {"WebP, lossless", "RIFF\0\0\0\0WEBPVP8L\0\0\0\0\x2F\x2B\xC1\x31\0"s, 300, 200},
        {"WebP with alpha", "RIFF\0\0\0\0WEBPVP8X\x0A\0\0\0\x10\0\0\0\x2B\x01\0\xC7\0\0"s, 300, 200},
        {"WebP of an unknown kind", "RIFF\0\0\0\0WEBP" + std::string(30, ' '), 0, 0},
        {"nothing", "", 0, 0},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        const auto header =
            PictureHeader::Read({reinterpret_cast<const std::uint8_t*>(c.File.data()), c.File.size()});
        CHECK(header.has_value() == (c.Width > 0));
        if (!header) continue;
        CHECK(header->Width == c.Width);
        CHECK(header->Height == c.Height);
    }
}

} // namespace engine
