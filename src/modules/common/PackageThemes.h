#pragma once

#include "themes/ThemeSettings.h"

namespace modules::common
{

/// What an event, or a part of it, looks like in each of the game's themes.
class PackageThemes
{
public:
    /// `name` lists the settings for the game's themes: `{"light": "ThemeLight", "dark": "ThemeDark"}`. None
    /// when the list or one of them is missing or damaged.
    static std::optional<PackageThemes> Load(core::ContentBundle& bundle, std::string_view name);

    /// Each is named after its theme. The first one stands in for those that are missing.
    explicit PackageThemes(std::vector<themes::ThemeSetting> settings) : m_settings(std::move(settings)) {}

    /// Null when there are none at all.
    const themes::ThemeSetting* ForTheme(std::string_view themeName) const;

private:
    std::vector<themes::ThemeSetting> m_settings;
};

} // namespace modules::common
