/*
 * Moves the parts of a button down while it is pressed and back up after. The pointer events
 * choose a depth, Move runs a short tween to it, and Lower shifts the parts.
 */
#include "ui/controls/PressMotion.h"

#include "engine/Type.h"
#include "engine/canvas/Selectable.h"

namespace ui
{

namespace
{

constexpr float LipHeight = 2;
constexpr float PressSeconds = 0.08f;

} // namespace

void PressMotion::OnPointerDown(const engine::Pointer&)
{
    const auto* button = Owner().Find<engine::Selectable>();
    m_isPressed = button && button->IsInteractable();
    if (m_isPressed) Move(LipHeight);
}

void PressMotion::OnPointerUp(const engine::Pointer&)
{
    m_isPressed = false;
    Move(0);
}

void PressMotion::OnPointerEnter(const engine::Pointer&)
{
    if (m_isPressed) Move(LipHeight);
}

void PressMotion::OnDisabled()
{
    m_running.Kill();
    m_isPressed = false;
    // The tween is gone by now, so the parts are put back at once.
    Lower(0);
}

void PressMotion::Move(float depth)
{
    m_running.Kill();
    m_running = engine::Tween::Value(m_depth, depth, PressSeconds, [this](float value) { Lower(value); })
                    .RealTime()
                    .TiedTo(*this);
}

void PressMotion::Lower(float depth)
{
    // Only the difference is added, so each part keeps its own place: from 0 to 2 is a step of -2.
    const engine::Vector2 step{0, m_depth - depth};
    m_depth = depth;
    for (const auto& part : m_parts)
        if (part) part->Place().SetAnchoredPosition(part->Place().AnchoredPosition() + step);
}

} // namespace ui

template struct engine::Registered<ui::PressMotion>;
