/*
 * Finds themes by place or name, and builds the catalogue from the settings asset. There each
 * theme gives values to named colours, while one shared list says which keys use which name.
 * Loading joins the two for each theme, so that a look-up needs no second step.
 */
#include "themes/ThemesCatalog.h"

#include "engine/Assets.h"
#include "engine/EnumNames.h"
#include "engine/Type.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace themes
{

const ThemeSettings* ThemesCatalog::At(int theme) const
{
    // The -1 that IndexOf gives for an unknown name ends up as null here.
    return theme >= 0 && std::size_t(theme) < Themes.size() ? &Themes[std::size_t(theme)] : nullptr;
}

int ThemesCatalog::IndexOf(std::string_view themeName) const
{
    // Of several themes with the same name the first is found.
    const auto found = std::ranges::find(Themes, themeName, &ThemeSettings::ThemeName);
    return found == Themes.end() ? -1 : int(found - Themes.begin());
}

std::optional<native_bridge::StatusBarStyle> ThemesCatalog::GetStatusBarStyle(
    int theme, bool useDefault) const
{
    const ThemeSettings* settings = At(theme);
    if (!settings) return {};
    return useDefault ? settings->DefaultStatusBarStyle : settings->AlternativeStatusBarStyle;
}

ThemesCatalog LoadThemes()
{
    const auto settings = nlohmann::json::parse(engine::ReadAsset("settings/themes.json"));
    ThemesCatalog catalog;
    for (const auto& entry : settings.at("themes"))
    {
        // The reference holds only until the next theme is added, as the vector may then move its
        // elements.
        ThemeSettings& theme = catalog.Themes.emplace_back();
        theme.ThemeName = entry.at("name");
        const auto readStyle = [&](const char* name) {
            return engine::EnumFrom<native_bridge::StatusBarStyle>(entry.at(name).get<std::string>()).value();
        };
        theme.DefaultStatusBarStyle = readStyle("statusBar");
        theme.AlternativeStatusBarStyle = readStyle("alternativeStatusBar");
        ThemeSetting palette{"Palette"};
        for (const auto& [name, colour] : entry.at("colours").items())
            palette.Colors[name] = engine::ParseColour(colour.get<std::string>());
        for (const auto& [name, colours] : settings.at("settings").items())
        {
            ThemeSetting& setting = theme.Settings.emplace_back(ThemeSetting{name});
            // With "surface" as #FFFFFF in the palette and "popup_background" listed under it,
            // that key becomes #FFFFFF. A name that the palette lacks is skipped, which leaves its
            // keys to the default theme.
            for (const auto& [colour, keys] : colours.items())
                if (const auto found = palette.GetColor(colour))
                    for (const std::string key : keys)
                        setting.Colors[key] = *found;
        }
        // Goes last, so that a module's key wins over a colour of the same name.
        theme.Settings.push_back(std::move(palette));
    }
    return catalog;
}

} // namespace themes
