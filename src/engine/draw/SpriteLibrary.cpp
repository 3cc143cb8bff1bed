#include "engine/draw/SpriteLibrary.h"

#include "engine/Assets.h"
#include "engine/DeviceKind.h"
#include "engine/Host.h"
#include "engine/draw/ArtIndex.h"
#include "engine/draw/OpaquePlaces.h"
#include "engine/draw/Texture.h"

#include <fmt/format.h>

#include <stdexcept>

namespace engine
{

const Sprite& SpriteLibrary::Find(std::string_view device, std::string_view name)
{
    const Shelf& shelf = ShelfFor(device);
    const auto found = shelf.Sprites.find(name);
    if (found == shelf.Sprites.end()) throw std::runtime_error(fmt::format("There is no picture {}", name));
    return found->second;
}

void SpriteLibrary::LoadAhead(std::string_view device)
{
    for (const auto& page : ShelfFor(device).Pages)
        page->LoadAhead();
}

const SpriteLibrary::Shelf& SpriteLibrary::ShelfFor(std::string_view device)
{
    const auto known = m_shelves.find(device);
    if (known != m_shelves.end()) return known->second;

    Shelf shelf;
    for (ArtIndex::Page& page : ArtIndex::Read(ReadAsset(ArtIndex::FileFor(device))).Pages)
    {
        std::vector<Sprite::Description> pictures = std::move(page.Pictures);
        auto load = [page] { return ArtIndex::UnpackPixels(page, ReadAsset(page.File)); };
        const auto& texture =
            shelf.Pages.emplace_back(std::make_shared<Texture>(page.Width, page.Height, std::move(load)));
        for (Sprite::Description& picture : pictures)
        {
            const std::string name = picture.Name;
            shelf.Sprites.emplace(name, Sprite(texture, std::move(picture)));
        }
    }
    return m_shelves.emplace(device, std::move(shelf)).first->second;
}

const Sprite& FindSprite(std::string_view name)
{
    Host& host = Host::Current();
    return host.State<SpriteLibrary>().Find(KindOfDevice(), name);
}

std::vector<Vector2> FindOpaquePlaces(std::string_view name)
{
    const std::string_view device = KindOfDevice();
    for (const ArtIndex::Page& page : ArtIndex::Read(ReadAsset(ArtIndex::FileFor(device))).Pages)
    {
        const auto found = std::ranges::find(page.Pictures, name, &Sprite::Description::Name);
        if (found == page.Pictures.end()) continue;

        PixelLevels levels = ArtIndex::UnpackPixels(page, ReadAsset(page.File));
        return FindOpaquePlaces(levels.At(0), found->Part);
    }
    return {};
}

void ReadValue(std::string_view text, Sprite& value, const ValueScope&)
{
    value = FindSprite(text);
}

} // namespace engine
