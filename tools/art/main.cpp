#include "ArtPlan.h"
#include "PagePacker.h"
#include "Rasteriser.h"

#include "engine/draw/ArtIndex.h"
#include "tools/RemoveOthers.h"
#include "tools/WriteFile.h"

#include <fmt/format.h>

#include <cstdio>
#include <set>

namespace
{

/// Its outermost pixels are repeated all around: what is drawn between two pixels must not fade.
void CopyWithEdges(const engine::Picture& picture, const engine::PixelRect& place, engine::Picture& page)
{
    constexpr int Reach = art::PageGap / 2;
    for (int y = std::max(0, place.Y - Reach); y < std::min(page.Height, place.Y + place.Height + Reach); ++y)
        for (int x = std::max(0, place.X - Reach); x < std::min(page.Width, place.X + place.Width + Reach);
             ++x)
        {
            const int fromX = std::clamp(x - place.X, 0, place.Width - 1);
            const int fromY = std::clamp(y - place.Y, 0, place.Height - 1);
            std::copy_n(picture.At(fromX, fromY), 4, page.At(x, y));
        }
}

/// A page is named after what is on it: one that is there already is finished, also when another device made
/// it.
engine::ArtIndex::Page MakePage(
    const art::PagePlan& plan, const art::Rasteriser& rasteriser, const std::filesystem::path& folder)
{
    std::vector<engine::PixelRect> sizes;
    for (const art::Drawing& drawing : plan.Drawings)
        sizes.push_back({0, 0, drawing.Width, drawing.Height});
    const art::PackedPage packed = art::PackPage(sizes);

    std::string content = fmt::format("{}x{}", packed.Width, packed.Height);
    engine::ArtIndex::Page page{{}, packed.Width, packed.Height, {}};
    for (std::size_t i = 0; i < plan.Drawings.size(); ++i)
    {
        const engine::PixelRect& place = packed.Places[i];
        page.Pictures.emplace_back(plan.Drawings[i].Picture).Part = place;
        content += fmt::format(",{}:{},{}", plan.Drawings[i].Key, place.X, place.Y);
    }
    const std::string name = fmt::format("{}-{:x}.pixels", plan.Name, std::hash<std::string>()(content));
    page.File = "art/" + name;
    if (std::filesystem::exists(folder / name)) return page;

    const std::vector<engine::Picture> pictures = rasteriser.Draw(plan.Drawings);
    engine::Picture pixels(packed.Width, packed.Height);
    for (std::size_t i = 0; i < pictures.size(); ++i)
        CopyWithEdges(pictures[i], packed.Places[i], pixels);
    tools::WriteFile(folder / name, engine::ArtIndex::PackPixels(pixels));
    fmt::print("{}: {} pictures on {} x {}\n", plan.Name, pictures.size(), packed.Width, packed.Height);
    return page;
}

} // namespace

/// Draws all pictures and packs them into pages, for each device its own.
int main(int count, char** arguments)
{
    if (count != 4)
    {
        fmt::print(stderr, "usage: art SVGS OUT CACHE\n");
        return 2;
    }
    try
    {
        const std::filesystem::path folder = arguments[2], cache = arguments[3];
        std::filesystem::create_directories(folder);
        const art::Rasteriser rasteriser(cache);
        std::set<std::string> made, drawn;
        for (const art::DevicePlan& device : art::ReadPlan(arguments[1]))
        {
            engine::ArtIndex index;
            for (const art::PagePlan& plan : device.Pages)
            {
                index.Pages.push_back(MakePage(plan, rasteriser, folder));
                made.insert(std::filesystem::path(index.Pages.back().File).filename());
                for (const art::Drawing& drawing : plan.Drawings)
                    drawn.insert(drawing.Key + ".png");
            }
            const std::string name =
                std::filesystem::path(engine::ArtIndex::FileFor(device.Device)).filename();
            tools::WriteFile(folder / name, index.Write());
            made.insert(name);
        }
        tools::RemoveOthers(folder, made);
        tools::RemoveOthers(cache, drawn);
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return 0;
}
