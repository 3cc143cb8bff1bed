#pragma once

#include "core/pvr/PVRImage.h"
#include "engine/draw/Texture.h"

#include <memory>

namespace core
{

/// Makes textures of PVR files without unpacking them, unless the device can't read their format.
class PVRTextureLoader
{
public:
    /// Throws for what no texture can be made of.
    static engine::TextureFormat GetTextureFormat(const PVRImage& image);
    static bool IsValidTextureFormat(const PVRImage& image);

    /// Throws also when the data doesn't fit the header. Neither the colour space nor the alpha flag changes
    /// the picture: it is drawn with its values as they are stored, and alpha not multiplied in.
    static std::shared_ptr<engine::Texture> LoadIntoTexture(const PVRImage& image);
};

} // namespace core
