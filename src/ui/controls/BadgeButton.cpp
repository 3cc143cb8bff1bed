/*
 * Colours the button's parts from theme keys that depend on its look, and scales it when pressed.
 * ShowState stores the look in m_look and calls UpdateStyle; a theme change calls UpdateStyle
 * alone, which then reuses the stored look. The colours go out through the virtual SetColours, so
 * a subclass can place them differently.
 */
#include "ui/controls/BadgeButton.h"

#include "engine/Type.h"
#include "themes/ThemeManager.h"
#include "ui/ControlsCurve.h"

namespace ui
{

void BadgeButton::OnCreated()
{
    m_themeChanged = themes::ThemeManager::OnThemeChanged().Subscribe([this] { UpdateStyle(); });
    UpdateStyle();
}

void BadgeButton::UpdateStyle()
{
    const char* look = m_look == engine::ControlState::Pressed    ? "pressed_"
                       : m_look == engine::ControlState::Disabled ? "disabled_"
                                                                  : "";
    const auto colour = [](std::string_view state, std::string_view part)
    {
        // The pressed text, for example, is "booster_button_pressed_text". A key that the theme
        // lacks gives a default colour.
        return themes::ThemeManager::GetColorStatic(fmt::format("booster_button_{}{}", state, part))
            .value_or(engine::Colour());
    };
    SetColours({colour(look, "accent_color"), colour(look, "background_color"), colour(look, "text"),
        colour(look, "text_badge"), colour("disabled_", "accent_color")});
}

void BadgeButton::SetColours(const Colours& colours)
{
    m_icon->SetColour(colours.Accent);
    m_label->SetColour(colours.Text);
    BadgeBackground().SetColour(colours.Accent);
    m_badge->SetTextColour(colours.TextBadge);
    SetHue(*m_background, colours.Background);
}

void BadgeButton::ShowState(engine::ControlState state, bool isInstant)
{
    using engine::ControlState;
    // States other than Pressed and Disabled share the Normal look, whose keys have no prefix.
    m_look = state == ControlState::Pressed || state == ControlState::Disabled ? state : ControlState::Normal;
    UpdateStyle();

    constexpr float PressedScale = 0.9f;
    constexpr double DownDuration = 0.1, UpDuration = 0.3;
    const bool isPressed = m_look == ControlState::Pressed;
    m_press.Complete(); // a short press is seen as well
    m_press = engine::Tween::Scale(m_animationRect, isPressed ? PressedScale : 1,
        isPressed ? DownDuration : UpDuration, ControlsCurve());
    if (isInstant) m_press.Complete();
}

} // namespace ui
