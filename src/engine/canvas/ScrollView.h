#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/Placement.h"
#include "engine/input/Pointer.h"

namespace engine
{

enum class ScrollMovement
{
    Unrestricted,
    /// Gives way at the ends and springs back.
    Elastic,
    Clamped,
};

/// Moves its content behind a viewport, by finger, wheel or code. A drag that doesn't go its way is handed
/// to the one around it, or is nobody's.
class ScrollView final : public Component,
                         public IBeginDrag,
                         public IDrag,
                         public IEndDrag,
                         public IPointerDown,
                         public IWheel,
                         public ILateFrame
{
public:
    static void Describe(auto& type)
    {
        type("Content", &ScrollView::m_content);
        type.Optional("Viewport", &ScrollView::m_viewport);
        type("Horizontal", &ScrollView::m_isHorizontal);
        type("Vertical", &ScrollView::m_isVertical);
        type("Movement", &ScrollView::m_movement);
        type("Elasticity", &ScrollView::m_elasticity);
        type("HasInertia", &ScrollView::m_hasInertia);
        type("Deceleration", &ScrollView::m_deceleration);
        type("WheelStep", &ScrollView::m_wheelStep);
    }

    /// Where the content stands, each from 0 at its left or lower end to 1.
    Event<ScrollView, Vector2> ValueChanged;
    Event<ScrollView, const Pointer&> DragBegan;
    Event<ScrollView, const Pointer&> DragEnded;

    Object* Content() const { return m_content.Get(); }
    void SetContent(Object* content) { m_content = content; }
    /// The object itself when none is set.
    Object& Viewport() const { return m_viewport ? *m_viewport : Owner(); }

    Vector2 NormalisedPosition() const;
    /// The change event is raised inside the call.
    void SetNormalisedPosition(Vector2 position);
    float NormalisedPosition(Axis axis) const;
    void SetNormalisedPosition(Axis axis, float position);

    void Stop() { m_velocity = {}; }

    bool IsHorizontal() const { return m_isHorizontal; }
    bool IsVertical() const { return m_isVertical; }
    /// While code scrolls, the finger is told to wait.
    void SetTakesFinger(bool takesFinger);

    void OnPointerDown(const Pointer& pointer) override;
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    void OnWheel(const Pointer& pointer) override;
    void OnLateFrame() override;

private:
    Rect ContentInViewport() const;
    /// How far the content has to move so that it fills the viewport again.
    Vector2 Overshoot(Vector2 move = {}) const;
    void MoveContent(Vector2 move);
    void Tell();
    Vector2 InViewport(const Pointer& pointer) const;

    ObjectRef<Object> m_content;
    ObjectRef<Object> m_viewport;
    ObjectRef<ScrollView> m_outer;
    ScrollMovement m_movement = ScrollMovement::Elastic;
    float m_elasticity = 0.1f;
    float m_deceleration = 0.135f;
    float m_wheelStep = 40;
    bool m_isHorizontal = true;
    bool m_isVertical = true;
    bool m_hasInertia = true;
    bool m_takesFinger = true;
    bool m_isDragging = false;
    Vector2 m_velocity;
    Vector2 m_dragStart;
    Vector2 m_contentStart;
    Vector2 m_lastPosition;
    Vector2 m_lastTold{-1, -1};
};

} // namespace engine
