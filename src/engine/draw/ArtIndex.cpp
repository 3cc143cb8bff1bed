#include "engine/draw/ArtIndex.h"

#include "engine/draw/Picture.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <zlib.h>

#include <array>
#include <stdexcept>

namespace engine
{

std::string ArtIndex::FileFor(std::string_view device)
{
    return fmt::format("art/{}.json", device);
}

ArtIndex ArtIndex::Read(const std::string& text)
{
    ArtIndex index;
    for (const auto& from : nlohmann::json::parse(text))
    {
        Page& page = index.Pages.emplace_back(Page{from["file"], from["size"][0], from["size"][1], {}});
        for (const auto& [name, picture] : from["pictures"].items())
        {
            const auto part = picture["part"].get<std::array<int, 4>>();
            const auto border = picture["border"].get<std::array<float, 4>>();
            page.Pictures.push_back({name, {part[0], part[1], part[2], part[3]}, picture["pixels_per_unit"],
                {border[0], border[1], border[2], border[3]}});
        }
    }
    return index;
}

std::string ArtIndex::Write() const
{
    auto pages = nlohmann::ordered_json::array();
    for (const Page& page : Pages)
    {
        nlohmann::ordered_json pictures;
        for (const auto& [name, part, pixelsPerUnit, border] : page.Pictures)
            pictures[name] = {{"part", {part.X, part.Y, part.Width, part.Height}},
                {"pixels_per_unit", pixelsPerUnit},
                {"border", {border.Left, border.Top, border.Right, border.Bottom}}};
        pages.push_back({{"file", page.File}, {"size", {page.Width, page.Height}}, {"pictures", pictures}});
    }
    return pages.dump(1);
}

std::string ArtIndex::PackPixels(const Picture& page)
{
    uLongf size = compressBound(uLong(page.Pixels.size()));
    std::string packed(size, '\0');
    const int result = compress2(reinterpret_cast<Bytef*>(packed.data()), &size, page.Pixels.data(),
        uLong(page.Pixels.size()), Z_DEFAULT_COMPRESSION);
    if (result != Z_OK) throw std::runtime_error("A page of pictures can't be packed");
    packed.resize(size);
    return packed;
}

PixelLevels ArtIndex::UnpackPixels(const Page& page, std::string_view packed)
{
    PixelLevels levels(page.Width, page.Height, 4);
    const uLongf wanted = uLongf(page.Width) * page.Height * 4;
    uLongf size = wanted;
    const int result = uncompress(
        levels.At(0).Pixels, &size, reinterpret_cast<const Bytef*>(packed.data()), uLong(packed.size()));
    if (result != Z_OK || size != wanted) throw std::runtime_error(fmt::format("{} is damaged", page.File));
    levels.Shrink({0, 0, page.Width, page.Height});
    for (const Sprite::Description& picture : page.Pictures)
        levels.FindOpaquePart(picture.Part);
    return levels;
}

} // namespace engine
