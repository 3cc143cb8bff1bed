#pragma once

#include "engine/draw/Sprite.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

/// The pictures that the build made of the art, for each device its own. Their pixels are loaded when they
/// are first drawn, or before.
class SpriteLibrary
{
public:
    /// Throws when there is none of this name.
    const Sprite& Find(std::string_view device, std::string_view name);
    /// Begins to load the pages of the first screens on other threads. All others come when they are seen.
    void LoadAhead(std::string_view device);

private:
    struct Shelf
    {
        std::vector<std::shared_ptr<Texture>> Pages;
        std::map<std::string, Sprite, std::less<>> Sprites;
    };

    const Shelf& ShelfFor(std::string_view device);

    std::map<std::string, Shelf, std::less<>> m_shelves;
};

/// For the device that is played on.
const Sprite& FindSprite(std::string_view name);
/// Some hundred places spread over what isn't transparent, as shares of its size from the lower left corner.
/// Reads the picture's whole page.
std::vector<Vector2> FindOpaquePlaces(std::string_view name);

class ValueScope;
void ReadValue(std::string_view text, Sprite& value, const ValueScope&);

} // namespace engine
