/*
 * Shows a state on the badge, as text and colours, and fades the outline in or out with it.
 * SetColours reads m_state, so UpdateState stores that first.
 */
#include "ui/controls/VellToggleButton.h"

#include "engine/Type.h"
#include "ui/ControlsCurve.h"

namespace ui
{

void VellToggleButton::UpdateState(bool isOn, bool isInstant)
{
    m_state = isOn;
    if (isInstant)
        Badge().SetText(isOn ? On : Off);
    else
        Badge().Slide(isOn ? On : Off, isOn);
    UpdateStyle();
    // Ends the earlier fade, so that two never drive the outline together.
    m_fading.Complete();
    m_fading =
        engine::Tween::Fade(engine::ObjectRef<engine::ITinted>(m_outline), float(isOn), 0.3, ControlsCurve());
    if (isInstant) m_fading.Complete();
}

void VellToggleButton::SetColours(const Colours& colours)
{
    BadgeButton::SetColours(colours);
    SetHue(*m_outline, colours.Accent);
    if (m_state)
        Label().SetColour(colours.Accent);
    else
        BadgeBackground().SetColour(colours.Disabled);
}

} // namespace ui

template struct engine::Registered<ui::VellToggleButton>;
