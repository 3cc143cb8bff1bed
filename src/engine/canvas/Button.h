#pragma once

#include "engine/canvas/Selectable.h"

namespace engine
{

class Button : public Selectable, public IPointerClick
{
public:
    Event<Button> Clicked;

    void OnPointerClick(const Pointer&) override { Click(); }
    /// As if it were tapped: nothing happens while it can't be pressed.
    void Click()
    {
        if (IsActiveAndEnabled() && IsInteractable()) Clicked.Raise();
    }
};

} // namespace engine
