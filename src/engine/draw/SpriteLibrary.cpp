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
    constexpr std::size_t FirstScreens = 3; // the splash, the menu and the table

    const auto& pages = ShelfFor(device).Pages;
    for (std::size_t i = 0; i < std::min(FirstScreens, pages.size()); ++i)
        pages[i]->LoadAhead();
}

const SpriteLibrary::Shelf& SpriteLibrary::ShelfFor(std::string_view device)
{
    const auto known = m_shelves.find(device);
    if (known != m_shelves.end()) return known->second;

    Shelf shelf;
    for (const ArtIndex::Page& page : ArtIndex::Read(ReadAsset(ArtIndex::FileFor(device))).Pages)
    {
        auto load = [page] { return ArtIndex::UnpackPixels(page, ReadAsset(page.File)); };
        const auto& texture =
            shelf.Pages.emplace_back(std::make_shared<Texture>(page.Width, page.Height, std::move(load)));
        for (const Sprite::Description& picture : page.Pictures)
            shelf.Sprites.emplace(picture.Name, Sprite(texture, picture));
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
