#pragma once

#include "engine/Event.h"
#include "engine/Tinted.h"
#include "engine/Tween.h"
#include "engine/input/Pointer.h"

namespace engine
{

enum class ControlState
{
    Normal,
    /// Under a finger that came back.
    Highlighted,
    Pressed,
    Selected,
    Disabled,
};

/// A control that shows its state by fading a graphic to the colour of that state.
class Selectable : public Component,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerEnter,
                   public IPointerExit,
                   public IRecoloured
{
public:
    static void Describe(auto& type)
    {
        type("IsInteractable", &Selectable::m_isInteractable);
        type.Optional("Target", &Selectable::m_target);
        type("NormalColour", &Selectable::m_normal);
        type("HighlightedColour", &Selectable::m_highlighted);
        type("PressedColour", &Selectable::m_pressed);
        type("SelectedColour", &Selectable::m_selected);
        type("DisabledColour", &Selectable::m_disabled);
        type("FadeSeconds", &Selectable::m_fadeSeconds);
    }

    /// Also false while a canvas group above holds it back.
    bool IsInteractable() const;
    void SetIsInteractable(bool isInteractable);
    ControlState State() const { return m_state; }
    /// What it shows in a state. After a change it wants to be told: `OnRecoloured`.
    Colour& ColourOf(ControlState state);
    /// After something above has changed that decides whether it reacts.
    void UpdateState(bool isInstant = false);

    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerEnter(const Pointer& pointer) override;
    void OnPointerExit(const Pointer& pointer) override;
    void OnRecoloured() override { UpdateState(true); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    /// What is seen of a state; instantly when the control has just come.
    virtual void ShowState(ControlState state, bool isInstant);
    /// Passes the fade on, to one graphic unless overridden.
    virtual void FadeTo(Colour colour, float seconds);

private:
    ObjectRef<ITinted> m_target;
    Colour m_normal;
    Colour m_highlighted;
    Colour m_pressed;
    Colour m_selected;
    Colour m_disabled;
    float m_fadeSeconds = 0.1f;
    bool m_isInteractable = true;
    bool m_isPressed = false;
    bool m_isUnderFinger = false;
    ControlState m_state = ControlState::Normal;
    Tween m_fade;
};

} // namespace engine
