/*
 * Notes which layouts are out of date and makes them anew at the host's layout stage. A change
 * climbs to the topmost controller that it can reach through groups, and that root is listed once.
 * A rebuild finishes the width before the height, each time measuring from the leaves up and then
 * arranging from the top down, so a height may depend on a settled width. The list and the flag
 * that mutes marking during a rebuild are shared through the host's state.
 */
#include "engine/canvas/Layout.h"

#include "engine/Host.h"
#include "engine/Type.h"

namespace engine
{

namespace
{

struct DirtyLayouts
{
    explicit DirtyLayouts()
    {
        Reached = Host::Current().StageReached.Subscribe(
            [](Host::Stage stage)
            {
                if (stage == Host::Stage::Layout) UpdateLayouts();
            });
    }

    std::vector<ObjectRef<Object>> Roots;
    bool IsRebuilding = false;
    Subscription Reached;
};

float WishOf(const Object& object, Axis axis, float (ILayoutElement::*wish)(Axis) const)
{
    float result = 0;
    int priority = std::numeric_limits<int>::min();
    for (const auto& component : object.Components())
    {
        const auto* element = dynamic_cast<const ILayoutElement*>(component.get());
        if (!element || !component->IsActiveAndEnabled() || element->LayoutPriority() < priority) continue;

        const float size = (element->*wish)(axis);
        // The priority stays as it was, so an element without a wish can't silence those of lower
        // priority.
        if (size < 0) continue;
        // A wish of 50 at priority 0 gives way to 30 at priority 1; a further 40 at priority 1
        // then raises the result to 40.
        result = element->LayoutPriority() > priority ? size : std::max(result, size);
        priority = element->LayoutPriority();
    }
    return result;
}

void MeasureTree(Object& object, Axis axis)
{
    for (Object* child : object.ChildList())
        if (child->IsActive()) MeasureTree(*child, axis);
    for (const auto& component : object.Components())
        if (auto* element = dynamic_cast<ILayoutElement*>(component.get()); element && component->IsEnabled())
            element->Measure(axis);
}

void ArrangeTree(Object& object, Axis axis)
{
    // An object's own size is settled before the places of its children.
    for (const bool placesChildren : {false, true})
        for (const auto& component : object.Components())
            if (auto* controller = dynamic_cast<ILayoutController*>(component.get());
                controller && component->IsEnabled() && controller->PlacesChildren() == placesChildren)
                controller->Arrange(axis);
    for (Object* child : object.ChildList())
        if (child->IsActive()) ArrangeTree(*child, axis);
}

bool HasController(const Object& object, bool placesChildren)
{
    for (const auto& component : object.Components())
        if (const auto* controller = dynamic_cast<const ILayoutController*>(component.get());
            controller && component->IsEnabled() && (!placesChildren || controller->PlacesChildren()))
            return true;
    return false;
}

} // namespace

float MinSizeOf(const Object& object, Axis axis)
{
    return WishOf(object, axis, &ILayoutElement::MinSize);
}

float PreferredSizeOf(const Object& object, Axis axis)
{
    // The two wishes may come from different components, so a minimum of 80 lifts a preferred size
    // of 50 to 80.
    return std::max(MinSizeOf(object, axis), WishOf(object, axis, &ILayoutElement::PreferredSize));
}

float FlexibleSizeOf(const Object& object, Axis axis)
{
    return WishOf(object, axis, &ILayoutElement::FlexibleSize);
}

void MarkLayoutDirty(const Object& object)
{
    auto& dirty = object.GetHost().State<DirtyLayouts>();
    // Arranging changes sizes, and groups answer a changed size by marking themselves: without
    // this test a rebuild could ask for the next one.
    if (dirty.IsRebuilding) return;

    const Object* root = HasController(object, false) ? &object : nullptr;
    // The climb ends at the first parent that doesn't place its children, even if a group lies
    // further up.
    for (const Object* parent = object.Parent(); parent && HasController(*parent, true);
         parent = parent->Parent())
        root = parent;
    if (!root) return;

    const auto isRoot = [&](const ObjectRef<Object>& other) { return other.Get() == root; };
    if (std::ranges::none_of(dirty.Roots, isRoot)) dirty.Roots.emplace_back(const_cast<Object&>(*root));
    object.GetHost().MarkPictureChanged();
}

void RebuildLayout(Object& object)
{
    auto& dirty = object.GetHost().State<DirtyLayouts>();
    // The old value is put back at the end, so a rebuild inside another doesn't unmute the outer
    // one.
    const bool wasRebuilding = std::exchange(dirty.IsRebuilding, true);
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical})
    {
        MeasureTree(object, axis);
        ArrangeTree(object, axis);
    }
    dirty.IsRebuilding = wasRebuilding;
}

void UpdateLayouts()
{
    // Each round takes the whole list out first, so new marks never grow the vector being walked.
    // Roots that are gone or inactive are dropped.
    auto& dirty = Host::Current().State<DirtyLayouts>();
    // A layout may switch objects on whose callbacks make others dirty: few rounds settle it.
    for (int round = 0; round < 4 && !dirty.Roots.empty(); ++round)
        for (const auto& root : std::exchange(dirty.Roots, {}))
            if (root && root->IsActive()) RebuildLayout(*root);
}

void LayoutElement::SetMin(Vector2 size)
{
    m_min = size;
    MarkLayoutDirty(Owner());
}

void LayoutElement::SetPreferred(Vector2 size)
{
    // A part below 0 withdraws the wish for that axis: {-1, 40} asks for a height only.
    m_preferred = size;
    MarkLayoutDirty(Owner());
}

void LayoutElement::SetFlexible(Vector2 size)
{
    m_flexible = size;
    MarkLayoutDirty(Owner());
}

void LayoutElement::SetPriority(int priority)
{
    m_priority = priority;
    MarkLayoutDirty(Owner());
}

template struct Registered<LayoutElement>;

} // namespace engine
