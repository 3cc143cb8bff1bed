/*
 * Works out a rectangle's size, local position and world matrix from its anchors, pivot, offset
 * and size delta. Sizes are pushed: Resized recomputes them at once and goes down into the
 * children. World matrices are pulled: a change only marks them unknown down the subtree, and
 * ToWorld rebuilds them from the parents down when asked. Setters of a single property return
 * early on an equal value, and those that can alter the size call Resized before Moved.
 */
#include "engine/Placement.h"

#include "engine/Object.h"

namespace engine
{

const Placement* Placement::Parent() const
{
    const Object* parent = m_object.Parent();
    return parent ? &parent->Place() : nullptr;
}

// In the parent's space, measured from its pivot. In a parent of 200 by 100 with a centred pivot,
// anchors (0, 0) to (1, 0.5) and an own pivot of (0.5, 0.5) give shares (0.5, 0.25) and so the
// point (0, -25).
Vector2 Placement::AnchorPoint() const
{
    const Placement* parent = Parent();
    if (!parent) return {};

    const Rect room = parent->OwnRect();
    const Vector2 share = {
        Lerp(m_anchorMin.X, m_anchorMax.X, m_pivot.X), Lerp(m_anchorMin.Y, m_anchorMax.Y, m_pivot.Y)};
    return room.Min() + room.Size() * share;
}

Vector3 Placement::LocalPosition() const
{
    return Vector3(AnchorPoint() + m_anchored, m_depth);
}

void Placement::SetLocalPosition(Vector3 position)
{
    const Vector2 anchored = position.XY() - AnchorPoint();
    if (anchored == m_anchored && position.Z == m_depth) return;

    m_anchored = anchored;
    m_depth = position.Z;
    Moved();
}

Vector3 Placement::Position() const
{
    // ToWorld comes first because it also refreshes `m_worldDepth`.
    const Matrix& world = ToWorld();
    return {world.X, world.Y, m_worldDepth};
}

void Placement::SetPosition(Vector3 position)
{
    const Placement* parent = Parent();
    if (!parent) return SetLocalPosition(position);

    const Vector2 local = parent->FromWorld() * position.XY();
    SetLocalPosition(Vector3(local, position.Z - parent->Position().Z));
}

void Placement::SetRotation(float degrees)
{
    if (degrees == m_rotation) return;

    m_rotation = degrees;
    Moved();
}

void Placement::SetScale(Vector3 scale)
{
    if (scale == m_scale) return;

    m_scale = scale;
    Moved();
}

void Placement::SetAnchors(Vector2 min, Vector2 max)
{
    if (min == m_anchorMin && max == m_anchorMax) return;

    m_anchorMin = min;
    m_anchorMax = max;
    Resized();
    Moved();
}

void Placement::SetPivot(Vector2 pivot)
{
    if (pivot == m_pivot) return;

    m_pivot = pivot;
    Moved();
}

void Placement::SetAnchoredPosition(Vector2 position)
{
    if (position == m_anchored) return;

    m_anchored = position;
    Moved();
}

void Placement::SetSizeDelta(Vector2 size)
{
    if (size == m_sizeDelta) return;

    m_sizeDelta = size;
    Resized();
    Moved();
}

void Placement::SetOffsets(Vector2 min, Vector2 max)
{
    // The size goes first, since the next line reads the new `m_sizeDelta`.
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + m_sizeDelta * m_pivot);
}

void Placement::SetSize(Vector2 size)
{
    // `m_size - m_sizeDelta` is the room between the anchors: with 200 of room, a size of 100
    // needs a delta of -100.
    SetSizeDelta(m_sizeDelta + size - m_size);
}

void Placement::SetSize(Axis axis, float size)
{
    SetSize(axis == Axis::Horizontal ? Vector2{size, m_size.Y} : Vector2{m_size.X, size});
}

void Placement::SetInsetAndSize(Edge edge, float inset, float size)
{
    const bool isHorizontal = edge == Edge::Left || edge == Edge::Right;
    const bool isFarEnd = edge == Edge::Right || edge == Edge::Top;
    const float anchor = isFarEnd ? 1 : 0;
    float Vector2::*const along = isHorizontal ? &Vector2::X : &Vector2::Y;

    Vector2 min = m_anchorMin, max = m_anchorMax, delta = m_sizeDelta, anchored = m_anchored;
    min.*along = max.*along = anchor;
    delta.*along = size;
    // With both anchors on one edge the delta is the size itself. Right edge, inset 8, size 30 and
    // pivot 0 give -8 - 30 = -38, which leaves 8 between the rectangle and the edge.
    anchored.*along = isFarEnd ? -inset - size * (1 - m_pivot.*along) : inset + size * m_pivot.*along;
    SetAnchors(min, max);
    SetSizeDelta(delta);
    SetAnchoredPosition(anchored);
}

void Placement::Stretch()
{
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({}, {});
}

void Placement::TakeFrom(const Placement& other)
{
    SetPivot(other.m_pivot);
    SetAnchors(other.m_anchorMin, other.m_anchorMax);
    SetSizeDelta(other.m_sizeDelta);
    SetRotation(other.m_rotation);
    SetScale(other.m_scale);
    // `m_size` is not copied: the setters above have worked it out against this one's own parent.
    m_depth = other.m_depth;
    m_anchored = other.m_anchored;
    Moved();
}

std::array<Vector2, 4> Placement::WorldCorners() const
{
    const Rect own = OwnRect();
    const Matrix& world = ToWorld();
    return {world * own.Min(), world * Vector2{own.X, own.Top()}, world * own.Max(),
        world * Vector2{own.Right(), own.Y}};
}

Matrix Placement::ToParent() const
{
    return Matrix::Place(AnchorPoint() + m_anchored, m_rotation, m_scale.XY());
}

const Matrix& Placement::ToWorld() const
{
    if (m_isWorldKnown) return m_toWorld;

    if (const Placement* parent = Parent())
    {
        m_toWorld = parent->ToWorld() * ToParent();
        // The line before has made the parent's depth current.
        m_worldDepth = parent->m_worldDepth + m_depth;
    }
    else
    {
        m_toWorld = ToParent();
        m_worldDepth = m_depth;
    }
    m_isWorldKnown = true;
    return m_toWorld;
}

void Placement::Moved()
{
    m_object.PlacementChanged();
    ForgetWorld();
}

void Placement::ForgetWorld()
{
    // Whoever knows its place has parents who know theirs.
    if (!m_isWorldKnown) return;

    m_isWorldKnown = false;
    for (const auto& child : m_object.Children())
        child->Place().ForgetWorld();
}

void Placement::Resized()
{
    const Placement* parent = Parent();
    const Vector2 room = parent ? parent->Size() * (m_anchorMax - m_anchorMin) : Vector2();
    if (room + m_sizeDelta == m_size) return;

    m_size = room + m_sizeDelta;
    // Needed even for children whose size stays: their anchor points depend on this rectangle, so
    // their world matrices no longer hold.
    ForgetWorld();
    for (Object* child : m_object.ChildList())
        child->Place().Resized();
    // By now the children have their new sizes.
    m_object.SizeChanged();
}

} // namespace engine
