#include "engine/draw/Texture.h"

#include "engine/draw/DeviceTexture.h"

#include <cstring>
#include <stdexcept>

namespace engine
{

Texture::Texture(TextureFormat format, int width, int height, Use use)
    : m_format(format), m_use(use), m_width(width), m_height(height)
{
    if (width <= 0 || height <= 0) throw std::invalid_argument("A texture without pixels");
}

Texture::Texture(Picture picture) : Texture(TextureFormat::Colours, picture.Width, picture.Height, Use::Fixed)
{
    m_pixels = PixelLevels(m_width, m_height, 4, std::move(picture.Pixels));
}

Texture::Texture(int width, int height, std::function<PixelLevels()> load)
    : Texture(TextureFormat::Colours, width, height, Use::Asset)
{
    m_load = std::move(load);
}

Texture::Texture(TextureFormat format, int width, int height) : Texture(format, width, height, Use::Updated)
{
    m_pixels = PixelLevels(width, height, format == TextureFormat::Grey ? 1 : 4);
}

std::shared_ptr<Texture> Texture::MakeTarget(int width, int height)
{
    return std::shared_ptr<Texture>(new Texture(TextureFormat::Colours, width, height, Use::Target));
}

Texture::~Texture() = default;

void Texture::LoadAhead()
{
    if (m_load) m_loading = std::async(std::launch::async, std::exchange(m_load, {}));
}

void Texture::Destroy()
{
    if (IsAsset()) return;

    m_isDestroyed = true;
    m_pixels = {};
    m_onDevice.reset();
}

void Texture::Update(const PixelRect& part, std::span<const std::uint8_t> pixels)
{
    const std::size_t rowSize = std::size_t(part.Width) * m_pixels.BytesPerPixel();
    const bool fits = part.X >= 0 && part.Y >= 0 && !part.IsEmpty() && part.X + part.Width <= m_width &&
                      part.Y + part.Height <= m_height && pixels.size() == rowSize * part.Height;
    if (m_use != Use::Updated || !fits) throw std::invalid_argument("Pixels that don't fit their texture");

    const PixelLevels::Level full = m_pixels.At(0);
    for (int y = 0; y < part.Height; ++y)
    {
        const std::size_t place = std::size_t(part.Y + y) * m_width + part.X;
        std::memcpy(full.Pixels + place * m_pixels.BytesPerPixel(), &pixels[y * rowSize], rowSize);
    }
    m_pixels.Shrink(part);
    m_changed = m_changed.Including(part);
}

} // namespace engine
