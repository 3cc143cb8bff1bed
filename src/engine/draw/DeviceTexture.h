#pragma once

#include "engine/draw/Texture.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace engine
{

/// Names on the device that are no longer needed. Textures may go on any thread and after their renderer,
/// which frees their names when it draws next.
struct DeviceBin
{
    std::mutex Mutex;
    std::vector<std::uint32_t> Textures;
    std::vector<std::uint32_t> FrameBuffers;

    void Empty();
};

/// How a texture's pixels become a picture's.
enum class Sampling
{
    Nearest, ///< each is one of them
    Smooth,  ///< enlarged, or hardly smaller
    Levels,  ///< also from the texture's smaller copies
};

/// A texture's pixels on the graphics device.
class DeviceTexture
{
public:
    static bool IsStored(const Texture& texture, const std::shared_ptr<DeviceBin>& bin);
    /// Brings the device up to date, and binds the texture, or none, to the unit in use.
    static void Bind(
        Texture* texture, const std::shared_ptr<DeviceBin>& bin, Sampling sampling = Sampling::Levels);
    /// What is drawn from now on goes into this texture.
    static void BindAsTarget(Texture& texture, const std::shared_ptr<DeviceBin>& bin);
    /// What is read from now on comes from it.
    static void BindAsSource(Texture& texture, const std::shared_ptr<DeviceBin>& bin);

    /// Whether shaders must multiply its colours by alpha.
    static bool HasStraightAlpha(const Texture* texture);

    explicit DeviceTexture(std::shared_ptr<DeviceBin> bin);
    ~DeviceTexture();
    DeviceTexture(const DeviceTexture&) = delete;
    DeviceTexture& operator=(const DeviceTexture&) = delete;

private:
    void Store(Texture& texture);
    void StoreTransparent(const Texture& texture);
    void StorePacked(Texture& texture);
    static void Unpack(Texture& texture);
    void Change(Texture& texture);

    std::shared_ptr<DeviceBin> m_bin;
    std::uint32_t m_name = 0;
    std::uint32_t m_frameBuffer = 0;
    bool m_hasStraightAlpha = false;
};

} // namespace engine
