#pragma once

#include "themes/ThemeSettings.h"

namespace themes
{

/// All themes. What one of them lacks is taken from the default one. Which one is shown the caller says, by
/// its place in the list.
struct ThemesCatalog
{
    int DefaultThemeIndex = 0;
    std::vector<ThemeSettings> Themes;

    /// Null when there is none at this place.
    const ThemeSettings* At(int theme) const;
    /// -1 when there is none of this name.
    int IndexOf(std::string_view themeName) const;

    std::optional<engine::Colour> GetColor(int theme, std::string_view key) const
    {
        return Find(theme, &ThemeSettings::GetColor, key);
    }
    std::optional<ThemeSprite> GetSprite(int theme, std::string_view key) const
    {
        return Find(theme, &ThemeSettings::GetSprite, key);
    }
    std::optional<bool> GetState(int theme, std::string_view key) const
    {
        return Find(theme, &ThemeSettings::GetState, key);
    }
    /// Without the default one, the alternative.
    std::optional<native_bridge::StatusBarStyle> GetStatusBarStyle(int theme, bool useDefault) const;

private:
    template <class T>
    std::optional<T> Find(
        int theme, std::optional<T> (ThemeSettings::*get)(std::string_view) const, std::string_view key) const
    {
        const ThemeSettings* chosen = At(theme);
        if (!chosen) return {};
        if (auto found = (chosen->*get)(key)) return found;
        const ThemeSettings* standard = At(DefaultThemeIndex);
        return standard ? (standard->*get)(key) : std::optional<T>();
    }
};

/// From `assets/settings/themes.json`: the colours of each theme, and which keys have which of them. The
/// colours' own names are keys too.
ThemesCatalog LoadThemes();

} // namespace themes
