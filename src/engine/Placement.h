#pragma once

#include "engine/Math.h"

#include <array>

namespace engine
{

class Object;

enum class Axis
{
    Horizontal,
    Vertical,
};

enum class Edge
{
    Left,
    Right,
    Top,
    Bottom,
};

/// Where an object is: a rectangle held by anchors in the rectangle of its parent, with a pivot about which
/// it turns and scales. What lies on the board has no size, and so its position alone counts.
///
/// All of it can be read at once after a change, before anything is drawn. Canvas units are world units.
class Placement
{
public:
    explicit Placement(Object& object) : m_object(object) {}
    Placement(const Placement&) = delete;
    Placement& operator=(const Placement&) = delete;

    /// From the parent's pivot to this one's.
    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 position);
    void SetLocalPosition(Vector2 position) { SetLocalPosition(Vector3(position, m_depth)); }
    /// In the world; the depth adds up along the parents.
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    void SetPosition(Vector2 position) { SetPosition(Vector3(position, Position().Z)); }

    /// Counter-clockwise degrees, kept as given: a full turn differs from none while it is animated.
    float Rotation() const { return m_rotation; }
    void SetRotation(float degrees);
    Vector3 Scale() const { return m_scale; }
    void SetScale(Vector3 scale);
    void SetScale(float scale) { SetScale({scale, scale, 1}); }

    /// Shares of the parent's size, from its lower left corner.
    Vector2 AnchorMin() const { return m_anchorMin; }
    Vector2 AnchorMax() const { return m_anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchors(Vector2 both) { SetAnchors(both, both); }
    /// A share of the own size. The rectangle moves, its anchored position stays.
    Vector2 Pivot() const { return m_pivot; }
    void SetPivot(Vector2 pivot);
    /// From the anchors' point for the pivot to the pivot.
    Vector2 AnchoredPosition() const { return m_anchored; }
    void SetAnchoredPosition(Vector2 position);
    /// What the rectangle is larger than the room between its anchors.
    Vector2 SizeDelta() const { return m_sizeDelta; }
    void SetSizeDelta(Vector2 size);
    /// From the lower left anchor to the lower left corner, and the same for the upper right.
    Vector2 OffsetMin() const { return m_anchored - m_sizeDelta * m_pivot; }
    Vector2 OffsetMax() const { return m_anchored + m_sizeDelta * (Vector2{1, 1} - m_pivot); }
    void SetOffsets(Vector2 min, Vector2 max);

    Vector2 Size() const { return m_size; }
    /// Whatever the anchors are.
    void SetSize(Vector2 size);
    void SetSize(Axis axis, float size);
    void SetInsetAndSize(Edge edge, float inset, float size);
    /// Fills its parent.
    void Stretch();
    /// Everything but the parent.
    void TakeFrom(const Placement& other);

    /// Seen from the pivot, before turning and scaling.
    Rect OwnRect() const { return {-m_size.X * m_pivot.X, -m_size.Y * m_pivot.Y, m_size.X, m_size.Y}; }
    /// Lower left, upper left, upper right, lower right.
    std::array<Vector2, 4> WorldCorners() const;

    const Matrix& ToWorld() const;
    Matrix ToParent() const;
    Matrix FromWorld() const { return ToWorld().Inverse(); }

private:
    friend class Object;

    const Placement* Parent() const;
    Vector2 AnchorPoint() const;
    void Moved();
    void Resized();
    void ForgetWorld();

    Object& m_object;
    Vector2 m_anchorMin{0.5f, 0.5f};
    Vector2 m_anchorMax{0.5f, 0.5f};
    Vector2 m_pivot{0.5f, 0.5f};
    Vector2 m_anchored;
    Vector2 m_sizeDelta;
    Vector2 m_size;
    Vector3 m_scale{1, 1, 1};
    float m_depth = 0;
    float m_rotation = 0;
    mutable float m_worldDepth = 0;
    mutable Matrix m_toWorld;
    mutable bool m_isWorldKnown = false;
};

} // namespace engine
