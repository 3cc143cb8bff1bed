#include "engine/draw/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine
{

namespace
{

constexpr std::uint32_t QuadTriangles[] = {0, 1, 2, 2, 3, 0};

/// Worth a draw call of its own, for the time that a simpler program saves.
bool IsLarge(std::span<const Vertex> surface)
{
    constexpr float LeastArea = 50 * 50; // of a phone's 375 x 667 units
    const Vector2 across = surface[surface.size() / 2].Position - surface.front().Position;
    return std::abs(across.X * across.Y) > LeastArea;
}

} // namespace

void DrawList::Clear()
{
    m_vertices.clear();
    m_coordinates.clear();
    m_indices.clear();
    m_batches.clear();
    m_large.clear();
    m_masks.Clear();
    m_hasMeshes = false;
}

void DrawList::AddQuads(
    std::span<const Vertex> corners, const Paint& paint, std::span<const MoreCoordinates> coordinates)
{
    if (coordinates.size() != corners.size()) coordinates = {};
    for (std::size_t i = 0; i + 4 <= corners.size(); i += 4)
        AddSurface(corners.subspan(i, 4), QuadTriangles, paint,
            coordinates.empty() ? coordinates : coordinates.subspan(i, 4));
}

void DrawList::AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
    const Paint& paint, std::span<const MoreCoordinates> coordinates)
{
    m_hasMeshes = true;
    AddSurface(vertices, triangles, paint, coordinates);
}

void DrawList::AddSurface(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
    const Paint& paint, std::span<const MoreCoordinates> coordinates)
{
    const auto masks = m_masks.SetFor(vertices, paint.Mask);
    if (!masks) return;

    const auto first = std::uint32_t(m_vertices.size());
    if (!coordinates.empty())
    {
        m_coordinates.resize(first);
        m_coordinates.insert(m_coordinates.end(), coordinates.begin(), coordinates.end());
    }
    const bool isLarge = IsLarge(vertices);
    if (isLarge && std::ranges::equal(triangles, QuadTriangles))
        m_large.push_back({BoundsOf(vertices), std::uint32_t(m_indices.size())});
    Batch& batch = BatchFor(paint, ProgramFor(vertices, paint, *masks != 0), isLarge);
    for (const Vertex& vertex : vertices)
        m_vertices.emplace_back(vertex).Mask = *masks;
    for (const std::uint32_t corner : triangles)
        m_indices.push_back(first + corner);
    batch.IndexCount += std::uint32_t(triangles.size());
}

Rect DrawList::BoundsOf(std::span<const Vertex> surface)
{
    Vector2 low = surface[0].Position, high = low;
    for (const Vertex& corner : surface)
    {
        low = {std::min(low.X, corner.Position.X), std::min(low.Y, corner.Position.Y)};
        high = {std::max(high.X, corner.Position.X), std::max(high.Y, corner.Position.Y)};
    }
    return Rect::Between(low, high);
}

ShaderProgram::Kind DrawList::ProgramFor(std::span<const Vertex> surface, const Paint& paint, bool isMasked)
{
    using enum ShaderProgram::Kind;
    const auto isLike = [&](Surface kind, bool hasBox)
    {
        return std::ranges::all_of(surface, [&](const Vertex& vertex)
            { return vertex.Kind == kind && (vertex.HalfBox.X > 0) == hasBox && vertex.Softness <= 0; });
    };
    if (isMasked || paint.Material) return All;
    if (isLike(Surface::Picture, false)) return Pictures;
    return isLike(Surface::Plain, true) ? Boxes : All;
}

DrawList::Batch& DrawList::BatchFor(const Paint& paint, ShaderProgram::Kind program, bool isLarge)
{
    const auto agree = [](const Texture* a, const Texture* b) { return !a || !b || a == b; };
    if (!m_batches.empty())
    {
        Batch& last = m_batches.back();
        const bool isDrawn =
            last.Program == program || (last.Program == ShaderProgram::Kind::All && !isLarge);
        if (isDrawn && last.Material == paint.Material && agree(last.Page, paint.Page) &&
            agree(last.Letters, paint.Letters))
        {
            if (paint.Page) last.Page = paint.Page;
            if (paint.Letters) last.Letters = paint.Letters;
            return last;
        }
    }
    return m_batches.emplace_back(
        Batch{paint.Page, paint.Letters, paint.Material, program, std::uint32_t(m_indices.size())});
}

bool DrawList::LoadAhead() const
{
    bool areThere = true;
    for (const Batch& batch : m_batches)
    {
        if (!batch.Page) continue;
        batch.Page->LoadAhead();
        areThere &= !batch.Page->IsLoading();
    }
    return areThere;
}

std::vector<std::uint64_t> DrawList::Sources() const
{
    if (m_hasMeshes) return {};

    std::vector<std::uint64_t> sources(m_vertices.size() / 4);
    for (const Batch& batch : m_batches)
        for (std::size_t i = batch.FirstIndex / 6; i < (batch.FirstIndex + batch.IndexCount) / 6; ++i)
        {
            const Surface kind = m_vertices[4 * i].Kind;
            const Texture* source = kind == Surface::Picture ? batch.Page : batch.Letters;
            if (kind != Surface::Plain && source) sources[i] = source->Edition();
        }
    return sources;
}

std::optional<std::vector<Rect>> DrawList::DifferenceFrom(const DrawList& other,
    std::span<const std::uint64_t> ownSources, std::span<const std::uint64_t> otherSources) const
{
    const auto isPlain = [](const Batch& batch) { return !batch.Material; };
    const bool isComparable = !m_hasMeshes && !other.m_hasMeshes && std::ranges::all_of(m_batches, isPlain) &&
                              std::ranges::all_of(other.m_batches, isPlain) &&
                              m_masks.Pixels() == other.m_masks.Pixels();
    if (!isComparable) return std::nullopt;

    const std::size_t now = ownSources.size(), before = otherSources.size();
    const auto own = [&](std::size_t i) { return std::span(m_vertices).subspan(4 * i, 4); };
    const auto others = [&](std::size_t i) { return std::span(other.m_vertices).subspan(4 * i, 4); };
    const auto isSame = [&](std::size_t i, std::size_t j)
    {
        return ownSources[i] == otherSources[j] &&
               std::memcmp(own(i).data(), others(j).data(), 4 * sizeof(Vertex)) == 0;
    };

    // What stands before and behind all changes is the same.
    std::size_t first = 0, last = 0;
    const std::size_t both = std::min(now, before);
    while (first < both && isSame(first, first))
        ++first;
    while (last < both - first && isSame(now - 1 - last, before - 1 - last))
        ++last;

    std::vector<Rect> changed;
    for (std::size_t i = first; i + last < now; ++i)
        if (now != before || !isSame(i, i)) changed.push_back(BoundsOf(own(i)));
    for (std::size_t i = first; i + last < before; ++i)
        if (now != before || !isSame(i, i)) changed.push_back(BoundsOf(others(i)));
    return changed;
}

} // namespace engine
