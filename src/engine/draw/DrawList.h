#pragma once

#include "engine/draw/MaskTable.h"
#include "engine/draw/Material.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Vertex.h"

#include <optional>
#include <span>
#include <vector>

namespace engine
{

/// What surfaces are drawn with.
struct Paint
{
    Texture* Page = nullptr;
    /// The page of letters.
    Texture* Letters = nullptr;
    const engine::Material* Material = nullptr;
    MaskId Mask = 0;
};

/// A picture as the device draws it, from back to front. Neighbours that use the same pages and material
/// become one draw call, unless one is large and a simpler shader can draw it. What it refers to must live
/// until it has been drawn.
class DrawList
{
public:
    void Clear();

    MaskId AddMask(const Mask& mask, MaskId outer = 0) { return m_masks.Add(mask, outer); }

    // What masks hide is left out. Coordinates are given for each vertex, or none.

    /// Each four are the corners of a surface, in their order around.
    void AddQuads(std::span<const Vertex> corners, const Paint& paint,
        std::span<const MoreCoordinates> coordinates = {});
    void AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
        const Paint& paint, std::span<const MoreCoordinates> coordinates = {});

    /// Begins to load pictures that aren't there yet, on other threads. True when all are.
    bool LoadAhead() const;
    /// For each surface the edition of the texture that it takes its pixels from. None when there are meshes.
    std::vector<std::uint64_t> Sources() const;
    /// Where this list looks different from another one, in the world: parts that may overlap. Nothing when
    /// that can't be told.
    std::optional<std::vector<Rect>> DifferenceFrom(const DrawList& other,
        std::span<const std::uint64_t> ownSources, std::span<const std::uint64_t> otherSources) const;

private:
    friend class DrawPlan;
    friend class Renderer;

    struct Batch
    {
        Texture* Page;
        Texture* Letters;
        const engine::Material* Material;
        ShaderProgram::Kind Program;
        std::uint32_t FirstIndex;
        std::uint32_t IndexCount = 0;
    };

    /// Worth a look whether others cover it.
    struct LargeSurface
    {
        Rect Bounds;
        std::uint32_t FirstIndex;
    };

    void AddSurface(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
        const Paint& paint, std::span<const MoreCoordinates> coordinates);
    /// The least that can draw this surface.
    static ShaderProgram::Kind ProgramFor(std::span<const Vertex> surface, const Paint& paint, bool isMasked);
    Batch& BatchFor(const Paint& paint, ShaderProgram::Kind program, bool isLarge);
    static Rect BoundsOf(std::span<const Vertex> surface);

    std::vector<Vertex> m_vertices;
    /// For the vertices of the same place, as far as any have some.
    std::vector<MoreCoordinates> m_coordinates;
    std::vector<std::uint32_t> m_indices;
    std::vector<Batch> m_batches;
    std::vector<LargeSurface> m_large;
    MaskTable m_masks;
    bool m_hasMeshes = false;
};

} // namespace engine
