#pragma once

#include "engine/Component.h"
#include "engine/Placement.h"

#include <array>

namespace engine
{

/// What an element asks of the group or fitter that gives it its size. A value below 0 asks for nothing; the
/// highest priority with a wish decides, and among equals the largest wish.
class ILayoutElement
{
public:
    virtual ~ILayoutElement() = default;

    /// Called from the lowest elements up, first for the width, then for the height, when widths are settled.
    virtual void Measure(Axis) {}
    virtual float MinSize(Axis axis) const = 0;
    virtual float PreferredSize(Axis axis) const = 0;
    virtual float FlexibleSize(Axis axis) const = 0;
    virtual int LayoutPriority() const { return 0; }
};

/// Sets sizes: the own one, or those and the places of its children. Called from the top down, after
/// measuring.
class ILayoutController
{
public:
    virtual ~ILayoutController() = default;

    virtual void Arrange(Axis axis) = 0;
    /// It places its children, so a change of one of them concerns it.
    virtual bool PlacesChildren() const { return false; }
};

float MinSizeOf(const Object& object, Axis axis);
float PreferredSizeOf(const Object& object, Axis axis);
float FlexibleSizeOf(const Object& object, Axis axis);

/// The layouts around this object are made anew before the next drawing.
void MarkLayoutDirty(const Object& object);
/// This object's layout and all below it, now.
void RebuildLayout(Object& object);
/// All that are dirty, now.
void UpdateLayouts();

/// Wishes of one element, each of them optional.
class LayoutElement final : public Component, public ILayoutElement
{
public:
    static void Describe(auto& type)
    {
        type("IgnoresLayout", &LayoutElement::m_ignoresLayout);
        type("Min", &LayoutElement::m_min);
        type("Preferred", &LayoutElement::m_preferred);
        type("Flexible", &LayoutElement::m_flexible);
        type("Priority", &LayoutElement::m_priority);
    }

    bool IgnoresLayout() const { return m_ignoresLayout; }
    void SetMin(Vector2 size);
    void SetPreferred(Vector2 size);
    void SetFlexible(Vector2 size);
    void SetPriority(int priority);

    float MinSize(Axis axis) const override { return Along(m_min, axis); }
    float PreferredSize(Axis axis) const override { return Along(m_preferred, axis); }
    float FlexibleSize(Axis axis) const override { return Along(m_flexible, axis); }
    int LayoutPriority() const override { return m_priority; }

    static float Along(Vector2 size, Axis axis) { return axis == Axis::Horizontal ? size.X : size.Y; }

protected:
    void OnEnabled() override { MarkLayoutDirty(Owner()); }
    void OnDisabled() override { MarkLayoutDirty(Owner()); }

private:
    Vector2 m_min{-1, -1};
    Vector2 m_preferred{-1, -1};
    Vector2 m_flexible{-1, -1};
    int m_priority = 1;
    bool m_ignoresLayout = false;
};

} // namespace engine
