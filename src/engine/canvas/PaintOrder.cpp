#include "engine/canvas/PaintOrder.h"

#include "engine/Object.h"
#include "engine/canvas/ClipArea.h"
#include "engine/canvas/Graphic.h"

namespace engine
{

void PaintOrder::Collect(const std::vector<Object*>& roots)
{
    m_items.clear();
    m_clips.clear();
    for (const Object* root : roots)
        Walk(*root, PaintWalk(*this));
    std::ranges::stable_sort(m_items, [](const Item& a, const Item& b)
        { return a.Order != b.Order ? a.Order < b.Order : a.Depth > b.Depth; });
}

void PaintOrder::Walk(const Object& object, PaintWalk walk)
{
    if (!object.IsActive()) return;

    const std::size_t own = m_items.size();
    for (const auto& component : object.Components())
        component->JoinPainting(walk);
    // Its own graphics fade with it and take touches like it, wherever their tags stand.
    for (std::size_t i = own; i < m_items.size(); ++i)
    {
        m_items[i].Opacity = walk.Opacity;
        m_items[i].TakesTouches = walk.IsOnCanvas && walk.BlocksTouches && m_items[i].What->TakesTouches();
    }
    for (const auto& child : object.Children())
        Walk(*child, walk);
}

void PaintWalk::Add(Graphic& graphic)
{
    if (m_isHidden) return;

    m_order.m_items.push_back({.What = &graphic,
        .Order = Order + Lift,
        .Depth = graphic.Place().Position().Z,
        .ClipIndex = m_clipIndex});
}

void PaintWalk::Clip(const ClipArea& area)
{
    m_order.m_clips.push_back({&area, m_clipIndex});
    m_clipIndex = int(m_order.m_clips.size()) - 1;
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
