#pragma once

#include "engine/Math.h"
#include "engine/draw/PixelLevels.h"

#include <memory>
#include <string>

namespace engine
{

class Texture;

/// How far from each edge a picture isn't stretched, in units.
struct Border
{
    float Left = 0;
    float Top = 0;
    float Right = 0;
    float Bottom = 0;

    bool operator==(const Border&) const = default;
};

/// A picture to be shown: a part of a texture, with its size in canvas units. Copies stand for the same
/// picture; when it is destroyed, all of them read as empty.
class Sprite
{
public:
    struct Description
    {
        std::string Name;
        /// Nothing: the whole texture.
        PixelRect Part;
        float PixelsPerUnit = 1;
        engine::Border Border;
    };

    Sprite() = default;
    Sprite(std::shared_ptr<Texture> page, Description description);
    explicit Sprite(std::shared_ptr<Texture> page) : Sprite(std::move(page), {}) {}

    explicit operator bool() const;
    bool operator==(const Sprite& other) const = default;

    // Asked of an empty sprite, they throw.
    const std::string& Name() const { return Content().Name; }
    Texture& Page() const { return *Content().Page; }
    Vector2 PixelSize() const { return {float(Content().Part.Width), float(Content().Part.Height)}; }
    float PixelsPerUnit() const { return Content().PixelsPerUnit; }
    /// In units.
    Vector2 Size() const { return PixelSize() / PixelsPerUnit(); }
    const engine::Border& Border() const { return Content().Border; }
    /// Its place on the page, as shares of that one's size, downwards.
    Rect Uv() const;

    /// The program's own art stays.
    void Destroy() const;
    /// All other pictures on the same texture go too.
    void DestroyWithTexture() const;

private:
    struct Shared : Description
    {
        std::shared_ptr<Texture> Page;
    };

    const Shared& Content() const;

    std::shared_ptr<Shared> m_content;
};

} // namespace engine
