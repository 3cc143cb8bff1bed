#include "engine/canvas/ScrollView.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "engine/canvas/Layout.h"

namespace engine
{

namespace
{

/// The further it is pulled, the less it follows.
float ScrollRubber(float stretch, float room)
{
    return (1 - 1 / (std::abs(stretch) * 0.55f / room + 1)) * room * (stretch < 0 ? -1.f : 1.f);
}

float ScrollShare(float contentStart, float contentSize, float room)
{
    if (contentSize <= room) return contentStart >= 0 ? 0.f : 1.f;
    return -contentStart / (contentSize - room);
}

} // namespace

Rect ScrollView::ContentInViewport() const
{
    const Placement& viewport = Viewport().Place();
    const Matrix toViewport = viewport.FromWorld() * m_content->Place().ToWorld();
    const Rect own = m_content->Place().OwnRect();
    Vector2 min = toViewport * own.Min(), max = min;
    for (const Vector2 corner : {own.Max(), Vector2{own.X, own.Top()}, Vector2{own.Right(), own.Y}})
    {
        const Vector2 place = toViewport * corner;
        min = {std::min(min.X, place.X), std::min(min.Y, place.Y)};
        max = {std::max(max.X, place.X), std::max(max.Y, place.Y)};
    }
    const Vector2 origin = viewport.OwnRect().Min();
    return Rect::Between(min - origin, max - origin);
}

Vector2 ScrollView::NormalisedPosition() const
{
    if (!m_content) return {};

    const Rect content = ContentInViewport();
    const Vector2 room = Viewport().Place().Size();
    return {ScrollShare(content.X, content.Width, room.X), ScrollShare(content.Y, content.Height, room.Y)};
}

float ScrollView::NormalisedPosition(Axis axis) const
{
    return LayoutElement::Along(NormalisedPosition(), axis);
}

void ScrollView::SetNormalisedPosition(Vector2 position)
{
    if (!m_content) return;

    UpdateLayouts();
    const Rect content = ContentInViewport();
    const Vector2 room = Viewport().Place().Size();
    Vector2 move;
    if (content.Width > room.X) move.X = -position.X * (content.Width - room.X) - content.X;
    if (content.Height > room.Y) move.Y = -position.Y * (content.Height - room.Y) - content.Y;
    MoveContent(move);
    m_velocity = {};
    Tell();
}

void ScrollView::SetNormalisedPosition(Axis axis, float position)
{
    Vector2 both = NormalisedPosition();
    (axis == Axis::Horizontal ? both.X : both.Y) = position;
    SetNormalisedPosition(both);
}

void ScrollView::SetTakesFinger(bool takesFinger)
{
    m_takesFinger = takesFinger;
    if (!takesFinger) m_isDragging = false;
}

Vector2 ScrollView::Overshoot(Vector2 move) const
{
    const Rect content = ContentInViewport();
    const Vector2 room = Viewport().Place().Size();
    Vector2 back;
    if (m_isHorizontal)
    {
        const float left = content.X + move.X, right = left + content.Width;
        // Content smaller than its room rests at the left and at the upper end.
        if (left > 0 || content.Width < room.X)
            back.X = -left;
        else if (right < room.X)
            back.X = room.X - right;
    }
    if (m_isVertical)
    {
        const float lower = content.Y + move.Y, upper = lower + content.Height;
        if (upper < room.Y || content.Height < room.Y)
            back.Y = room.Y - upper;
        else if (lower > 0)
            back.Y = -lower;
    }
    return back;
}

void ScrollView::MoveContent(Vector2 move)
{
    if (move == Vector2()) return;

    // Given along the viewport, taken along the content's parent.
    const Placement& place = m_content->Place();
    const Matrix toParent = m_content->Parent()->Place().FromWorld() * Viewport().Place().ToWorld();
    m_content->Place().SetAnchoredPosition(place.AnchoredPosition() + toParent.Turn(move));
}

void ScrollView::Tell()
{
    const Vector2 position = NormalisedPosition();
    if (position == m_lastTold) return;

    m_lastTold = position;
    ValueChanged.Raise(position);
}

Vector2 ScrollView::InViewport(const Pointer& pointer) const
{
    return Viewport().Place().FromWorld() * pointer.Position;
}

void ScrollView::OnPointerDown(const Pointer&)
{
    if (m_takesFinger) m_velocity = {};
}

void ScrollView::OnBeginDrag(const Pointer& pointer)
{
    const Vector2 way = pointer.Position - pointer.PressPosition;
    const float x = std::abs(way.X), y = std::abs(way.Y);
    m_outer = nullptr;
    if (!(m_isHorizontal && x >= y) && !(m_isVertical && y >= x))
    {
        if (Owner().Parent()) m_outer = Owner().Parent()->FindAbove<ScrollView>();
        if (m_outer) m_outer->OnBeginDrag(pointer);
        return;
    }
    if (!m_content || !m_takesFinger) return;

    m_isDragging = true;
    m_dragStart = InViewport(pointer);
    m_contentStart = ContentInViewport().Min();
    m_lastPosition = m_contentStart;
    DragBegan.Raise(pointer);
}

void ScrollView::OnDrag(const Pointer& pointer)
{
    if (m_outer) return m_outer->OnDrag(pointer);
    if (!m_isDragging || !m_content) return;

    Vector2 wanted = m_contentStart + InViewport(pointer) - m_dragStart;
    const Vector2 current = ContentInViewport().Min();
    if (!m_isHorizontal) wanted.X = current.X;
    if (!m_isVertical) wanted.Y = current.Y;
    if (m_movement != ScrollMovement::Unrestricted)
    {
        const Vector2 back = Overshoot(wanted - current);
        wanted += back;
        const Vector2 room = Viewport().Place().Size();
        if (m_movement == ScrollMovement::Elastic)
            wanted -= {ScrollRubber(back.X, room.X), ScrollRubber(back.Y, room.Y)};
    }
    MoveContent(wanted - current);
    Tell();
}

void ScrollView::OnEndDrag(const Pointer& pointer)
{
    if (m_outer) return std::exchange(m_outer, nullptr)->OnEndDrag(pointer);
    if (!std::exchange(m_isDragging, false)) return;
    DragEnded.Raise(pointer);
}

void ScrollView::OnWheel(const Pointer& pointer)
{
    if (!m_content || !m_takesFinger) return;

    Vector2 move = pointer.Wheel * -m_wheelStep;
    if (!m_isVertical && move.X == 0) std::swap(move.X, move.Y);
    if (!m_isHorizontal) move.X = 0;
    if (!m_isVertical) move.Y = 0;
    if (m_movement != ScrollMovement::Unrestricted) move += Overshoot(move);
    MoveContent(move);
    Tell();
}

void ScrollView::OnLateFrame()
{
    if (!m_content) return;

    const float seconds = GetHost().GameTime().RealDelta();
    if (seconds <= 0) return;

    const Vector2 position = ContentInViewport().Min();
    if (m_isDragging)
    {
        const Vector2 speed = (position - m_lastPosition) / seconds;
        m_velocity = m_hasInertia ? Lerp(m_velocity, speed, std::min(seconds * 10, 1.f)) : Vector2();
        m_lastPosition = position;
        return;
    }

    Vector2 move;
    const Vector2 back = m_movement == ScrollMovement::Unrestricted ? Vector2() : Overshoot();
    for (float Vector2::*const along : {&Vector2::X, &Vector2::Y})
    {
        if (std::abs(back.*along) > 0.01f)
        {
            // Springs back without swinging over.
            const float share = m_movement == ScrollMovement::Elastic && m_elasticity > 0
                                    ? 1 - std::exp(-seconds / m_elasticity * 2)
                                    : 1;
            move.*along = std::abs(back.*along) < 0.25f ? back.*along : back.*along * share;
            m_velocity.*along = 0;
            continue;
        }
        m_velocity.*along *= std::pow(m_deceleration, seconds);
        if (std::abs(m_velocity.*along) < 1) m_velocity.*along = 0;
        move.*along = m_velocity.*along * seconds;
    }
    if (m_movement == ScrollMovement::Clamped) move += Overshoot(move);
    if (move == Vector2()) return Tell();

    MoveContent(move);
    Tell();
}

template struct Registered<ScrollView>;

} // namespace engine
