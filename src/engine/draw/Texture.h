#pragma once

#include "engine/Math.h"
#include "engine/draw/Picture.h"
#include "engine/draw/PixelLevels.h"
#include "engine/draw/TextureFormat.h"

#include <functional>
#include <future>
#include <memory>
#include <span>
#include <vector>

namespace engine
{

class DeviceTexture;

enum class TextureFilter
{
    Smooth,
    Sharp, ///< each pixel a little square
};

/// Pixels on their way to the graphics device, where they go when first drawn. So textures can be made on any
/// thread and without a device. From then on they belong to the renderer that drew them.
class Texture
{
public:
    explicit Texture(Picture picture);
    /// A picture's file, which is unpacked when it is first drawn, or before, and again when the device has
    /// lost the pixels. Throws when its beginning tells that it is no picture, or too large.
    static std::shared_ptr<Texture> FromFile(std::shared_ptr<const std::vector<std::uint8_t>> file);
    /// A part of the program, which can't be destroyed. Its pixels are loaded when it is first drawn.
    Texture(int width, int height, std::function<PixelLevels()> load);
    /// All zero at first, and changed by `Update` at any time.
    Texture(TextureFormat format, int width, int height);
    /// In a packed format. `data` holds all levels, the largest first; it throws when the size isn't right.
    Texture(TextureFormat format, int width, int height, int levels, std::vector<std::uint8_t> data);
    /// Transparent at first: a renderer draws into it.
    static std::shared_ptr<Texture> MakeTarget(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    TextureFormat Format() const { return m_format; }
    int Width() const { return m_width; }
    int Height() const { return m_height; }
    /// How many sizes of the same picture a packed texture has.
    int Levels() const { return m_levels; }
    Vector2 Size() const { return {float(m_width), float(m_height)}; }

    TextureFilter Filter() const { return m_filter; }
    void SetFilter(TextureFilter filter)
    {
        m_filter = filter;
        m_edition = NextEdition();
    }

    /// Begins to load on another thread what will be drawn soon.
    void LoadAhead();
    /// Drawn now, it would have to be waited for.
    bool IsLoading() const;
    /// Returns when its pixels are there, on any thread. Throws when they are damaged; drawn, such a picture
    /// is transparent.
    void Load();
    /// Frees pixels that can be loaded again, on the device too, until it is next drawn.
    void PutAside();

    /// Rows from the top, without gaps between them.
    void Update(const PixelRect& part, std::span<const std::uint8_t> pixels);

    /// Another number whenever its pixels are others; no two textures have the same.
    std::uint64_t Edition() const { return m_edition; }

    /// Parts through which nothing is seen, as far as they are known. Those of a texture that is loaded when
    /// first drawn are known from then on.
    const std::vector<PixelRect>& OpaqueParts() const { return m_opaqueParts; }

    /// Frees its pixels at once, whoever still holds it.
    void Destroy();
    bool IsAsset() const { return m_use == Use::Asset; }
    bool IsDestroyed() const { return m_isDestroyed; }

private:
    friend class DeviceTexture;

    enum class Use
    {
        Fixed,
        Asset,
        Updated,
        Packed,
        Target,
    };

    Texture(TextureFormat format, int width, int height, Use use);

    static std::uint64_t NextEdition();

    std::uint64_t m_edition = NextEdition();
    TextureFormat m_format;
    TextureFilter m_filter = TextureFilter::Smooth;
    Use m_use;
    int m_width;
    int m_height;
    int m_levels = 1;
    bool m_isDestroyed = false;
    std::function<PixelLevels()> m_load;
    std::future<PixelLevels> m_loading;
    PixelLevels m_pixels;
    std::vector<std::uint8_t> m_packed;
    std::vector<PixelRect> m_opaqueParts;
    PixelRect m_changed;
    std::unique_ptr<DeviceTexture> m_onDevice;
};

} // namespace engine
