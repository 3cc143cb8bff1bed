/*
 * Switches a button on or off after a delay, then tints its text and shadow for a quarter of a
 * second. The button itself changes before the tints begin. Each call kills the running sequence,
 * so the last wish holds even while an earlier one is still waiting.
 */
#include "table/window/UiActiveDisabledButton.h"

#include "engine/Type.h"

namespace table
{

namespace
{

constexpr float ActiveDuration = 0.25f; // seconds

} // namespace

void UiActiveDisabledButton::OnEnabled()
{
    SetActiveState(m_isActiveAtFirst, 0);
}

void UiActiveDisabledButton::SetActiveState(bool isActive, float delay)
{
    m_running.Kill();
    const engine::Ease linear = engine::Ease::Linear;
    m_running = engine::Sequence(*this)
                    .Interval(delay)
                    .Call([this, isActive] { m_button->SetIsInteractable(isActive); })
                    .Append(engine::Tween::Tint(m_text, isActive ? m_textEnabledColour : m_textDisabledColour,
                        ActiveDuration, linear))
                    .Join(engine::Tween::Tint(m_shadow,
                        isActive ? m_shadowEnabledColour : m_shadowDisabledColour, ActiveDuration, linear))
                    .RealTime();
}

} // namespace table

template struct engine::Registered<table::UiActiveDisabledButton>;
