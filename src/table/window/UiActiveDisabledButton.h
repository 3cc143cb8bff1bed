/*
 * Holds a button together with the colours its text and shadow take when it is awake or asleep.
 * SetActiveState starts the change and keeps it in m_running, which the next call or a disable
 * cuts short.
 */
#pragma once

#include "engine/Sequence.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"

namespace table
{

/// Lets a button wake softly, or fall asleep.
class UiActiveDisabledButton final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("IsActiveAtFirst", &UiActiveDisabledButton::m_isActiveAtFirst);
        type("Button", &UiActiveDisabledButton::m_button);
        type("Text", &UiActiveDisabledButton::m_text);
        type("TextEnabledColour", &UiActiveDisabledButton::m_textEnabledColour);
        type("TextDisabledColour", &UiActiveDisabledButton::m_textDisabledColour);
        type("Shadow", &UiActiveDisabledButton::m_shadow);
        type("ShadowEnabledColour", &UiActiveDisabledButton::m_shadowEnabledColour);
        type("ShadowDisabledColour", &UiActiveDisabledButton::m_shadowDisabledColour);
    }

    /// On real time.
    void SetActiveState(bool isActive, float delay);

protected:
    void OnEnabled() override;
    // Completed and not killed, so the colours don't stay halfway when the object is switched off.
    void OnDisabled() override { m_running.Complete(); }

private:
    // Applied whenever OnEnabled runs, so a state set before the object was disabled doesn't
    // outlast it; it has to be set again afterwards.
    bool m_isActiveAtFirst = false;
    engine::ObjectRef<engine::Button> m_button;
    engine::ObjectRef<engine::Graphic> m_text;
    engine::Colour m_textEnabledColour;
    engine::Colour m_textDisabledColour;
    engine::ObjectRef<engine::Graphic> m_shadow;
    engine::Colour m_shadowEnabledColour;
    engine::Colour m_shadowDisabledColour;
    engine::Tween m_running;
};

} // namespace table
