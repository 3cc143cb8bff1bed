#include "engine/draw/packed/EtcBlocks.h"

namespace engine
{

namespace
{

using EtcColour = std::array<int, 3>;

/// The block's first half of the highest byte last: fields are counted from the lowest bit.
struct EtcBits
{
    std::uint64_t Value;

    int At(int lowest, int count) const { return int(Value >> lowest & ((1u << count) - 1)); }
    /// Of a pixel, counted down the columns.
    std::size_t Choice(int x, int y) const
    {
        const int pixel = x * 4 + y;
        return std::size_t(At(pixel + 16, 1) << 1 | At(pixel, 1));
    }
};

EtcBits ReadEtcBits(const std::uint8_t* bytes)
{
    std::uint64_t value = 0;
    for (int i = 0; i < 8; ++i)
        value = value << 8 | bytes[i];
    return {value};
}

PackedColour Shifted(const EtcColour& colour, int by)
{
    return {ToByte(colour[0] + by), ToByte(colour[1] + by), ToByte(colour[2] + by), 255};
}

EtcColour From4(int red, int green, int blue)
{
    return {red * 17, green * 17, blue * 17};
}

template <class Pick>
PixelBlock FillBlock(Pick pick)
{
    PixelBlock block;
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x)
            block[std::size_t(y * 4 + x)] = pick(x, y);
    return block;
}

constexpr PackedColour Hole = {0, 0, 0, 0};

/// Two halves with a colour each, made lighter and darker pixel by pixel.
PixelBlock UnpackHalves(const EtcBits& bits, const EtcColour& first, const EtcColour& second, bool hasHoles)
{
    constexpr std::array<std::array<int, 2>, 8> Steps = {
        {{2, 8}, {5, 17}, {9, 29}, {13, 42}, {18, 60}, {24, 80}, {33, 106}, {47, 183}}};
    const bool isOneAboveTheOther = bits.At(32, 1) != 0;
    return FillBlock(
        [&](int x, int y)
        {
            const bool isSecond = (isOneAboveTheOther ? y : x) >= 2;
            const auto& [small, large] = Steps[std::size_t(bits.At(isSecond ? 34 : 37, 3))];
            const std::size_t choice = bits.Choice(x, y);
            if (hasHoles && choice == 2) return Hole;

            const std::array<int, 4> by = {hasHoles ? 0 : small, large, -small, -large};
            return Shifted(isSecond ? second : first, by[choice]);
        });
}

constexpr std::array<int, 8> Distances = {3, 6, 11, 16, 23, 32, 41, 64};

PixelBlock UnpackPalette(const EtcBits& bits, const std::array<PackedColour, 4>& palette, bool hasHoles)
{
    return FillBlock(
        [&](int x, int y)
        {
            const std::size_t choice = bits.Choice(x, y);
            return hasHoles && choice == 2 ? Hole : palette[choice];
        });
}

/// One colour, and another with a lighter and a darker one.
PixelBlock UnpackT(const EtcBits& bits, bool hasHoles)
{
    const EtcColour single = From4(bits.At(59, 2) << 2 | bits.At(56, 2), bits.At(52, 4), bits.At(48, 4));
    const EtcColour middle = From4(bits.At(44, 4), bits.At(40, 4), bits.At(36, 4));
    const int distance = Distances[std::size_t(bits.At(34, 2) << 1 | bits.At(32, 1))];
    return UnpackPalette(bits,
        {Shifted(single, 0), Shifted(middle, distance), Shifted(middle, 0), Shifted(middle, -distance)},
        hasHoles);
}

/// Two colours, each a little lighter and darker.
PixelBlock UnpackH(const EtcBits& bits, bool hasHoles)
{
    const int red = bits.At(59, 4), green = bits.At(56, 3) << 1 | bits.At(52, 1),
              blue = bits.At(51, 1) << 3 | bits.At(47, 3);
    const int red2 = bits.At(43, 4), green2 = bits.At(39, 4), blue2 = bits.At(35, 4);
    const bool isFirstLarger = (red << 8 | green << 4 | blue) >= (red2 << 8 | green2 << 4 | blue2);
    const int distance =
        Distances[std::size_t(bits.At(34, 1) << 2 | bits.At(32, 1) << 1 | int(isFirstLarger))];
    const EtcColour first = From4(red, green, blue), second = From4(red2, green2, blue2);
    return UnpackPalette(bits,
        {Shifted(first, distance), Shifted(first, -distance), Shifted(second, distance),
            Shifted(second, -distance)},
        hasHoles);
}

/// Colours that change evenly from the upper left corner to the right and down.
PixelBlock UnpackPlane(const EtcBits& bits)
{
    const EtcColour corner = {WidenTo8(std::uint32_t(bits.At(57, 6)), 6),
        WidenTo8(std::uint32_t(bits.At(56, 1) << 6 | bits.At(49, 6)), 7),
        WidenTo8(std::uint32_t(bits.At(48, 1) << 5 | bits.At(43, 2) << 3 | bits.At(39, 3)), 6)};
    const EtcColour right = {WidenTo8(std::uint32_t(bits.At(34, 5) << 1 | bits.At(32, 1)), 6),
        WidenTo8(std::uint32_t(bits.At(25, 7)), 7), WidenTo8(std::uint32_t(bits.At(19, 6)), 6)};
    const EtcColour below = {WidenTo8(std::uint32_t(bits.At(13, 6)), 6),
        WidenTo8(std::uint32_t(bits.At(6, 7)), 7), WidenTo8(std::uint32_t(bits.At(0, 6)), 6)};
    return FillBlock(
        [&](int x, int y)
        {
            EtcColour colour;
            for (std::size_t i = 0; i < 3; ++i)
                colour[i] =
                    (x * (right[i] - corner[i]) + y * (below[i] - corner[i]) + 4 * corner[i] + 2) >> 2;
            return Shifted(colour, 0);
        });
}

/// The second colour is stored as a difference. Where it would leave the range, the block is of another kind.
PixelBlock UnpackDifferential(const EtcBits& bits, bool hasHoles)
{
    EtcColour first, second;
    for (int i = 0; i < 3; ++i)
    {
        const int base = bits.At(59 - 8 * i, 5), difference = bits.At(56 - 8 * i, 3);
        const int other = base + (difference >= 4 ? difference - 8 : difference);
        if (other < 0 || other > 31)
            return i == 0 ? UnpackT(bits, hasHoles) : i == 1 ? UnpackH(bits, hasHoles) : UnpackPlane(bits);

        first[std::size_t(i)] = WidenTo8(std::uint32_t(base), 5);
        second[std::size_t(i)] = WidenTo8(std::uint32_t(other), 5);
    }
    return UnpackHalves(bits, first, second, hasHoles);
}

void UnpackEtcAlpha(const std::uint8_t* bytes, PixelBlock& block)
{
    constexpr std::array<std::array<int, 4>, 16> Steps = {
        {{3, 6, 9, 15}, {3, 7, 10, 13}, {2, 5, 8, 13}, {2, 4, 6, 13}, {3, 6, 8, 12}, {3, 7, 9, 11},
            {4, 7, 8, 11}, {3, 5, 8, 11}, {2, 6, 8, 10}, {2, 5, 8, 10}, {2, 4, 8, 10}, {2, 5, 7, 10},
            {3, 4, 7, 10}, {1, 2, 3, 10}, {4, 6, 8, 9}, {3, 5, 7, 9}}};
    const EtcBits bits = ReadEtcBits(bytes);
    const int base = bits.At(56, 8), factor = bits.At(52, 4);
    const auto& steps = Steps[std::size_t(bits.At(48, 4))];
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 4; ++y)
        {
            const int choice = bits.At(45 - 3 * (x * 4 + y), 3);
            const int step = steps[std::size_t(choice & 3)];
            block[std::size_t(y * 4 + x)][3] = ToByte(base + factor * (choice < 4 ? -step : step - 1));
        }
}

} // namespace

PixelBlock UnpackEtc2(const std::uint8_t* bytes)
{
    const EtcBits bits = ReadEtcBits(bytes);
    if (bits.At(33, 1)) return UnpackDifferential(bits, false);

    return UnpackHalves(bits, From4(bits.At(60, 4), bits.At(52, 4), bits.At(44, 4)),
        From4(bits.At(56, 4), bits.At(48, 4), bits.At(40, 4)), false);
}

PixelBlock UnpackEtc2WithHoles(const std::uint8_t* bytes)
{
    const EtcBits bits = ReadEtcBits(bytes);
    return UnpackDifferential(bits, bits.At(33, 1) == 0);
}

PixelBlock UnpackEtc2WithAlpha(const std::uint8_t* bytes)
{
    PixelBlock block = UnpackEtc2(bytes + 8);
    UnpackEtcAlpha(bytes, block);
    return block;
}

} // namespace engine
