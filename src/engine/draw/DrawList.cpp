#include "engine/draw/DrawList.h"

namespace engine
{

void DrawList::Clear()
{
    m_vertices.clear();
    m_coordinates.clear();
    m_indices.clear();
    m_batches.clear();
    m_masks.Clear();
}

void DrawList::AddQuads(
    std::span<const Vertex> corners, const Paint& paint, std::span<const MoreCoordinates> coordinates)
{
    constexpr std::uint32_t Triangles[] = {0, 1, 2, 2, 3, 0};
    if (coordinates.size() != corners.size()) coordinates = {};
    for (std::size_t i = 0; i + 4 <= corners.size(); i += 4)
        AddMesh(corners.subspan(i, 4), Triangles, paint,
            coordinates.empty() ? coordinates : coordinates.subspan(i, 4));
}

void DrawList::AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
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
    Batch& batch = BatchFor(paint);
    for (const Vertex& vertex : vertices)
        m_vertices.emplace_back(vertex).Mask = *masks;
    for (const std::uint32_t corner : triangles)
        m_indices.push_back(first + corner);
    batch.IndexCount += std::uint32_t(triangles.size());
}

DrawList::Batch& DrawList::BatchFor(const Paint& paint)
{
    const auto agree = [](const Texture* a, const Texture* b) { return !a || !b || a == b; };
    if (!m_batches.empty())
    {
        Batch& last = m_batches.back();
        if (last.Material == paint.Material && agree(last.Page, paint.Page) &&
            agree(last.Letters, paint.Letters))
        {
            if (paint.Page) last.Page = paint.Page;
            if (paint.Letters) last.Letters = paint.Letters;
            return last;
        }
    }
    return m_batches.emplace_back(
        Batch{paint.Page, paint.Letters, paint.Material, std::uint32_t(m_indices.size())});
}

} // namespace engine
