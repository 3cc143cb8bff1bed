#include "engine/draw/Texture.h"

#include "engine/draw/DeviceTexture.h"
#include "engine/draw/LoadingThreads.h"
#include "engine/draw/PictureHeader.h"
#include "engine/draw/packed/PackedPixels.h"

#include <algorithm>
#include <atomic>
#include <bit>
#include <cstring>
#include <stdexcept>

namespace engine
{

Texture::Texture(TextureFormat format, int width, int height, Use use)
    : m_format(format), m_use(use), m_width(width), m_height(height)
{
    constexpr int LargestSide = 1 << 15;
    if (width <= 0 || height <= 0 || width > LargestSide || height > LargestSide)
        throw std::invalid_argument("No texture can have this size");
}

Texture::Texture(Picture picture) : Texture(TextureFormat::Colours, picture.Width, picture.Height, Use::Fixed)
{
    m_pixels = PixelLevels(m_width, m_height, 4, std::move(picture.Pixels));
    m_pixels.FindOpaquePart({0, 0, m_width, m_height});
}

std::shared_ptr<Texture> Texture::FromFile(std::shared_ptr<const std::vector<std::uint8_t>> file)
{
    const PictureHeader header = PictureHeader::Check(*file);
    const std::shared_ptr<Texture> texture(
        new Texture(TextureFormat::Colours, header.Width, header.Height, Use::Fixed));
    texture->m_load = [file = std::move(file), size = texture->Size()]
    {
        Picture picture = LoadPicture(*file);
        if (Vector2{float(picture.Width), float(picture.Height)} != size)
            throw std::runtime_error("A damaged picture: it has another size than it says");
        PixelLevels pixels(picture.Width, picture.Height, 4, std::move(picture.Pixels));
        pixels.FindOpaquePart({0, 0, picture.Width, picture.Height});
        return pixels;
    };
    return texture;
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

Texture::Texture(TextureFormat format, int width, int height, int levels, std::vector<std::uint8_t> data)
    : Texture(format, width, height, Use::Packed)
{
    std::uint64_t size = 0;
    const bool hasLevels = levels > 0 && levels <= int(std::bit_width(unsigned(std::max(width, height))));
    for (int level = 0; hasLevels && level < levels; ++level)
        size += PackedSize(
            format, std::uint64_t(std::max(1, width >> level)), std::uint64_t(std::max(1, height >> level)));
    if (size == 0 || size != data.size()) throw std::invalid_argument("Data that doesn't fit its texture");

    m_levels = levels;
    m_packed = std::move(data);
}

std::shared_ptr<Texture> Texture::MakeTarget(int width, int height)
{
    return std::shared_ptr<Texture>(new Texture(TextureFormat::Colours, width, height, Use::Target));
}

Texture::~Texture() = default;

void Texture::LoadAhead()
{
    const bool isThere = m_onDevice || m_loading.valid() || m_pixels.Count() > 0;
    if (!m_load || isThere) return;

    const auto work = std::make_shared<std::packaged_task<PixelLevels()>>(m_load);
    LoadingThreads::Run([work] { (*work)(); });
    m_loading = work->get_future();
}

bool Texture::IsLoading() const
{
    return m_loading.valid() && m_loading.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

void Texture::Load()
{
    if (m_loading.valid())
        m_pixels = m_loading.get();
    else if (m_load && m_pixels.Count() == 0)
        m_pixels = m_load();
}

void Texture::PutAside()
{
    if (!m_load) return;

    m_loading = {};
    m_pixels = {};
    m_onDevice.reset();
}

std::uint64_t Texture::NextEdition()
{
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

void Texture::Destroy()
{
    if (IsAsset()) return;

    m_edition = NextEdition();
    m_isDestroyed = true;
    m_pixels = {};
    m_packed = {};
    m_load = {};
    m_loading = {};
    m_opaqueParts.clear();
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
    m_edition = NextEdition();
}

} // namespace engine
