#include "engine/draw/PictureHeader.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>

namespace engine
{

namespace
{

/// Throws beyond the file's end.
class PictureBytes
{
public:
    explicit PictureBytes(std::span<const std::uint8_t> file) : m_file(file) {}

    int At(std::size_t place) const
    {
        return place < m_file.size() ? m_file[place] : throw std::out_of_range("The file is too short");
    }
    /// The highest byte first.
    int Big(std::size_t place, int count) const
    {
        std::uint32_t number = 0;
        for (int i = 0; i < count; ++i)
            number = (number << 8) | std::uint32_t(At(place + std::size_t(i)));
        return int(number);
    }
    /// The lowest byte first.
    int Little(std::size_t place, int count) const
    {
        std::uint32_t number = 0;
        for (int i = count - 1; i >= 0; --i)
            number = (number << 8) | std::uint32_t(At(place + std::size_t(i)));
        return int(number);
    }
    bool Has(std::size_t place, std::string_view text) const
    {
        return place + text.size() <= m_file.size() &&
               std::string_view(reinterpret_cast<const char*>(&m_file[place]), text.size()) == text;
    }

private:
    std::span<const std::uint8_t> m_file;
};

std::optional<PictureHeader> ReadPngHeader(const PictureBytes& file)
{
    if (!file.Has(12, "IHDR")) return {};
    return PictureHeader{"PNG", file.Big(16, 4), file.Big(20, 4)};
}

/// Its size stands in the frame's segment, behind any number of others. They are found exactly as the decoder
/// finds them, or a file could show the two different sizes.
PictureHeader ReadJpegHeader(const PictureBytes& file)
{
    constexpr int FirstFrame = 0xC0, LastFrame = 0xCF, HuffmanTables = 0xC4, Extension = 0xC8,
                  ArithmeticTables = 0xCC, FirstRestart = 0xD0, LastRestart = 0xD7, Temporary = 1,
                  Filling = 0xFF;
    for (std::size_t place = 2;;)
    {
        while (file.At(place) != Filling)
            ++place;
        while (file.At(place) == Filling)
            ++place;
        const int marker = file.At(place++);
        const bool isAlone =
            marker == 0 || marker == Temporary || (marker >= FirstRestart && marker <= LastRestart);
        if (isAlone) continue;
        const bool isFrame = marker >= FirstFrame && marker <= LastFrame && marker != HuffmanTables &&
                             marker != Extension && marker != ArithmeticTables;
        if (isFrame) return {"JPG", file.Big(place + 5, 2), file.Big(place + 3, 2)};
        place += std::size_t(std::max(file.Big(place, 2), 2));
    }
}

std::optional<PictureHeader> ReadWebpHeader(const PictureBytes& file)
{
    constexpr int FourteenBits = 0x3FFF;
    if (file.Has(12, "VP8X")) return PictureHeader{"WEBP", file.Little(24, 3) + 1, file.Little(27, 3) + 1};
    if (file.Has(12, "VP8L"))
    {
        const int sizes = file.Little(21, 4);
        return PictureHeader{"WEBP", (sizes & FourteenBits) + 1, ((sizes >> 14) & FourteenBits) + 1};
    }
    if (!file.Has(12, "VP8 ")) return {};
    return PictureHeader{"WEBP", file.Little(26, 2) & FourteenBits, file.Little(28, 2) & FourteenBits};
}

} // namespace

std::optional<PictureHeader> PictureHeader::Read(std::span<const std::uint8_t> file)
try
{
    const PictureBytes bytes(file);
    std::optional<PictureHeader> header;
    if (bytes.Has(0, "\x89PNG"))
        header = ReadPngHeader(bytes);
    else if (bytes.Has(0, "\xFF\xD8\xFF"))
        header = ReadJpegHeader(bytes);
    else if (bytes.Has(0, "RIFF") && bytes.Has(8, "WEBP"))
        header = ReadWebpHeader(bytes);
    return header && header->Width > 0 && header->Height > 0 ? header : std::nullopt;
}
catch (const std::out_of_range&)
{
    return {};
}

PictureHeader PictureHeader::Check(std::span<const std::uint8_t> file)
{
    /// More than any device could show, and yet no danger to its memory.
    constexpr int LargestSide = 4096;

    const auto header = Read(file);
    if (!header) throw std::runtime_error("Neither PNG nor JPEG nor WebP");
    if (std::max(header->Width, header->Height) > LargestSide)
        throw std::runtime_error(
            fmt::format("A picture of {} x {} pixels is too large", header->Width, header->Height));
    return *header;
}

} // namespace engine
