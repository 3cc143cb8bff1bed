#include "engine/draw/DeviceTexture.h"

#include "engine/Log.h"
#include "engine/draw/packed/PackedPixels.h"

#include <GLES3/gl3.h>
// The formats of extensions.
#include <GLES2/gl2ext.h>

namespace engine
{

namespace
{

GLenum PixelLayout(const Texture& texture)
{
    return texture.Format() == TextureFormat::Grey ? GL_RED : GL_RGBA;
}

/// 0 when OpenGL has no name for it.
GLenum PackedName(TextureFormat format)
{
    switch (format)
    {
    case TextureFormat::PvrtcRgb2:
        return GL_COMPRESSED_RGB_PVRTC_2BPPV1_IMG;
    case TextureFormat::PvrtcRgba2:
        return GL_COMPRESSED_RGBA_PVRTC_2BPPV1_IMG;
    case TextureFormat::PvrtcRgb4:
        return GL_COMPRESSED_RGB_PVRTC_4BPPV1_IMG;
    case TextureFormat::PvrtcRgba4:
        return GL_COMPRESSED_RGBA_PVRTC_4BPPV1_IMG;
    case TextureFormat::Etc1: // its pictures are ETC2 ones too
    case TextureFormat::Etc2Rgb:
        return GL_COMPRESSED_RGB8_ETC2;
    case TextureFormat::Etc2Rgba1:
        return GL_COMPRESSED_RGB8_PUNCHTHROUGH_ALPHA1_ETC2;
    case TextureFormat::Etc2Rgba8:
        return GL_COMPRESSED_RGBA8_ETC2_EAC;
    case TextureFormat::Dxt1:
        return GL_COMPRESSED_RGB_S3TC_DXT1_EXT;
    case TextureFormat::Dxt5:
        return GL_COMPRESSED_RGBA_S3TC_DXT5_EXT;
    case TextureFormat::Bc4:
        return GL_COMPRESSED_RED_RGTC1_EXT;
    case TextureFormat::Bc5:
        return GL_COMPRESSED_RED_GREEN_RGTC2_EXT;
    case TextureFormat::Bc7:
        return GL_COMPRESSED_RGBA_BPTC_UNORM_EXT;
    case TextureFormat::Astc4x4:
        return GL_COMPRESSED_RGBA_ASTC_4x4_KHR;
    case TextureFormat::Astc5x5:
        return GL_COMPRESSED_RGBA_ASTC_5x5_KHR;
    case TextureFormat::Astc6x6:
        return GL_COMPRESSED_RGBA_ASTC_6x6_KHR;
    case TextureFormat::Astc8x8:
        return GL_COMPRESSED_RGBA_ASTC_8x8_KHR;
    case TextureFormat::Astc10x10:
        return GL_COMPRESSED_RGBA_ASTC_10x10_KHR;
    case TextureFormat::Astc12x12:
        return GL_COMPRESSED_RGBA_ASTC_12x12_KHR;
    default:
        return 0;
    }
}

bool IsReadByDevice(GLenum packed)
{
    int count = 0;
    glGetIntegerv(GL_NUM_COMPRESSED_TEXTURE_FORMATS, &count);
    std::vector<int> known(std::size_t(count) + 1);
    glGetIntegerv(GL_COMPRESSED_TEXTURE_FORMATS, known.data());
    return packed != 0 && std::ranges::find(known, int(packed)) != known.end();
}

} // namespace

void DeviceBin::Empty()
{
    std::lock_guard lock(Mutex);
    glDeleteTextures(GLsizei(Textures.size()), Textures.data());
    glDeleteFramebuffers(GLsizei(FrameBuffers.size()), FrameBuffers.data());
    Textures.clear();
    FrameBuffers.clear();
}

DeviceTexture::DeviceTexture(std::shared_ptr<DeviceBin> bin) : m_bin(std::move(bin))
{
    glGenTextures(1, &m_name);
}

DeviceTexture::~DeviceTexture()
{
    std::lock_guard lock(m_bin->Mutex);
    m_bin->Textures.push_back(m_name);
    if (m_frameBuffer) m_bin->FrameBuffers.push_back(m_frameBuffer);
}

bool DeviceTexture::IsStored(const Texture& texture, const std::shared_ptr<DeviceBin>& bin)
{
    return texture.m_onDevice && texture.m_onDevice->m_bin == bin;
}

void DeviceTexture::Bind(Texture* wanted, const std::shared_ptr<DeviceBin>& bin, Sampling sampling)
{
    if (!wanted || wanted->IsDestroyed()) return glBindTexture(GL_TEXTURE_2D, 0);

    Texture& texture = *wanted;
    const bool isNew = !IsStored(texture, bin);
    if (isNew) texture.m_onDevice = std::make_unique<DeviceTexture>(bin);
    DeviceTexture& device = *texture.m_onDevice;
    glBindTexture(GL_TEXTURE_2D, device.m_name);
    if (isNew)
        device.Store(texture);
    else if (!texture.m_changed.IsEmpty())
        device.Change(texture);

    const bool isSharp = texture.m_filter == TextureFilter::Sharp || sampling == Sampling::Nearest;
    const GLint smooth = sampling == Sampling::Levels ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isSharp ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isSharp ? GL_NEAREST : smooth);
}

bool DeviceTexture::HasStraightAlpha(const Texture* texture)
{
    return texture && texture->m_onDevice && texture->m_onDevice->m_hasStraightAlpha;
}

void DeviceTexture::BindAsTarget(Texture& texture, const std::shared_ptr<DeviceBin>& bin)
{
    BindAsSource(texture, bin);
    texture.m_edition = Texture::NextEdition();
}

void DeviceTexture::BindAsSource(Texture& texture, const std::shared_ptr<DeviceBin>& bin)
{
    Bind(&texture, bin);
    DeviceTexture& device = *texture.m_onDevice;
    const bool isNew = device.m_frameBuffer == 0;
    if (isNew) glGenFramebuffers(1, &device.m_frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, device.m_frameBuffer);
    if (isNew) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, device.m_name, 0);
    // Nothing may be drawn into a texture that shaders can read.
    glBindTexture(GL_TEXTURE_2D, 0);
}

void DeviceTexture::Store(Texture& texture)
{
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    try
    {
        texture.Load();
    }
    catch (const std::exception& error)
    {
        LogWarning(error.what());
    }
    texture.m_opaqueParts = texture.m_pixels.OpaqueParts();
    if (texture.m_use == Texture::Use::Target) return StoreTransparent(texture);
    if (texture.m_use == Texture::Use::Packed)
    {
        if (IsReadByDevice(PackedName(texture.m_format))) return StorePacked(texture);
        Unpack(texture);
    }

    if (texture.m_pixels.Count() == 0) // damaged, or lost for good with the context that held them
        texture.m_pixels = PixelLevels(texture.m_width, texture.m_height, 4);
    const GLenum format = texture.m_format == TextureFormat::Grey ? GL_R8 : GL_RGBA8;
    glTexStorage2D(GL_TEXTURE_2D, texture.m_pixels.Count(), format, texture.m_width, texture.m_height);
    texture.m_changed = {0, 0, texture.m_width, texture.m_height};
    Change(texture);
    if (texture.m_use != Texture::Use::Updated) texture.m_pixels = {};
}

void DeviceTexture::StoreTransparent(const Texture& texture)
{
    const Picture transparent(texture.m_width, texture.m_height);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, texture.m_width, texture.m_height);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, texture.m_width, texture.m_height, GL_RGBA, GL_UNSIGNED_BYTE,
        transparent.Pixels.data());
}

void DeviceTexture::StorePacked(Texture& texture)
{
    const std::uint8_t* data = texture.m_packed.data();
    for (int level = 0; level < texture.m_levels; ++level)
    {
        const int width = std::max(1, texture.m_width >> level),
                  height = std::max(1, texture.m_height >> level);
        const auto size = GLsizei(PackedSize(texture.m_format, std::uint64_t(width), std::uint64_t(height)));
        glCompressedTexImage2D(
            GL_TEXTURE_2D, level, PackedName(texture.m_format), width, height, 0, size, data);
        data += size;
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, texture.m_levels - 1);
    m_hasStraightAlpha = true;
}

/// The smaller levels are made anew.
void DeviceTexture::Unpack(Texture& texture)
{
    const auto size =
        PackedSize(texture.m_format, std::uint64_t(texture.m_width), std::uint64_t(texture.m_height));
    std::vector<std::uint8_t> pixels = UnpackPixels(
        texture.m_format, texture.m_width, texture.m_height, std::span(texture.m_packed).first(size));
    MultiplyByAlpha(pixels);
    texture.m_pixels = PixelLevels(texture.m_width, texture.m_height, 4, std::move(pixels));
}

void DeviceTexture::Change(Texture& texture)
{
    PixelLevels& pixels = texture.m_pixels;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (int i = 0; i < pixels.Count(); ++i)
    {
        const PixelLevels::Level level = pixels.At(i);
        const PixelRect part = pixels.OnLevel(texture.m_changed, i);
        const std::size_t first = std::size_t(part.Y) * level.Width + part.X;
        glPixelStorei(GL_UNPACK_ROW_LENGTH, level.Width);
        glTexSubImage2D(GL_TEXTURE_2D, i, part.X, part.Y, part.Width, part.Height, PixelLayout(texture),
            GL_UNSIGNED_BYTE, level.Pixels + first * pixels.BytesPerPixel());
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    texture.m_changed = {};
}

} // namespace engine
