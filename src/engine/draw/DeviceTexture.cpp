#include "engine/draw/DeviceTexture.h"

#include <GLES3/gl3.h>

namespace engine
{

namespace
{

GLenum PixelLayout(const Texture& texture)
{
    return texture.Format() == TextureFormat::Grey ? GL_RED : GL_RGBA;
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

void DeviceTexture::Bind(Texture* wanted, const std::shared_ptr<DeviceBin>& bin)
{
    if (!wanted || wanted->IsDestroyed()) return glBindTexture(GL_TEXTURE_2D, 0);

    Texture& texture = *wanted;
    const bool isNew = !texture.m_onDevice;
    if (isNew) texture.m_onDevice = std::make_unique<DeviceTexture>(bin);
    DeviceTexture& device = *texture.m_onDevice;
    glBindTexture(GL_TEXTURE_2D, device.m_name);
    if (isNew)
        device.Store(texture);
    else if (!texture.m_changed.IsEmpty())
        device.Change(texture);

    const bool isSharp = texture.m_filter == TextureFilter::Sharp;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isSharp ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isSharp ? GL_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
}

void DeviceTexture::BindAsTarget(Texture& texture, const std::shared_ptr<DeviceBin>& bin)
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
    if (texture.m_load) texture.m_pixels = std::exchange(texture.m_load, {})();
    if (texture.m_loading.valid()) texture.m_pixels = texture.m_loading.get();

    const bool isTarget = texture.m_use == Texture::Use::Target;
    const int levels = isTarget ? 1 : texture.m_pixels.Count();
    const GLenum format = texture.m_format == TextureFormat::Grey ? GL_R8 : GL_RGBA8;
    glTexStorage2D(GL_TEXTURE_2D, levels, format, texture.m_width, texture.m_height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (isTarget)
    {
        const Picture transparent(texture.m_width, texture.m_height);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, texture.m_width, texture.m_height, GL_RGBA, GL_UNSIGNED_BYTE,
            transparent.Pixels.data());
        return;
    }
    texture.m_changed = {0, 0, texture.m_width, texture.m_height};
    Change(texture);
    if (texture.m_use != Texture::Use::Updated) texture.m_pixels = {};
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
