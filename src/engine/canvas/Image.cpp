/*
 * Turns a sprite, or its absence, into vertices. The setters store a value and mark the picture as
 * changed; drawing later works out the box, lets the mode choose the shape and adds it to the
 * mesh. The same sprite also tells the layout which size the image would like.
 */
#include "engine/canvas/Image.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/SpriteLibrary.h"

namespace engine
{

void Image::SetSprite(const engine::Sprite& sprite)
{
    if (sprite == m_sprite) return;

    m_sprite = sprite;
    MarkDirty();
}

void Image::SetMode(ImageMode mode)
{
    m_mode = mode;
    MarkDirty();
}

void Image::SetFillAmount(float amount)
{
    if (amount == m_fillAmount) return;

    m_fillAmount = amount;
    MarkDirty();
}

void Image::SetBorderScale(float scale)
{
    if (scale == m_borderScale) return;

    m_borderScale = scale;
    MarkDirty();
}

void Image::SetNativeSize()
{
    if (m_sprite) Place().SetSize(m_sprite.Size());
}

float Image::PreferredSize(Axis axis) const
{
    // The 0 is still a wish: the layout passes over values below 0 only.
    if (!m_sprite || m_mode == ImageMode::Sliced || m_mode == ImageMode::Tiled) return 0;
    return LayoutElement::Along(m_sprite.Size(), axis);
}

Rect Image::Box() const
{
    const Rect own = Place().OwnRect();
    if (!m_keepsAspect || !m_sprite || own.Width <= 0 || own.Height <= 0) return own;

    // The smaller scale wins, so the picture stays inside: a sprite of 100 by 50 in a box of 200
    // by 200 is scaled by 2 to 200 by 100, with 50 left free above and below.
    const Vector2 size =
        m_sprite.Size() * std::min(own.Width / m_sprite.Size().X, own.Height / m_sprite.Size().Y);
    const Vector2 corner = own.Centre() - size / 2;
    return {corner.X, corner.Y, size.X, size.Y};
}

void Image::Draw(GraphicMesh& mesh)
{
    const Rect box = Box();
    if (!m_sprite)
    {
        // The mode has no say without a sprite.
        if (m_softness > 0)
            AddShadow(mesh.Vertices, mesh.ToWorld, box, mesh.Tint, m_radius, m_softness);
        else
            AddBox(mesh.Vertices, mesh.ToWorld, box, mesh.Tint, m_radius);
    }
    else
    {
        mesh.Page = &m_sprite.Page();
        switch (m_mode)
        {
        case ImageMode::Stretched:
            AddPicture(mesh.Vertices, mesh.ToWorld, box, m_sprite, mesh.Tint, m_radius);
            break;
        case ImageMode::Sliced:
            AddNineSlice(mesh.Vertices, mesh.ToWorld, box, m_sprite, mesh.Tint, m_borderScale);
            break;
        case ImageMode::Tiled:
            AddTiles(mesh.Vertices, mesh.ToWorld, box, m_sprite, mesh.Tint);
            break;
        case ImageMode::Filled:
            AddFilled(mesh.Vertices, mesh.ToWorld, box, m_sprite, mesh.Tint,
                {m_fillWay, m_fillOrigin, m_fillsClockwise, m_fillAmount});
            break;
        }
    }
    // This comes after the shapes, since it marks the vertices that they have added.
    if (m_isAdditive)
        for (Vertex& vertex : mesh.Vertices)
            vertex.IsAdditive = true;
}

template struct Registered<Image>;

} // namespace engine
