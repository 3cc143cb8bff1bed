#include "engine/canvas/PaintOrder.h"

#include "engine/Object.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ClipArea.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/TouchRaycaster.h"

namespace engine
{

void PaintOrder::Collect(const std::vector<Object*>& roots)
{
    m_items.clear();
    m_clips.clear();
    for (const Object* root : roots)
        Walk(*root, {});
    std::ranges::stable_sort(m_items, [](const Item& a, const Item& b)
        { return a.Order != b.Order ? a.Order < b.Order : a.Depth > b.Depth; });
}

void PaintOrder::Walk(const Object& object, Inherited inherited)
{
    if (!object.IsActive()) return;

    for (const auto& component : object.Components())
    {
        if (!component->IsActiveAndEnabled())
        {
            if (dynamic_cast<const TouchRaycaster*>(component.get())) inherited.BlocksTouches = false;
            continue;
        }
        if (auto* graphic = dynamic_cast<Graphic*>(component.get()))
        {
            const bool takesTouches =
                inherited.IsOnCanvas && inherited.BlocksTouches && graphic->TakesTouches();
            m_items.push_back({graphic, inherited.Order, object.Place().Position().Z, inherited.Opacity,
                inherited.ClipIndex, takesTouches});
        }
        else if (const auto* sorting = dynamic_cast<const Sorting*>(component.get()))
        {
            const auto* canvas = dynamic_cast<const Canvas*>(sorting);
            if (!canvas || !inherited.IsOnCanvas || canvas->OverridesSorting())
                inherited.Order = sorting->Order();
            if (canvas) inherited.IsOnCanvas = true;
        }
        else if (const auto* group = dynamic_cast<const CanvasGroup*>(component.get()))
        {
            inherited.Opacity =
                group->IgnoresParents() ? group->Opacity() : inherited.Opacity * group->Opacity();
            inherited.BlocksTouches =
                group->BlocksTouches() && (group->IgnoresParents() || inherited.BlocksTouches);
        }
        else if (const auto* clip = dynamic_cast<const ClipArea*>(component.get()))
        {
            m_clips.push_back({clip, inherited.ClipIndex});
            inherited.ClipIndex = int(m_clips.size()) - 1;
        }
    }
    for (const auto& child : object.Children())
        Walk(*child, inherited);
}

std::vector<Graphic*> PaintOrder::HitsAt(Vector2 world) const
{
    std::vector<Graphic*> hits;
    for (auto item = m_items.rbegin(); item != m_items.rend(); ++item)
    {
        if (!item->TakesTouches || !item->What->IsAlive()) continue;

        const Matrix& toWorld = item->What->Place().ToWorld();
        if (toWorld.Determinant() == 0) continue;
        if (item->What->IsHitAt(toWorld.Inverse() * world) && IsInsideClip(item->ClipIndex, world))
            hits.push_back(item->What);
    }
    return hits;
}

bool PaintOrder::IsInsideClip(int index, Vector2 world) const
{
    for (; index >= 0; index = m_clips[std::size_t(index)].Outer)
    {
        const Placement& place = m_clips[std::size_t(index)].What->Place();
        if (!place.OwnRect().Contains(place.FromWorld() * world)) return false;
    }
    return true;
}

} // namespace engine
