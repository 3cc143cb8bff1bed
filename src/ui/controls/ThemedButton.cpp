/*
 * Reads pairs of a button state and a theme key, and writes the theme's colours into the button
 * when the theme is applied. ApplyColours takes the lookup as a parameter, so a derived class can
 * supply another.
 */
#include "ui/controls/ThemedButton.h"

#include "themes/ThemeManager.h"

namespace ui
{

void ReadValue(std::string_view text, ThemeButtonProperty& value, const engine::ValueScope& scope)
{
    const std::size_t blank = text.find(' ');
    if (blank == text.npos) throw std::runtime_error("a state and its key are wanted");
    engine::ReadValue(text.substr(0, blank), value.State, scope);
    // Only the first blank divides; the rest is the key.
    value.Key = text.substr(blank + 1);
}

void ThemedButton::OnApply()
{
    ApplyColours([](std::string_view key) { return themes::ThemeManager::GetColorStatic(key); });
}

void ThemedButton::ApplyColours(const FindColour& find)
{
    auto* button = Owner().Find<engine::Selectable>();
    if (!button) return;

    for (const ThemeButtonProperty& property : m_properties)
    {
        engine::Colour& colour = button->ColourOf(property.State);
        // A key without a colour leaves that state as it was.
        if (const auto themed = find(property.Key)) colour = themed->WithAlpha(colour.A);
    }
    button->OnRecoloured();
}

} // namespace ui

template struct engine::Registered<ui::ThemedButton>;
