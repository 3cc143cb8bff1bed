#include "engine/draw/packed/BcBlocks.h"

namespace engine
{

namespace
{

/// How many bits the parts of a block take in each of the format's eight modes.
struct Bc7Mode
{
    int Subsets;
    int PartitionBits;
    int RotationBits;
    int SelectionBits;
    int ColourBits;
    int AlphaBits;
    int EndpointBits; ///< each colour has a lowest bit of its own
    int SharedBits;   ///< each pair of colours has one
    int ChoiceBits;
    int SecondChoiceBits;
};
constexpr std::array<Bc7Mode, 8> Modes = {{
    {3, 4, 0, 0, 4, 0, 1, 0, 3, 0},
    {2, 6, 0, 0, 6, 0, 0, 1, 3, 0},
    {3, 6, 0, 0, 5, 0, 0, 0, 2, 0},
    {2, 6, 0, 0, 7, 0, 1, 0, 2, 0},
    {1, 0, 2, 1, 5, 6, 0, 0, 2, 3},
    {1, 0, 2, 0, 7, 8, 0, 0, 2, 2},
    {1, 0, 0, 0, 7, 7, 1, 0, 4, 0},
    {2, 6, 0, 0, 5, 5, 1, 0, 2, 0},
}};

/// For each partition a bit for each pixel: its subset.
constexpr std::array<std::uint16_t, 64> TwoSubsets = {0xCCCC, 0x8888, 0xEEEE, 0xECC8, 0xC880, 0xFEEC, 0xFEC8,
    0xEC80, 0xC800, 0xFFEC, 0xFE80, 0xE800, 0xFFE8, 0xFF00, 0xFFF0, 0xF000, 0xF710, 0x008E, 0x7100, 0x08CE,
    0x008C, 0x7310, 0x3100, 0x8CCE, 0x088C, 0x3110, 0x6666, 0x366C, 0x17E8, 0x0FF0, 0x718E, 0x399C, 0xAAAA,
    0xF0F0, 0x5A5A, 0x33CC, 0x3C3C, 0x55AA, 0x9696, 0xA55A, 0x73CE, 0x13C8, 0x324C, 0x3BDC, 0x6996, 0xC33C,
    0x9966, 0x0660, 0x0272, 0x04E4, 0x4E40, 0x2720, 0xC936, 0x936C, 0x39C6, 0x639C, 0x9336, 0x9CC6, 0x817E,
    0xE718, 0xCCF0, 0x0FCC, 0x7744, 0xEE22};
/// The same with two bits a pixel.
constexpr std::array<std::uint32_t, 64> ThreeSubsets = {0xAA685050, 0x6A5A5040, 0x5A5A4200, 0x5450A0A8,
    0xA5A50000, 0xA0A05050, 0x5555A0A0, 0x5A5A5050, 0xAA550000, 0xAA555500, 0xAAAA5500, 0x90909090,
    0x94949494, 0xA4A4A4A4, 0xA9A59450, 0x2A0A4250, 0xA5945040, 0x0A425054, 0xA5A5A500, 0x55A0A0A0,
    0xA8A85454, 0x6A6A4040, 0xA4A45000, 0x1A1A0500, 0x0050A4A4, 0xAAA59090, 0x14696914, 0x69691400,
    0xA08585A0, 0xAA821414, 0x50A4A450, 0x6A5A0200, 0xA9A58000, 0x5090A0A8, 0xA8A09050, 0x24242424,
    0x00AA5500, 0x24924924, 0x24499224, 0x50A50A50, 0x500AA550, 0xAAAA4444, 0x66660000, 0xA5A0A5A0,
    0x50A050A0, 0x69286928, 0x44AAAA44, 0x66666600, 0xAA444444, 0x54A854A8, 0x95809580, 0x96969600,
    0xA85454A8, 0x80959580, 0xAA141414, 0x96960000, 0xAAAA1414, 0xA05050A0, 0xA0A5A5A0, 0x96000000,
    0x40804080, 0xA9A8A9A8, 0xAAAAAA44, 0x2A4A5254};

/// The pixel of each further subset whose choice has a bit less, since its highest is always 0.
constexpr std::array<std::uint8_t, 64> AnchorOfTwo = {15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15,
    15, 15, 15, 2, 8, 2, 2, 8, 8, 15, 2, 8, 2, 2, 8, 8, 2, 2, 15, 15, 6, 8, 2, 8, 15, 15, 2, 8, 2, 2, 2, 15,
    15, 6, 6, 2, 6, 8, 15, 15, 2, 2, 15, 15, 15, 15, 15, 2, 2, 15};
constexpr std::array<std::uint8_t, 64> SecondAnchorOfThree = {3, 3, 15, 15, 8, 3, 15, 15, 8, 8, 6, 6, 6, 5, 3,
    3, 3, 3, 8, 15, 3, 3, 6, 10, 5, 8, 8, 6, 8, 5, 15, 15, 8, 15, 3, 5, 6, 10, 8, 15, 15, 3, 15, 5, 15, 15,
    15, 15, 3, 15, 5, 5, 5, 8, 5, 10, 5, 10, 8, 13, 15, 12, 3, 3};
constexpr std::array<std::uint8_t, 64> ThirdAnchorOfThree = {15, 8, 8, 3, 15, 15, 3, 8, 15, 15, 15, 15, 15,
    15, 15, 8, 15, 8, 15, 3, 15, 8, 15, 8, 3, 15, 6, 10, 15, 15, 10, 8, 15, 3, 15, 10, 10, 8, 9, 10, 6, 15, 8,
    15, 3, 6, 6, 8, 15, 3, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 3, 15, 15, 8};

int WeightOf(int choice, int bits)
{
    constexpr std::array<int, 4> Of2 = {0, 21, 43, 64};
    constexpr std::array<int, 8> Of3 = {0, 9, 18, 27, 37, 46, 55, 64};
    constexpr std::array<int, 16> Of4 = {0, 4, 9, 13, 17, 21, 26, 30, 34, 38, 43, 47, 51, 55, 60, 64};
    const auto place = std::size_t(choice);
    return bits == 2 ? Of2[place] : bits == 3 ? Of3[place] : Of4[place];
}

class BitReader
{
public:
    explicit BitReader(const std::uint8_t* bytes)
        : m_low(ReadLittleEndian<std::uint64_t>(bytes)), m_high(ReadLittleEndian<std::uint64_t>(bytes + 8))
    {
    }

    int Take(int bits)
    {
        if (bits == 0) return 0;

        const int value = int(m_low & ((1u << bits) - 1));
        m_low = m_low >> bits | m_high << (64 - bits);
        m_high >>= bits;
        return value;
    }

private:
    std::uint64_t m_low;
    std::uint64_t m_high;
};

using EndpointList = std::array<std::array<int, 4>, 6>;

EndpointList ReadEndpoints(BitReader& bits, const Bc7Mode& mode)
{
    const auto count = std::size_t(2 * mode.Subsets);
    EndpointList endpoints{};
    for (std::size_t channel = 0; channel < 4; ++channel)
        for (std::size_t i = 0; i < count; ++i)
            endpoints[i][channel] = bits.Take(channel == 3 ? mode.AlphaBits : mode.ColourBits);

    std::array<int, 6> lowest{};
    for (std::size_t i = 0; i < count; ++i)
    {
        if (mode.EndpointBits) lowest[i] = bits.Take(1);
        if (mode.SharedBits) lowest[i] = i % 2 == 0 ? bits.Take(1) : lowest[i - 1];
    }
    const int extra = mode.EndpointBits | mode.SharedBits;
    for (std::size_t i = 0; i < count; ++i)
        for (std::size_t channel = 0; channel < 4; ++channel)
        {
            const int width = channel == 3 ? mode.AlphaBits : mode.ColourBits;
            const auto value = std::uint32_t(endpoints[i][channel] << extra | lowest[i]);
            endpoints[i][channel] = width == 0 ? 255 : WidenTo8(value, width + extra);
        }
    return endpoints;
}

std::array<int, 16> ReadChoices(BitReader& bits, int width, const std::array<int, 3>& anchors)
{
    std::array<int, 16> choices{};
    if (width == 0) return choices;
    for (int i = 0; i < 16; ++i)
        choices[std::size_t(i)] = bits.Take(std::ranges::count(anchors, i) > 0 ? width - 1 : width);
    return choices;
}

} // namespace

PixelBlock UnpackBc7(const std::uint8_t* bytes)
{
    PixelBlock block{};
    if (bytes[0] == 0) return block; // a mode that doesn't exist

    BitReader bits(bytes);
    std::size_t number = 0;
    while (bits.Take(1) == 0)
        ++number;
    const Bc7Mode& mode = Modes[number];
    const auto partition = std::size_t(bits.Take(mode.PartitionBits));
    const int rotation = bits.Take(mode.RotationBits);
    const bool isSwapped = bits.Take(mode.SelectionBits) != 0;
    const EndpointList endpoints = ReadEndpoints(bits, mode);

    std::array<int, 3> anchors{};
    if (mode.Subsets == 2) anchors[1] = AnchorOfTwo[partition];
    if (mode.Subsets == 3) anchors = {0, SecondAnchorOfThree[partition], ThirdAnchorOfThree[partition]};
    const std::array<int, 16> choices = ReadChoices(bits, mode.ChoiceBits, anchors);
    const std::array<int, 16> second = ReadChoices(bits, mode.SecondChoiceBits, {});

    for (std::size_t i = 0; i < block.size(); ++i)
    {
        std::size_t subset = 0;
        if (mode.Subsets == 2) subset = TwoSubsets[partition] >> i & 1;
        if (mode.Subsets == 3) subset = ThreeSubsets[partition] >> (2 * i) & 3;

        int colourWeight = WeightOf(choices[i], mode.ChoiceBits), alphaWeight = colourWeight;
        if (mode.SecondChoiceBits) alphaWeight = WeightOf(second[i], mode.SecondChoiceBits);
        if (isSwapped) std::swap(colourWeight, alphaWeight);
        for (std::size_t channel = 0; channel < 4; ++channel)
        {
            const int weight = channel == 3 ? alphaWeight : colourWeight;
            const int from = endpoints[2 * subset][channel], to = endpoints[2 * subset + 1][channel];
            block[i][channel] = std::uint8_t((from * (64 - weight) + to * weight + 32) / 64);
        }
        if (rotation > 0) std::swap(block[i][3], block[i][std::size_t(rotation - 1)]);
    }
    return block;
}

} // namespace engine
