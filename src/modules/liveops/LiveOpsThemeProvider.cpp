#include "modules/liveops/LiveOpsThemeProvider.h"

namespace modules::liveops
{

auto LiveOpsThemeProvider::Find(auto get) const
{
    const std::string theme = themes::ThemeManager::ThemeName().value_or("");
    for (const auto* themes : {&m_event, &m_banner})
        if (const auto* setting = *themes ? (*themes)->ForTheme(theme) : nullptr)
            if (auto found = get(*setting)) return found;
    return decltype(get(themes::ThemeSetting()))();
}

std::optional<engine::Colour> LiveOpsThemeProvider::GetColor(std::string_view key) const
{
    return Find([key](const themes::ThemeSetting& setting) { return setting.GetColor(key); });
}

std::optional<themes::ThemeSprite> LiveOpsThemeProvider::GetSprite(std::string_view key) const
{
    return Find([key](const themes::ThemeSetting& setting) { return setting.GetSprite(key); });
}

std::optional<bool> LiveOpsThemeProvider::GetState(std::string_view key) const
{
    return Find([key](const themes::ThemeSetting& setting) { return setting.GetState(key); });
}

std::optional<std::pair<engine::Colour, engine::Colour>> TryGetEventGradientColor()
{
    const auto top = themes::ThemeManager::GetColorStatic("lo_in_gradient_top");
    const auto bottom = themes::ThemeManager::GetColorStatic("lo_in_gradient_bottom");
    return top && bottom ? std::optional(std::pair(*top, *bottom)) : std::nullopt;
}

std::optional<engine::Colour> TryGetWinScreenShadowColor()
{
    return themes::ThemeManager::GetColorStatic("lo_in_winscreen_board_shadow");
}

} // namespace modules::liveops
