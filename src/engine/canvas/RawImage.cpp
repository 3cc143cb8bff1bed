#include "engine/canvas/RawImage.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Texture.h"

namespace engine
{

void RawImage::SetTexture(std::shared_ptr<engine::Texture> texture)
{
    m_texture = std::move(texture);
    MarkDirty();
}

void RawImage::Draw(GraphicMesh& mesh)
{
    if (!m_texture) return;

    mesh.Page = m_texture.get();
    AddPicture(mesh.Vertices, mesh.ToWorld, Place().OwnRect(), engine::Sprite(m_texture), mesh.Tint);
}

template struct Registered<RawImage>;

} // namespace engine
