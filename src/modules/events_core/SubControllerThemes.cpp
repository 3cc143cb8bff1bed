#include "modules/events_core/SubControllerThemes.h"

#include "themes/ThemeManager.h"

namespace modules::events_core
{

void SubControllerThemes::AddThemesProvider(const EventKey& event, Part part, EventThemesProvider provider)
{
    for (Entry& entry : m_entries)
        if (entry.Event == event && entry.Part == part)
        {
            entry.Provider = std::move(provider);
            return;
        }
    m_entries.push_back({event, part, std::move(provider)});
}

void SubControllerThemes::RemoveThemesProvider(const EventKey& event, Part part)
{
    std::erase_if(
        m_entries, [&](const Entry& entry) { return entry.Event == event && (!part || entry.Part == part); });
}

template <class Get>
auto SubControllerThemes::Find(const EventKey& event, Part part, ThemeFallbacks fallbacks, Get get) const
{
    const std::string themeName = themes::ThemeManager::ThemeName().value_or("");
    decltype(get(themes::ThemeSetting())) found;
    const auto ask = [&](auto isMeant)
    {
        for (const Entry& entry : m_entries)
            if (!found && entry.Event == event && isMeant(entry.Part))
                if (const auto* setting = entry.Provider.ForTheme(themeName)) found = get(*setting);
    };
    ask([&](Part other) { return other == part; });
    if (fallbacks.Relatives) ask([&](Part other) { return !part || !other; });
    return found;
}

std::optional<engine::Colour> SubControllerThemes::GetColor(
    const EventKey& event, std::string_view key, Part part, ThemeFallbacks fallbacks) const
{
    const auto found =
        Find(event, part, fallbacks, [&](const auto& setting) { return setting.GetColor(key); });
    return found || !fallbacks.Game ? found : themes::ThemeManager::GetColorStatic(key);
}

std::optional<themes::ThemeSprite> SubControllerThemes::GetSprite(
    const EventKey& event, std::string_view key, Part part, ThemeFallbacks fallbacks) const
{
    const auto found =
        Find(event, part, fallbacks, [&](const auto& setting) { return setting.GetSprite(key); });
    return found || !fallbacks.Game ? found : themes::ThemeManager::GetSpriteStatic(key);
}

std::optional<bool> SubControllerThemes::GetState(
    const EventKey& event, std::string_view key, Part part, ThemeFallbacks fallbacks) const
{
    const auto found =
        Find(event, part, fallbacks, [&](const auto& setting) { return setting.GetState(key); });
    return found || !fallbacks.Game ? found : themes::ThemeManager::GetStateStatic(key);
}

} // namespace modules::events_core
