#include "ui/controls/VellAnimatedButton.h"

#include "core/di/ProjectContext.h"
#include "engine/Type.h"
#include "localization/components/LocalizedSdfComponent.h"
#include "themes/ThemeManager.h"

namespace ui
{

using themes::ThemeManager;

void VellAnimatedButton::OnCreated()
{
    m_defaultColours = Colours();
    m_controller = core::ProjectContext::TryGetInstance<UiElementsController>();
    m_themeChanged = ThemeManager::OnThemeChanged().Subscribe(
        [this]
        {
            engine::Tween::KillGroup(*this);
            SetColours(GetButtonColors(m_shownState));
        });
    UpdateLayout();
}

VellButtonColors VellAnimatedButton::Colours() const
{
    return {m_background->GetColour(), m_shadow ? m_shadow->GetColour() : engine::Colour{0, 0, 0, 0},
        m_text->GetColour()};
}

void VellAnimatedButton::SetColours(const VellButtonColors& colours)
{
    m_background->SetColour(colours.Background);
    m_text->SetColour(colours.Text);
    if (m_shadow) m_shadow->SetColour(colours.Shadow);
}

VellButtonColors VellAnimatedButton::GetButtonColors(VellButtonState state) const
{
    const int theme = ThemeManager::ThemeStatic();
    VellButtonStyle* style = m_controller ? m_controller->Settings.GetButtonStyle(m_style) : nullptr;
    if (style && theme >= 0) return style->GetButtonColors(state, theme);

    constexpr float PressedAlpha = 0.8f;
    VellButtonColors colours = m_defaultColours;
    if (state == VellButtonState::Pressed)
    {
        colours.Background.A = colours.Text.A = PressedAlpha;
        if (m_shadow) colours.Shadow.A = PressedAlpha;
    }
    return colours;
}

void VellAnimatedButton::UpdateLayout()
{
    const VellButtonLayout* layout =
        m_controller ? m_controller->Settings.GetButtonLayouts(m_layoutType) : nullptr;
    if (!layout) return;

    Place().SetSize(engine::Axis::Vertical, layout->Height);
    m_text->Place().SetSize({Place().Size().X - 2 * layout->TextPadding, float(layout->TextHeight)});
    m_background->SetBorderScale(1 / layout->BackgroundPixelPerUnitMultiplier);
    if (m_shadow) m_shadow->SetBorderScale(1 / layout->ShadowPixelPerUnitMultiplier);
    auto* localized = m_text->Owner().Find<localization::LocalizedSdfComponent>();
    if (localized && layout->FontStyle) localized->SetFontStyle(*layout->FontStyle);
}

void VellAnimatedButton::ShowState(engine::ControlState state, bool isInstant)
{
    if (!m_controller) return;

    IVellButtonAnimation& animation = *m_controller->ButtonAnimation;
    switch (state)
    {
    case engine::ControlState::Pressed:
        animation.TransitionToPressed(*this, isInstant);
        m_shownState = VellButtonState::Pressed;
        break;
    case engine::ControlState::Disabled:
        animation.TransitionToDisabled(*this, isInstant);
        m_shownState = VellButtonState::Disabled;
        break;
    default:
        animation.TransitionToNormal(*this, isInstant);
        m_shownState = VellButtonState::Normal;
    }
}

} // namespace ui

template struct engine::Registered<ui::VellAnimatedButton>;
