#pragma once

#include "core/StaticInstance.h"
#include "engine/EnumNames.h"
#include "engine/Event.h"
#include "persistence/providers/IDataProvider.h"
#include "themes/ThemesCatalog.h"

namespace themes
{

/// Brings values of its own for keys that no theme has.
class IThemeProvider
{
public:
    virtual ~IThemeProvider() = default;

    virtual std::optional<engine::Colour> GetColor(std::string_view key) const = 0;
    virtual std::optional<ThemeSprite> GetSprite(std::string_view key) const = 0;
    virtual std::optional<bool> GetState(std::string_view key) const = 0;
    virtual void ThemeChanged(const std::string& themeName) = 0;
};

struct ThemeManagerData
{
    std::optional<std::string> ThemeName;
    std::int32_t CurrentTheme = 0;
    bool IsLocked = false;

    using Fields = std::tuple<persistence::Member<&ThemeManagerData::ThemeName>,
        persistence::Member<&ThemeManagerData::CurrentTheme>,
        persistence::Member<&ThemeManagerData::IsLocked>>;
};

/// Knows which theme is shown, also at the next launch. Everybody asks it through the static look-ups; a key
/// may be a member of an enumeration. Without a manager there is nothing of all that.
class ThemeManager final : public core::StaticInstance<ThemeManager>
{
public:
    /// Begins with the stored theme, unless this run is to have another one.
    ThemeManager(persistence::IDataProvider& dataProvider, ThemesCatalog catalog,
        std::string_view themeOfThisRun = {});

    const ThemesCatalog& Catalog() const { return m_catalog; }
    int Theme() const { return m_data.CurrentTheme; }
    /// Everybody follows at once.
    void SetTheme(int theme);

    /// -1 without a manager.
    static int ThemeStatic();
    static void SetThemeStatic(int theme);
    static int ThemeCount();
    /// None when there is no such theme.
    static std::optional<std::string> ThemeName();

    static std::optional<engine::Colour> GetColorStatic(std::string_view key);
    static std::optional<ThemeSprite> GetSpriteStatic(std::string_view key);
    static std::optional<bool> GetStateStatic(std::string_view key);
    template <class E>
        requires std::is_enum_v<E>
    static std::optional<engine::Colour> GetColorStatic(E key)
    {
        return GetColorStatic(engine::NameOf(key));
    }

    /// They are asked after the themes, in the order in which they came, whoever manages the themes.
    static void RegisterThemeProvider(IThemeProvider& provider);
    static bool UnregisterThemeProvider(IThemeProvider& provider);
    static engine::EventSource<>& OnThemeChanged();

private:
    struct Shared;
    static Shared& All();

    persistence::IDataProvider& m_dataProvider;
    ThemesCatalog m_catalog;
    ThemeManagerData m_data;
};

} // namespace themes
