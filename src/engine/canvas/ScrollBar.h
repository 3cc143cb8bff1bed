#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/input/Pointer.h"

namespace engine
{

/// Says which part of something long is seen, and takes the finger there. It stands upright.
class ScrollBar final : public Component, public IPointerDown, public IDrag
{
public:
    static void Describe(auto& type) { type("Handle", &ScrollBar::m_handle); }

    /// The finger wants to see this place: 0 is the upper end, 1 the lower.
    Event<ScrollBar, float> Moved;

    /// `share` is how much of all is seen at once; with 1 there is nothing to scroll, and no bar.
    void Show(float position, float share);

    void OnPointerDown(const Pointer& pointer) override { Take(pointer); }
    void OnDrag(const Pointer& pointer) override { Take(pointer); }

private:
    void Take(const Pointer& pointer);

    ObjectRef<Object> m_handle;
    float m_share = 1;
};

} // namespace engine
