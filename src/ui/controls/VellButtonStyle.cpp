#include "ui/controls/VellButtonStyle.h"

#include "themes/ThemeManager.h"

namespace ui
{

namespace
{

engine::Colour ThemeColour(const std::string& key)
{
    return themes::ThemeManager::GetColorStatic(key).value_or(engine::Colour{0, 0, 0, 0});
}

} // namespace

const VellButtonColors& VellButtonStyle::GetButtonColors(VellButtonState state, int actualTheme)
{
    if (std::exchange(m_cachedTheme, actualTheme) != actualTheme) m_buttonColorsCached.clear();
    const auto [cached, isNew] = m_buttonColorsCached.try_emplace(state);
    VellButtonColors& colours = cached->second;
    if (!isNew) return colours;

    const bool isPressed = state == VellButtonState::Pressed;
    const ButtonColorsData& keys = state == VellButtonState::Disabled ? DisabledColors
                                   : isPressed && PressedColors       ? *PressedColors
                                                                      : NormalColors;
    colours = {ThemeColour(keys.BackgroundColorKey), ThemeColour(keys.ShadowColorKey),
        ThemeColour(keys.TextColorKey)};
    if (isPressed && !PressedColors)
    {
        colours.Background.A = colours.Text.A = PressedColorsAlpha;
        colours.Shadow.A = std::min(colours.Shadow.A, PressedColorsAlpha);
    }
    return colours;
}

} // namespace ui
