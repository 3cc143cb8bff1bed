/*
 * Keeps the index of the current theme, stores it when it changes and answers look-ups by key. A
 * look-up asks the instance's catalogue first and then the providers, in the order in which they
 * were registered. Providers and the change event belong to the host's state and not to a manager,
 * so they can be there before the first manager and outlast it.
 */
#include "themes/ThemeManager.h"

#include "core/extensions/ListExt.h"

namespace themes
{

namespace
{

constexpr const char* DataKey = "ThemeManager.Data";

} // namespace

struct ThemeManager::Shared
{
    std::vector<IThemeProvider*> Providers;
    engine::Event<ThemeManager> Changed;

    // The two member pointers put the same question to the catalogue and to a provider, so one
    // search serves colours, sprites and states.
    template <class T>
    std::optional<T> Find(std::optional<T> (ThemesCatalog::*get)(int, std::string_view) const,
        std::optional<T> (IThemeProvider::*ask)(std::string_view) const, std::string_view key) const
    {
        const ThemeManager* manager = Instance();
        if (!manager) return {};
        if (auto found = (manager->m_catalog.*get)(manager->Theme(), key)) return found;
        for (const IThemeProvider* provider : Providers)
            if (auto found = (provider->*ask)(key)) return found;
        return {};
    }
};

ThemeManager::Shared& ThemeManager::All()
{
    return engine::Host::Current().State<Shared>();
}

ThemeManager::ThemeManager(
    persistence::IDataProvider& dataProvider, ThemesCatalog catalog, std::string_view themeOfThisRun)
    : m_dataProvider(dataProvider), m_catalog(std::move(catalog)),
      m_data(dataProvider.GetValue(DataKey, ThemeManagerData()))
{
    // A stored 1 becomes the default when the catalogue has a single theme.
    if (!m_catalog.At(Theme())) m_data.CurrentTheme = m_catalog.DefaultThemeIndex; // of another version
    // An unknown name gives -1 and keeps the stored theme. The choice is not written here.
    if (const int theme = m_catalog.IndexOf(themeOfThisRun); theme >= 0) m_data.CurrentTheme = theme;
    // Must come before the event: a listener that looks up a colour at once goes through the
    // instance.
    BecomeInstance();
    All().Changed.Raise();
}

void ThemeManager::SetTheme(int theme)
{
    if (theme == Theme()) return;

    m_data.CurrentTheme = theme;
    m_dataProvider.SetValue(DataKey, m_data);
    // An index outside the catalogue is stored too, but there is no name to tell the providers.
    // The loop runs over a copy, so a provider may register or unregister in its call.
    if (const ThemeSettings* settings = m_catalog.At(theme))
        for (IThemeProvider* provider : std::vector(All().Providers))
            provider->ThemeChanged(settings->ThemeName);
    // Comes after the providers, so that listeners who ask them again find them already switched.
    All().Changed.Raise();
}

int ThemeManager::ThemeStatic()
{
    return Instance() ? Instance()->Theme() : -1;
}

void ThemeManager::SetThemeStatic(int theme)
{
    if (Instance()) Instance()->SetTheme(theme);
}

int ThemeManager::ThemeCount()
{
    return Instance() ? int(Instance()->m_catalog.Themes.size()) : -1;
}

std::optional<std::string> ThemeManager::ThemeName()
{
    const ThemeSettings* theme = Instance() ? Instance()->m_catalog.At(ThemeStatic()) : nullptr;
    if (!theme) return {};
    return theme->ThemeName;
}

std::optional<engine::Colour> ThemeManager::GetColorStatic(std::string_view key)
{
    return All().Find(&ThemesCatalog::GetColor, &IThemeProvider::GetColor, key);
}

std::optional<ThemeSprite> ThemeManager::GetSpriteStatic(std::string_view key)
{
    return All().Find(&ThemesCatalog::GetSprite, &IThemeProvider::GetSprite, key);
}

std::optional<bool> ThemeManager::GetStateStatic(std::string_view key)
{
    return All().Find(&ThemesCatalog::GetState, &IThemeProvider::GetState, key);
}

void ThemeManager::RegisterThemeProvider(IThemeProvider& provider)
{
    // Only the pointer is kept: a provider has to be unregistered before it is destroyed.
    core::AddOnce(All().Providers, &provider);
}

bool ThemeManager::UnregisterThemeProvider(IThemeProvider& provider)
{
    return std::erase(All().Providers, &provider) > 0;
}

engine::EventSource<>& ThemeManager::OnThemeChanged()
{
    return All().Changed;
}

} // namespace themes
