#include "engine/draw/packed/PackedPixels.h"

#include "engine/draw/packed/BcBlocks.h"
#include "engine/draw/packed/EtcBlocks.h"
#include "engine/draw/packed/PvrtcPicture.h"

#include <astcenc.h>

#include <memory>
#include <stdexcept>

namespace engine
{

namespace
{

struct BlockShape
{
    int Width;
    int Height;
    int Bytes;
    /// Pictures are never stored in fewer blocks than this in each direction.
    int LeastBlocks = 1;
};

BlockShape ShapeOf(TextureFormat format)
{
    switch (format)
    {
    case TextureFormat::Colours:
        return {1, 1, 4};
    case TextureFormat::Grey:
        return {1, 1, 1};
    case TextureFormat::PvrtcRgb2:
    case TextureFormat::PvrtcRgba2:
        return {8, 4, 8, 2};
    case TextureFormat::PvrtcRgb4:
    case TextureFormat::PvrtcRgba4:
        return {4, 4, 8, 2};
    case TextureFormat::Etc1:
    case TextureFormat::Etc2Rgb:
    case TextureFormat::Etc2Rgba1:
    case TextureFormat::Dxt1:
    case TextureFormat::Bc4:
        return {4, 4, 8};
    case TextureFormat::Etc2Rgba8:
    case TextureFormat::Dxt5:
    case TextureFormat::Bc5:
    case TextureFormat::Bc7:
        return {4, 4, 16};
    case TextureFormat::Yuy2:
        return {2, 1, 4};
    case TextureFormat::Astc4x4:
        return {4, 4, 16};
    case TextureFormat::Astc5x5:
        return {5, 5, 16};
    case TextureFormat::Astc6x6:
        return {6, 6, 16};
    case TextureFormat::Astc8x8:
        return {8, 8, 16};
    case TextureFormat::Astc10x10:
        return {10, 10, 16};
    case TextureFormat::Astc12x12:
        return {12, 12, 16};
    }
    throw std::invalid_argument("No such texture format");
}

using UnpackBlock = PixelBlock (*)(const std::uint8_t* bytes);

std::vector<std::uint8_t> UnpackBlocks(
    UnpackBlock unpack, int bytesPerBlock, int width, int height, const std::uint8_t* bytes)
{
    std::vector<std::uint8_t> pixels(std::size_t(width) * std::size_t(height) * 4);
    for (int top = 0; top < height; top += 4)
        for (int left = 0; left < width; left += 4, bytes += bytesPerBlock)
        {
            const PixelBlock block = unpack(bytes);
            const int columns = std::min(4, width - left), rows = std::min(4, height - top);
            for (int y = 0; y < rows; ++y)
                std::memcpy(&pixels[(std::size_t(top + y) * std::size_t(width) + std::size_t(left)) * 4],
                    &block[std::size_t(y * 4)], std::size_t(columns) * 4);
        }
    return pixels;
}

/// Two pixels have a brightness each, and share their colour.
std::vector<std::uint8_t> UnpackYuy2(int width, int height, const std::uint8_t* bytes)
{
    std::vector<std::uint8_t> pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            const std::uint8_t* pair =
                bytes + (std::size_t(y) * std::size_t((width + 1) / 2) + std::size_t(x / 2)) * 4;
            const int brightness = 298 * (pair[x % 2 * 2] - 16), blue = pair[1] - 128, red = pair[3] - 128;
            pixels.insert(pixels.end(), {ToByte((brightness + 409 * red + 128) >> 8),
                                            ToByte((brightness - 100 * blue - 208 * red + 128) >> 8),
                                            ToByte((brightness + 516 * blue + 128) >> 8), 255});
        }
    return pixels;
}

std::vector<std::uint8_t> UnpackAstc(int blockSize, int width, int height, std::span<const std::uint8_t> data)
{
    const auto check = [](astcenc_error error)
    {
        if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
    };
    astcenc_config config{};
    const auto side = unsigned(blockSize);
    check(astcenc_config_init(
        ASTCENC_PRF_LDR, side, side, 1, ASTCENC_PRE_FASTEST, ASTCENC_FLG_DECOMPRESS_ONLY, &config));
    astcenc_context* made = nullptr;
    check(astcenc_context_alloc(&config, 1, &made));
    const std::unique_ptr<astcenc_context, decltype(&astcenc_context_free)> context(
        made, astcenc_context_free);

    std::vector<std::uint8_t> pixels(std::size_t(width) * std::size_t(height) * 4);
    void* slice = pixels.data();
    astcenc_image image{unsigned(width), unsigned(height), 1, ASTCENC_TYPE_U8, &slice};
    const astcenc_swizzle swizzle{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};
    check(astcenc_decompress_image(context.get(), data.data(), data.size(), &image, &swizzle, 0));
    return pixels;
}

} // namespace

std::uint64_t PackedSize(TextureFormat format, std::uint64_t width, std::uint64_t height)
{
    const BlockShape shape = ShapeOf(format);
    const auto blocks = [&](std::uint64_t length, int ofBlock)
    {
        return std::max(
            (length + std::uint64_t(ofBlock) - 1) / std::uint64_t(ofBlock), std::uint64_t(shape.LeastBlocks));
    };
    return blocks(width, shape.Width) * blocks(height, shape.Height) * std::uint64_t(shape.Bytes);
}

std::vector<std::uint8_t> UnpackPixels(
    TextureFormat format, int width, int height, std::span<const std::uint8_t> data)
{
    const BlockShape shape = ShapeOf(format);
    if (data.size() != PackedSize(format, std::uint64_t(width), std::uint64_t(height)))
        throw std::invalid_argument("A picture's data doesn't have the size that its format asks for");

    const auto blocks = [&](UnpackBlock unpack)
    { return UnpackBlocks(unpack, shape.Bytes, width, height, data.data()); };
    switch (format)
    {
    case TextureFormat::Colours:
    case TextureFormat::Grey:
        return {data.begin(), data.end()};
    case TextureFormat::PvrtcRgb2:
    case TextureFormat::PvrtcRgba2:
        return UnpackPvrtc(width, height, 2, data);
    case TextureFormat::PvrtcRgb4:
    case TextureFormat::PvrtcRgba4:
        return UnpackPvrtc(width, height, 4, data);
    case TextureFormat::Etc1:
    case TextureFormat::Etc2Rgb:
        return blocks(UnpackEtc2);
    case TextureFormat::Etc2Rgba1:
        return blocks(UnpackEtc2WithHoles);
    case TextureFormat::Etc2Rgba8:
        return blocks(UnpackEtc2WithAlpha);
    case TextureFormat::Dxt1:
        return blocks(UnpackBc1);
    case TextureFormat::Dxt5:
        return blocks(UnpackBc3);
    case TextureFormat::Bc4:
        return blocks(UnpackBc4);
    case TextureFormat::Bc5:
        return blocks(UnpackBc5);
    case TextureFormat::Bc7:
        return blocks(UnpackBc7);
    case TextureFormat::Yuy2:
        return UnpackYuy2(width, height, data.data());
    default:
        return UnpackAstc(shape.Width, width, height, data);
    }
}

} // namespace engine
