#pragma once

#include "engine/draw/Vertex.h"

#include <cstdint>
#include <vector>

namespace engine
{

class Texture;

/// What one graphic is drawn as.
struct GraphicMesh
{
    /// Where the vertices are to be put.
    Matrix ToWorld;
    /// The graphic's colour with all that fades it.
    Colour Tint;

    /// Four for each surface, in their order around, unless triangles are given.
    std::vector<Vertex> Vertices;
    std::vector<std::uint32_t> Triangles;
    /// One for each vertex, where the graphic's material takes them.
    std::vector<MoreCoordinates> Coordinates;
    Texture* Page = nullptr;
    Texture* Letters = nullptr;
};

/// Changes what a graphic of its object is drawn as, each time; several do so in the order of the components.
/// Places are those of the object.
class IMeshModifier
{
public:
    virtual ~IMeshModifier() = default;
    virtual void ModifyMesh(GraphicMesh& mesh) = 0;
};

} // namespace engine
