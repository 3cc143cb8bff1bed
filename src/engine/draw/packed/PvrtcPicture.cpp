#include "engine/draw/packed/PvrtcPicture.h"

#include <bit>
#include <stdexcept>
#include <utility>

namespace engine
{

namespace
{

int WidenTo5(std::uint32_t value, int bits)
{
    return WidenTo8(value & ((1u << bits) - 1), bits) >> 3;
}

/// Three channels of 5 bits and an alpha of 4, from 16 bits. The highest tells whether there is no alpha; the
/// lowest of the first colour isn't its own.
std::array<int, 4> ReadBlockColour(std::uint32_t bits, bool isFirst)
{
    const int blueBits = isFirst ? 4 : 5;
    const std::uint32_t blue = isFirst ? bits >> 1 : bits;
    if (bits & 0x8000) return {int(bits >> 10 & 31), int(bits >> 5 & 31), WidenTo5(blue, blueBits), 15};
    return {WidenTo5(bits >> 8, 4), WidenTo5(bits >> 4, 4), WidenTo5(blue, blueBits - 1),
        int(bits >> 12 & 7) * 2};
}

class PvrtcPicture
{
public:
    PvrtcPicture(int width, int height, int bitsPerPixel, std::span<const std::uint8_t> data)
        : m_width(width), m_height(height), m_blockWidth(bitsPerPixel == 2 ? 8 : 4),
          m_columns(std::max(width / m_blockWidth, 2)), m_rows(std::max(height / 4, 2)),
          m_mixtures(std::size_t(m_columns * m_blockWidth * m_rows * 4))
    {
        for (int row = 0; row < m_rows; ++row)
            for (int column = 0; column < m_columns; ++column)
            {
                const std::uint8_t* block = &data[BlockPlace(column, row) * 8];
                const auto colours = ReadLittleEndian<std::uint32_t>(block + 4);
                m_colours.push_back({ReadBlockColour(colours, true), ReadBlockColour(colours >> 16, false)});
                ReadMixtures(column, row, ReadLittleEndian<std::uint32_t>(block), colours & 1);
            }
    }

    std::vector<std::uint8_t> Unpack()
    {
        std::vector<std::uint8_t> pixels;
        pixels.reserve(std::size_t(m_width) * std::size_t(m_height) * 4);
        for (int y = 0; y < m_height; ++y)
            for (int x = 0; x < m_width; ++x)
            {
                const int share = ShareAt(x, y);
                const auto [first, second] = ColoursAt(x, y);
                for (std::size_t i = 0; i < 4; ++i)
                    pixels.push_back(std::uint8_t((first[i] * (8 - share) + second[i] * share) / 8));
                if (MixtureAt(x, y).IsHole) pixels.back() = 0;
            }
        return pixels;
    }

private:
    enum class From
    {
        Itself,
        AllSides, ///< the mean of the neighbours
        LeftAndRight,
        AboveAndBelow,
    };
    struct Mixture
    {
        /// Of the second colour, in eighths.
        int Share = 0;
        From Source = From::Itself;
        bool IsHole = false;
    };

    /// Blocks are stored so that neighbours stay close: the bits of row and column take turns.
    std::size_t BlockPlace(int column, int row) const
    {
        std::size_t place = 0;
        int bit = 0;
        for (int mask = 1; mask < std::max(m_columns, m_rows); mask <<= 1)
        {
            if (mask < m_rows) place |= std::size_t((row & mask) != 0) << bit++;
            if (mask < m_columns) place |= std::size_t((column & mask) != 0) << bit++;
        }
        return place;
    }

    /// Beyond an edge the picture goes on with the opposite one.
    Mixture& MixtureAt(int x, int y)
    {
        const int width = m_columns * m_blockWidth, height = m_rows * 4;
        return m_mixtures[std::size_t((y + height) % height * width + (x + width) % width)];
    }

    void ReadMixtures(int column, int row, std::uint32_t bits, bool isOtherMode)
    {
        for (int y = 0; y < 4; ++y)
            for (int x = 0; x < m_blockWidth; ++x)
            {
                Mixture& mixture = MixtureAt(column * m_blockWidth + x, row * 4 + y);
                if (m_blockWidth == 4)
                    mixture = FullChoice(bits >> (y * 8 + x * 2), isOtherMode);
                else if (isOtherMode)
                    mixture = SparseChoice(bits, x, y);
                else
                    mixture.Share = bits >> (y * 8 + x) & 1 ? 8 : 0;
            }
    }

    static constexpr std::array<int, 4> Shares = {0, 3, 5, 8};

    static Mixture FullChoice(std::uint32_t bits, bool hasHoles)
    {
        const std::size_t choice = bits & 3;
        if (!hasHoles || choice == 0 || choice == 3) return {Shares[choice]};
        return {4, From::Itself, choice == 2};
    }

    /// Only every other pixel, as on a chessboard, has two bits of its own. Those of the first and of the
    /// middle one have lost their lower bit, which tells how the others follow from their neighbours.
    static Mixture SparseChoice(std::uint32_t bits, int x, int y)
    {
        const bool followsOneDirection = bits & 1;
        if ((x + y) % 2 != 0)
        {
            if (!followsOneDirection) return {0, From::AllSides};
            return {0, bits >> 20 & 1 ? From::AboveAndBelow : From::LeftAndRight};
        }
        const int place = y * 8 + x / 2 * 2;
        std::size_t choice = bits >> place & 3;
        if (place == 0 || (place == 20 && followsOneDirection)) choice = choice & 2 ? 3 : 0;
        return {Shares[choice]};
    }

    int ShareAt(int x, int y)
    {
        const int across = MixtureAt(x - 1, y).Share + MixtureAt(x + 1, y).Share;
        const int along = MixtureAt(x, y - 1).Share + MixtureAt(x, y + 1).Share;
        switch (MixtureAt(x, y).Source)
        {
        case From::Itself:
            break;
        case From::AllSides:
            return (across + along + 2) / 4;
        case From::LeftAndRight:
            return (across + 1) / 2;
        case From::AboveAndBelow:
            return (along + 1) / 2;
        }
        return MixtureAt(x, y).Share;
    }

    /// Both small pictures, which have a pixel in the middle of each block, enlarged at this place.
    std::pair<PackedColour, PackedColour> ColoursAt(int x, int y) const
    {
        const int shiftedX = x + m_columns * m_blockWidth - m_blockWidth / 2, shiftedY = y + m_rows * 4 - 2;
        const int inX = shiftedX % m_blockWidth, inY = shiftedY % 4;
        std::array<std::array<int, 4>, 2> sums{};
        for (const auto& [right, below] : {std::pair(0, 0), {1, 0}, {0, 1}, {1, 1}})
        {
            const int weight =
                (right ? inX : m_blockWidth - inX) * (below ? inY : 4 - inY) * 8 / m_blockWidth;
            const int column = (shiftedX / m_blockWidth + right) % m_columns,
                      row = (shiftedY / 4 + below) % m_rows;
            const auto& colours = m_colours[std::size_t(row * m_columns + column)];
            for (std::size_t which = 0; which < 2; ++which)
                for (std::size_t i = 0; i < 4; ++i)
                    sums[which][i] += colours[which][i] * weight;
        }
        const auto widened = [](const std::array<int, 4>& sum)
        {
            // The weights come to 32.
            PackedColour colour;
            for (std::size_t i = 0; i < 3; ++i)
                colour[i] = std::uint8_t((sum[i] >> 7) + (sum[i] >> 2));
            colour[3] = std::uint8_t((sum[3] >> 5) + (sum[3] >> 1));
            return colour;
        };
        return {widened(sums[0]), widened(sums[1])};
    }

    int m_width;
    int m_height;
    int m_blockWidth;
    int m_columns;
    int m_rows;
    std::vector<std::array<std::array<int, 4>, 2>> m_colours;
    std::vector<Mixture> m_mixtures;
};

} // namespace

std::vector<std::uint8_t> UnpackPvrtc(
    int width, int height, int bitsPerPixel, std::span<const std::uint8_t> data)
{
    const auto isPowerOfTwo = [](int length) { return std::has_single_bit(unsigned(length)); };
    if (!isPowerOfTwo(width) || !isPowerOfTwo(height))
        throw std::invalid_argument("The sides of a PVRTC picture are powers of two");
    return PvrtcPicture(width, height, bitsPerPixel, data).Unpack();
}

} // namespace engine
