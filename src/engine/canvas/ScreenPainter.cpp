#include "engine/canvas/ScreenPainter.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "engine/canvas/ClipArea.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/GraphicMesh.h"
#include "engine/canvas/LetterPage.h"
#include "engine/canvas/TextureCamera.h"
#include "engine/draw/Renderer.h"

namespace engine
{

namespace
{

/// From places of the object to places of the world, with all lengths.
void MoveToWorld(GraphicMesh& mesh, const Matrix& toWorld)
{
    const float scale = std::sqrt(std::abs(toWorld.Determinant()));
    for (Vertex& vertex : mesh.Vertices)
    {
        vertex.Position = toWorld * vertex.Position;
        vertex.InBox = vertex.InBox * scale;
        vertex.HalfBox = vertex.HalfBox * scale;
        vertex.Radius *= scale;
        vertex.Softness *= scale;
    }
}

} // namespace

void ScreenPainter::Paint(Renderer& renderer)
{
    PaintCameras(renderer, Unloaded::WaitedFor);
    List(m_host.Scenes().Roots());
    PaintSeen(renderer);
}

bool ScreenPainter::Look(Renderer& renderer)
{
    const bool areFilmed = PaintCameras(renderer, Unloaded::PutOff);
    List(m_host.Scenes().Roots());
    return m_list.LoadAhead() && areFilmed;
}

void ScreenPainter::PaintSeen(Renderer& renderer) const
{
    const Screen& screen = m_host.State<Screen>();
    renderer.SetSize(screen.Size());
    const float scale = screen.PixelsPerUnit();
    renderer.DrawAnew(m_list, {scale, 0, 0, scale, screen.Width() / 2, screen.Height() / 2}, {0, 0, 0, 1});
}

bool ScreenPainter::PaintCameras(Renderer& renderer, Unloaded pictures)
{
    bool areFilmed = true;
    for (TextureCamera* camera : m_host.State<TextureCameras>().All)
    {
        const bool isLost = camera->m_hasFilmed && camera->m_target && !renderer.Has(*camera->m_target);
        const bool isDue = std::exchange(camera->m_isDue, false) || camera->m_isRunning || isLost;
        if (!isDue || !camera->m_target || !camera->IsActiveAndEnabled()) continue;

        camera->m_isFilming = true;
        List({&camera->Owner()});
        camera->m_isFilming = false;
        if (pictures == Unloaded::PutOff && !m_list.LoadAhead())
        {
            camera->m_isDue = true;
            areFilmed = false;
            continue;
        }
        const Rect box = camera->Place().OwnRect();
        const Vector2 scale = camera->m_target->Size() / box.Size();
        const Matrix toPixels =
            Matrix{scale.X, 0, 0, scale.Y, -box.X * scale.X, -box.Y * scale.Y} * camera->Place().FromWorld();
        renderer.Clear(*camera->m_target);
        renderer.Draw(m_list, toPixels, *camera->m_target);
        camera->m_hasFilmed = true;
    }
    return areFilmed;
}

void ScreenPainter::List(const std::vector<Object*>& roots)
{
    m_order.Collect(roots);
    auto& letters = m_host.State<LetterPage>();
    const int generation = letters.Atlas.Generation();
    ListAll();
    // The page was full on the way: what was listed before shows other letters now.
    if (letters.Atlas.Generation() != generation) ListAll();
    letters.Update();
}

void ScreenPainter::ListAll()
{
    m_list.Clear();
    m_masks.clear();
    for (const PaintOrder::Clip& clip : m_order.Clips())
    {
        const Placement& place = clip.What->Place();
        m_masks.push_back(m_list.AddMask({place.ToWorld(), place.OwnRect(), clip.What->Radius()},
            clip.Outer < 0 ? 0 : m_masks[std::size_t(clip.Outer)]));
    }
    for (const PaintOrder::Item& item : m_order.Items())
        m_host.Guard([&] { Add(item); });
}

void ScreenPainter::Add(const PaintOrder::Item& item)
{
    Graphic& graphic = *item.What;
    Colour tint = graphic.ShownColour();
    tint.A *= std::clamp(item.Opacity, 0.f, 1.f);
    if (tint.A <= 0) return;

    const Matrix& toWorld = graphic.Place().ToWorld();
    const auto modifiers = graphic.Owner().FindAll<IMeshModifier>();
    GraphicMesh mesh{modifiers.empty() ? toWorld : Matrix(), tint};
    graphic.Draw(mesh);
    if (!modifiers.empty())
    {
        for (IMeshModifier* modifier : modifiers)
            if (dynamic_cast<const Component*>(modifier)->IsEnabled()) modifier->ModifyMesh(mesh);
        MoveToWorld(mesh, toWorld);
    }

    const engine::Paint paint{mesh.Page, mesh.Letters, graphic.Material().get(),
        item.ClipIndex < 0 ? MaskId(0) : m_masks[std::size_t(item.ClipIndex)]};
    if (mesh.Triangles.empty())
        m_list.AddQuads(mesh.Vertices, paint, mesh.Coordinates);
    else
        m_list.AddMesh(mesh.Vertices, mesh.Triangles, paint, mesh.Coordinates);
}

} // namespace engine
