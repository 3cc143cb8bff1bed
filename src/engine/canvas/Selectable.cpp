/*
 * Derives one state from the interactable flag and two pointer flags, and fades the target graphic
 * to that state's colour. The handlers set their flags and then call UpdateState, which works the
 * state out afresh and hands it through ShowState to FadeTo. Both of these are virtual, so a
 * subclass can show more than a colour or fade several graphics.
 */
#include "engine/canvas/Selectable.h"

#include "engine/Host.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"

namespace engine
{

bool Selectable::IsInteractable() const
{
    return m_isInteractable && engine::IsInteractable(Owner());
}

void Selectable::SetIsInteractable(bool isInteractable)
{
    m_isInteractable = isInteractable;
    UpdateState();
}

void Selectable::OnEnabled()
{
    if (!m_target) m_target = Owner().Find<Graphic>();
    UpdateState(true);
}

void Selectable::OnDisabled()
{
    // A press doesn't outlast this: once enabled again, only a new pointer down can lead to
    // Pressed.
    m_isPressed = m_isUnderFinger = false;
    if (IsAlive()) UpdateState(true);
}

void Selectable::OnPointerDown(const Pointer&)
{
    m_isPressed = m_isUnderFinger = true;
    UpdateState();
}

void Selectable::OnPointerUp(const Pointer&)
{
    m_isPressed = false;
    UpdateState();
}

void Selectable::OnPointerEnter(const Pointer&)
{
    m_isUnderFinger = true;
    UpdateState();
}

void Selectable::OnPointerExit(const Pointer&)
{
    // The press itself is kept, so a finger that slides back in shows Pressed again.
    m_isUnderFinger = false;
    UpdateState();
}

void Selectable::UpdateState(bool isInstant)
{
    ControlState state = ControlState::Normal;
    if (!IsInteractable())
        state = ControlState::Disabled;
    else if (m_isPressed && m_isUnderFinger)
        state = ControlState::Pressed;
    // An instant call goes on with an unchanged state, since OnRecoloured needs the new colour
    // shown for the same state.
    if (state == m_state && !isInstant) return;

    m_state = state;
    ShowState(state, isInstant);
}

Colour& Selectable::ColourOf(ControlState state)
{
    switch (state)
    {
    case ControlState::Normal:
        break;
    case ControlState::Highlighted:
        return m_highlighted;
    case ControlState::Pressed:
        return m_pressed;
    case ControlState::Selected:
        return m_selected;
    case ControlState::Disabled:
        return m_disabled;
    }
    return m_normal;
}

void Selectable::ShowState(ControlState state, bool isInstant)
{
    FadeTo(ColourOf(state), isInstant ? 0 : m_fadeSeconds);
}

void Selectable::FadeTo(Colour colour, float seconds)
{
    auto* graphic = dynamic_cast<Graphic*>(m_target.Get());
    if (!graphic) return;

    // A fade still running would go on writing its own colours over the new one.
    m_fade.Kill();
    if (seconds <= 0) return graphic->SetStateColour(colour);
    m_fade = Tween::To([graphic] { return graphic->StateColour(); },
        [graphic](Colour value) { graphic->SetStateColour(value); }, colour, seconds)
                 .RealTime()
                 .TiedTo(*graphic);
}

} // namespace engine
