/*
 * Turns a PVRImage into an engine::Texture that keeps the packed data as it is. A single switch
 * decides which formats are supported, and both the throwing and the asking method use it, so
 * their answers agree. Loading settles the format first, then fetches the data, and leaves the
 * check of sizes against data to the texture.
 */
#include "core/pvr/PVRTextureLoader.h"

#include "engine/EnumNames.h"

#include <fmt/format.h>

#include <optional>
#include <stdexcept>

namespace core
{

namespace
{

std::optional<engine::TextureFormat> FindTextureFormat(PixelFormat format)
{
    using engine::TextureFormat;
    switch (format)
    {
    case PixelFormat::PVRTC_2bpp_RGB:
        return TextureFormat::PvrtcRgb2;
    case PixelFormat::PVRTC_2bpp_RGBA:
        return TextureFormat::PvrtcRgba2;
    case PixelFormat::PVRTC_4bpp_RGB:
        return TextureFormat::PvrtcRgb4;
    case PixelFormat::PVRTC_4bpp_RGBA:
        return TextureFormat::PvrtcRgba4;
    case PixelFormat::ETC1:
        return TextureFormat::Etc1;
    case PixelFormat::DXT1:
        return TextureFormat::Dxt1;
    case PixelFormat::DXT5:
        return TextureFormat::Dxt5;
    case PixelFormat::BC4:
        return TextureFormat::Bc4;
    case PixelFormat::BC5:
        return TextureFormat::Bc5;
    case PixelFormat::BC7:
        return TextureFormat::Bc7;
    case PixelFormat::YUY2:
        return TextureFormat::Yuy2;
    case PixelFormat::ETC2_RGB:
        return TextureFormat::Etc2Rgb;
    case PixelFormat::ETC2_RGBA:
        return TextureFormat::Etc2Rgba8;
    case PixelFormat::ETC2_RGB_A1:
        return TextureFormat::Etc2Rgba1;
    case PixelFormat::ASTC_4x4:
        return TextureFormat::Astc4x4;
    case PixelFormat::ASTC_5x5:
        return TextureFormat::Astc5x5;
    case PixelFormat::ASTC_6x6:
        return TextureFormat::Astc6x6;
    case PixelFormat::ASTC_8x8:
        return TextureFormat::Astc8x8;
    case PixelFormat::ASTC_10x10:
        return TextureFormat::Astc10x10;
    case PixelFormat::ASTC_12x12:
        return TextureFormat::Astc12x12;
    // The format is cast from a number in the file, so values that match no enumerator arrive here
    // too.
    default:
        return std::nullopt;
    }
}

} // namespace

engine::TextureFormat PVRTextureLoader::GetTextureFormat(const PVRImage& image)
{
    const PixelFormat format = image.PixelFormat();
    if (const auto found = FindTextureFormat(format)) return *found;

    // A format without a name is reported by its number, so that the message still tells what the
    // file holds.
    const std::string_view name = engine::NameOf(format);
    throw std::runtime_error(fmt::format("Unsupported PixelFormat! {}",
        name.empty() ? std::to_string(std::uint32_t(format)) : std::string(name)));
}

bool PVRTextureLoader::IsValidTextureFormat(const PVRImage& image)
{
    return FindTextureFormat(image.PixelFormat()).has_value();
}

std::shared_ptr<engine::Texture> PVRTextureLoader::LoadIntoTexture(const PVRImage& image)
{
    // This comes first, so a file with both an unsupported format and bad metadata is reported for
    // its format.
    const engine::TextureFormat format = GetTextureFormat(image);
    const PVRHeader& header = image.RawHeaderData();
    const platform::BytesView data = image.GetTextureData();
    // The casts can turn a side negative: 0xFFFFFFFF becomes -1, which the texture rejects. The
    // bytes are copied because the view ends with the image, while the texture may live on.
    return std::make_shared<engine::Texture>(format, int(header.Width), int(header.Height),
        int(header.MipMapCount), platform::Bytes(data.begin(), data.end()));
}

} // namespace core
