#pragma once

#include "engine/Math.h"
#include "engine/draw/Sprite.h"
#include "native_bridge/StatusBarStyle.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace core
{
class ContentBundle;
}

namespace themes
{

struct ThemeSprite
{
    engine::Sprite Value;
    /// For images that ask for it; 0 is taken as 1.
    float PPUMultiplier = 1;
};

/// What a module, or an event, is made of in one theme.
struct ThemeSetting
{
    template <class T>
    using Values = std::map<std::string, T, std::less<>>;

    std::string SettingName;
    Values<engine::Colour> Colors;
    Values<ThemeSprite> Sprites;
    Values<bool> States;

    std::optional<engine::Colour> GetColor(std::string_view key) const { return Find(Colors, key); }
    std::optional<ThemeSprite> GetSprite(std::string_view key) const { return Find(Sprites, key); }
    std::optional<bool> GetState(std::string_view key) const { return Find(States, key); }

private:
    template <class T>
    static std::optional<T> Find(const Values<T>& values, std::string_view key)
    {
        const auto found = values.find(key);
        return found == values.end() ? std::optional<T>() : found->second;
    }
};

/// From a JSON text in a bundle; its pictures are those of the bundle. None when it is missing or damaged.
///
///     {
///         "name": "Spring", "colours": {"title": "#5A3A1E"}, "states": {"hasBorder": true},
///         "sprites": {"background": {"picture": "Meadow", "ppuMultiplier": 2}}
///     }
std::optional<ThemeSetting> LoadThemeSetting(core::ContentBundle& bundle, std::string_view name);

/// One look of the whole game.
struct ThemeSettings
{
    std::string ThemeName;
    /// The first one that has a key decides. What all modules share stands last.
    std::vector<ThemeSetting> Settings;
    /// On the theme's own backgrounds, and on those that are as dark as its letters.
    native_bridge::StatusBarStyle DefaultStatusBarStyle = native_bridge::StatusBarStyle::Default;
    native_bridge::StatusBarStyle AlternativeStatusBarStyle = native_bridge::StatusBarStyle::Default;

    std::optional<engine::Colour> GetColor(std::string_view key) const
    {
        return Find(&ThemeSetting::GetColor, key);
    }
    std::optional<ThemeSprite> GetSprite(std::string_view key) const
    {
        return Find(&ThemeSetting::GetSprite, key);
    }
    std::optional<bool> GetState(std::string_view key) const { return Find(&ThemeSetting::GetState, key); }

private:
    template <class T>
    std::optional<T> Find(
        std::optional<T> (ThemeSetting::*get)(std::string_view) const, std::string_view key) const
    {
        for (const ThemeSetting& setting : Settings)
            if (auto found = (setting.*get)(key)) return found;
        return {};
    }
};

} // namespace themes
