#include "engine/draw/packed/BcBlocks.h"

namespace engine
{

namespace
{

PackedColour FromRgb565(std::uint16_t colour)
{
    return {std::uint8_t(WidenTo8(colour >> 11, 5)), std::uint8_t(WidenTo8(colour >> 5 & 63, 6)),
        std::uint8_t(WidenTo8(colour & 31, 5)), 255};
}

PackedColour Mix(const PackedColour& a, const PackedColour& b, int shareOfB, int whole)
{
    PackedColour mixed;
    for (std::size_t i = 0; i < 4; ++i)
        mixed[i] = std::uint8_t((a[i] * (whole - shareOfB) + b[i] * shareOfB) / whole);
    return mixed;
}

/// Two colours, and for each pixel how it mixes them. Only by themselves may such blocks hold black instead
/// of a fourth mixture.
PixelBlock UnpackColours(const std::uint8_t* bytes, bool mayHoldBlack)
{
    const auto first = ReadLittleEndian<std::uint16_t>(bytes),
               second = ReadLittleEndian<std::uint16_t>(bytes + 2);
    const PackedColour a = FromRgb565(first), b = FromRgb565(second);
    const bool holdsBlack = mayHoldBlack && first <= second;
    const std::array<PackedColour, 4> palette = {a, b, holdsBlack ? Mix(a, b, 1, 2) : Mix(a, b, 1, 3),
        holdsBlack ? PackedColour{0, 0, 0, 255} : Mix(a, b, 2, 3)};
    const auto choices = ReadLittleEndian<std::uint32_t>(bytes + 4);
    PixelBlock block;
    for (std::size_t i = 0; i < block.size(); ++i)
        block[i] = palette[choices >> (2 * i) & 3];
    return block;
}

/// Two values, and for each pixel how it mixes them.
void UnpackChannel(const std::uint8_t* bytes, std::size_t channel, PixelBlock& block)
{
    const int a = bytes[0], b = bytes[1];
    std::array<int, 8> palette = {a, b, 0, 0, 0, 0, 0, 255};
    const int mixtures = a > b ? 6 : 4;
    for (int i = 1; i <= mixtures; ++i)
        palette[std::size_t(i + 1)] = (a * (mixtures + 1 - i) + b * i) / (mixtures + 1);
    const auto choices = ReadLittleEndian<std::uint64_t>(bytes) >> 16;
    for (std::size_t i = 0; i < block.size(); ++i)
        block[i][channel] = std::uint8_t(palette[choices >> (3 * i) & 7]);
}

} // namespace

PixelBlock UnpackBc1(const std::uint8_t* bytes)
{
    return UnpackColours(bytes, true);
}

PixelBlock UnpackBc3(const std::uint8_t* bytes)
{
    PixelBlock block = UnpackColours(bytes + 8, false);
    UnpackChannel(bytes, 3, block);
    return block;
}

PixelBlock UnpackBc4(const std::uint8_t* bytes)
{
    PixelBlock block;
    block.fill({0, 0, 0, 255});
    UnpackChannel(bytes, 0, block);
    return block;
}

PixelBlock UnpackBc5(const std::uint8_t* bytes)
{
    PixelBlock block = UnpackBc4(bytes);
    UnpackChannel(bytes + 8, 1, block);
    return block;
}

} // namespace engine
