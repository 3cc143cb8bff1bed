/*
 * Flips a switch between two states, slides its handle and tints its back. A tap goes through
 * OnPointerDown to SetState, which starts both motions and then tells the listeners. Handle and
 * back have a tween each.
 */
#include "ui/controls/VellToggle.h"

#include "engine/Type.h"
#include "engine/canvas/CanvasGroup.h"
#include "sound/PlaybackController.h"

namespace ui
{

namespace
{

constexpr float SwitchDuration = 0.2f; // seconds

} // namespace

void VellToggle::SetState(bool state, float duration, Notify notify)
{
    if (m_state == state) return;

    m_state = state;
    ShowBack(SwitchDuration);
    // The target mirrors where the handle stands, so a running slide must end first. From 20 it
    // goes to -20; read halfway, at 5, it would go to -5 and miss its place.
    m_switchTween.Complete();
    const float target = -m_handle->Place().AnchoredPosition().X;
    m_switchTween = engine::Tween::MoveAnchoredX(m_handle, target, duration).RealTime();
    if (duration <= 0) m_switchTween.Complete();
    if (notify == Notify::Yes) Switched.Raise(state);
}

bool VellToggle::IsInteractable() const
{
    return m_interactable && engine::IsInteractable(Owner());
}

void VellToggle::SetInteractable(bool isInteractable)
{
    m_interactable = isInteractable;
    if (m_shadow) m_shadow->SetEnabled(isInteractable);
    ShowBack(0);
}

void VellToggle::OnPointerDown(const engine::Pointer&)
{
    if (!IsActiveAndEnabled() || !IsInteractable() || m_switchTween.IsActive()) return;

    if (!m_state || m_needToPlaySoundForBothStates) sound::PlaybackController::PlaySound(m_soundType);
    SetState(!m_state, SwitchDuration, Notify::Yes);
}

void VellToggle::OnDisabled()
{
    // A handle left between its places would be mirrored from there by the next switch.
    m_switchTween.Complete();
    m_colourTween.Complete();
}

engine::Colour VellToggle::BackColour() const
{
    if (!m_interactable) return m_notInteractableBackColor;
    return m_state ? m_enableBackColor : m_disableBackColor;
}

void VellToggle::ShowBack(float duration)
{
    m_colourTween.Kill();
    if (duration <= 0 || !IsActiveAndEnabled()) return m_back->SetColour(BackColour());
    m_colourTween = engine::Tween::Tint(m_back, BackColour(), duration).RealTime();
}

} // namespace ui

template struct engine::Registered<ui::VellToggle>;
