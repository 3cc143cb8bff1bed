#include "engine/text/GlyphAtlas.h"

#include "engine/text/DistanceField.h"

namespace engine
{

int GlyphAtlas::RoundUp(int pixels)
{
    return (pixels + Step - 1) / Step * Step;
}

const GlyphAtlas::Letter* GlyphAtlas::Find(const FontFace& face, std::uint32_t glyph)
{
    const std::uint64_t key = std::uint64_t(face.Id()) << 32 | glyph;
    auto found = m_letters.find(key);
    if (found == m_letters.end())
    {
        // Placing it may forget all others.
        GlyphPicture field = m_prepared.Find(face, glyph);
        if (field.Pixels.empty()) field = DistanceField::Of(face, glyph);
        const Letter placed = Place(std::move(field));
        found = m_letters.emplace(key, placed).first;
    }
    return found->second.Box.Width > 0 ? &found->second : nullptr;
}

GlyphAtlas::Letter GlyphAtlas::Place(GlyphPicture field)
{
    if (field.Pixels.empty() || field.Width > m_size || field.Height > m_size) return {};

    Shelf* shelf = FindRoom(RoundUp(field.Width) + Step, RoundUp(field.Height) + Step);
    if (!shelf)
    {
        ForgetAll();
        shelf = FindRoom(RoundUp(field.Width) + Step, RoundUp(field.Height) + Step);
    }
    const int x = shelf->Used;
    shelf->Used += RoundUp(field.Width) + Step;

    const float page = float(m_size);
    constexpr float Em = DistanceField::PixelsPerSize;
    const Letter letter{
        {float(x) / page, float(shelf->Y) / page, float(field.Width) / page, float(field.Height) / page},
        {float(field.Left) / Em, float(field.Top - field.Height) / Em, float(field.Width) / Em,
            float(field.Height) / Em}};
    m_changes.push_back({x, shelf->Y, field.Width, field.Height, std::move(field.Pixels)});
    return letter;
}

GlyphAtlas::Shelf* GlyphAtlas::FindRoom(int width, int height)
{
    Shelf* best = nullptr;
    for (Shelf& shelf : m_shelves)
    {
        const bool fits = shelf.Used + width <= m_size + Step && shelf.Height >= height;
        if (fits && (!best || shelf.Height < best->Height)) best = &shelf;
    }
    constexpr int Waste = 3 * Step;
    if (best && best->Height <= height + Waste) return best;

    const int y = m_shelves.empty() ? 0 : m_shelves.back().Y + m_shelves.back().Height;
    if (y + height > m_size + Step) return best;
    return &m_shelves.emplace_back(Shelf{y, height, 0});
}

void GlyphAtlas::ForgetAll()
{
    ++m_generation;
    m_letters.clear();
    m_shelves.clear();
    m_changes.clear();
    m_changes.push_back(
        {0, 0, m_size, m_size, std::vector<std::uint8_t>(std::size_t(m_size) * std::size_t(m_size))});
}

} // namespace engine
