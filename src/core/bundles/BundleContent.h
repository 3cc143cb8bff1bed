#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/draw/Sprite.h"
#include "engine/text/FontFace.h"
#include "platform/Bytes.h"

#include <map>
#include <stop_token>
#include <string>

namespace core
{

/// All that a content bundle holds, as plain data: read on any thread.
///
/// A bundle is a zip archive. Each file in it is named after what it holds: pictures (.png, .jpg, .webp),
/// sounds (.ogg), fonts (.ttf, .otf) and longer texts (.txt, .json). Single values lie in `values.json`:
///
///     {
///         "colours": {"Sky": "#88AAFF"}, "texts": {"Title": "Spring"},
///         "numbers": {"Levels": 12}, "positions": {"Flag": [120, 48.5]},
///         "pictures": {"Frame": {"pixelsPerUnit": 3, "border": [4, 4, 4, 4]}}
///     }
struct BundleContent
{
    struct Picture
    {
        std::shared_ptr<const platform::Bytes> File;
        engine::Sprite::Description About;
        std::shared_ptr<engine::Texture> Unpacked; ///< ahead, for the first one who takes it
        std::weak_ptr<engine::Texture> Taken;
    };
    template <class T>
    using Shelf = std::map<std::string, T, std::less<>>;

    Shelf<Picture> Pictures;
    Shelf<std::shared_ptr<const engine::AudioClip>> Sounds;
    Shelf<std::shared_ptr<const engine::FontFace>> Fonts;
    Shelf<engine::Colour> Colours;
    Shelf<std::string> Texts;
    Shelf<double> Numbers;
    Shelf<engine::Vector2> Positions;

    /// Throws when the archive or anything in it is damaged.
    static BundleContent Read(platform::BytesView archive);
    /// Throws when one is damaged.
    void UnpackPictures(const std::stop_token& stop);
};

} // namespace core
