/*
 * Runs OnApply when the component is enabled or the theme changes, and skips a theme equal to the
 * one applied last.
 */
#include "themes/components/ThemedComponent.h"

#include "themes/ThemeManager.h"

namespace themes
{

void ThemedComponent::Apply()
{
    const int theme = ThemeManager::ThemeStatic();
    if (m_theme == theme) return;

    OnApply();
    m_theme = theme;
}

void ThemedComponent::OnEnabled()
{
    m_themeChanged = ThemeManager::OnThemeChanged().Subscribe([this] { Apply(); });
    Apply();
}

} // namespace themes
