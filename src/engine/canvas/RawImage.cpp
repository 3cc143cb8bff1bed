#include "engine/canvas/RawImage.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/draw/Shapes.h"

namespace engine
{

void RawImage::SetTexture(std::shared_ptr<engine::Texture> texture)
{
    m_texture = std::move(texture);
    MarkDirty();
}

void RawImage::SetPart(const Rect& part)
{
    m_part = part;
    MarkDirty();
}

void RawImage::Draw(GraphicMesh& mesh)
{
    if (!m_texture) return;

    mesh.Page = m_texture.get();
    AddPicture(mesh.Vertices, mesh.ToWorld, Place().OwnRect(), engine::Sprite(m_texture), mesh.Tint);
    for (Vertex& vertex : mesh.Vertices)
        vertex.Uv = m_part.Min() + vertex.Uv * m_part.Size();
}

template struct Registered<RawImage>;

} // namespace engine
