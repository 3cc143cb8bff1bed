#pragma once

#include "engine/draw/Picture.h"
#include "engine/draw/PixelLevels.h"
#include "engine/draw/Sprite.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine
{

struct Picture;

/// What the build has made of the art for one device: pages full of pictures, in the order in which screens
/// need them.
struct ArtIndex
{
    struct Page
    {
        /// An asset of packed pixels.
        std::string File;
        int Width = 0;
        int Height = 0;
        std::vector<Sprite::Description> Pictures;
    };

    std::vector<Page> Pages;

    static std::string FileFor(std::string_view device);
    static ArtIndex Read(const std::string& text);
    std::string Write() const;

    static std::string PackPixels(const Picture& page);
    static PixelLevels UnpackPixels(const Page& page, std::string_view packed);
};

} // namespace engine
