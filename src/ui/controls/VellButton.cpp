#include "ui/controls/VellButton.h"

#include "engine/Type.h"

namespace ui
{

namespace
{

constexpr float ContentFadeSeconds = 0.1f;

} // namespace

void VellButton::OnPointerClick(const engine::Pointer& pointer)
{
    if (IsActiveAndEnabled() && IsInteractable() && Clicked.HasSubscribers())
        sound::PlaybackController::PlaySound(m_clickSound);
    Button::OnPointerClick(pointer);
}

void VellButton::ShowState(engine::ControlState state, bool isInstant)
{
    Button::ShowState(state, isInstant);
    if (m_shadow) m_shadow->SetEnabled(state != engine::ControlState::Disabled);
    FadeContent(isInstant ? 0 : ContentFadeSeconds);
}

void VellButton::FadeContent(float seconds)
{
    const auto show = [this](engine::Colour colour)
    {
        m_shownContentColour = colour;
        for (const auto& graphic : m_content)
            if (graphic) graphic->SetColour(colour);
    };
    m_contentFade.Kill();
    const bool isDisabled = State() == engine::ControlState::Disabled;
    const engine::Colour colour = isDisabled ? m_disabledContentColour : m_contentColour;
    if (seconds <= 0 || colour == m_shownContentColour) return show(colour);
    m_contentFade =
        engine::Tween::Value(m_shownContentColour, colour, seconds, show).RealTime().TiedTo(*this);
}

} // namespace ui

template struct engine::Registered<ui::VellButton>;
