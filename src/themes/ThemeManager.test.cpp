/*
 * Checks the manager with its providers, the catalogue made from the settings asset, and a single
 * setting read from a bundle. The first case builds several managers over the same stored data,
 * one after the other, so its checks depend on their order: each manager begins with the theme
 * that was stored last.
 */
#include "themes/ThemeManager.h"

#include "core/bundles/ContentBundle.h"
#include "core/bundles/PackBundle.h"
#include "engine/Assets.h"
#include "themes/ThemesRun.h"

#include <nlohmann/json.hpp>

namespace themes
{

namespace
{

// Answers colours from a table that the test fills. Heard collects the theme names in the order of
// the calls, which shows how often a provider was told.
struct TestProvider final : IThemeProvider
{
    std::optional<engine::Colour> GetColor(std::string_view key) const override
    {
        return Colors.GetColor(key);
    }
    std::optional<ThemeSprite> GetSprite(std::string_view) const override { return {}; }
    std::optional<bool> GetState(std::string_view key) const override { return key == "IsSpring"; }
    void ThemeChanged(const std::string& themeName) override { Heard.push_back(themeName); }

    ThemeSetting Colors;
    std::vector<std::string> Heard;
};

constexpr engine::Colour Red(1, 0, 0), Green(0, 1, 0), Blue(0, 0, 1);

} // namespace

TEST_CASE("ThemeManager: what a key means, and who is asked")
{
    ThemesRun run;
    TestProvider first, second;
    first.Colors.Colors = {{"Both", Green}, {"Event", Green}};
    second.Colors.Colors = {{"Event", Blue}};
    ThemeManager::RegisterThemeProvider(first);
    ThemeManager::RegisterThemeProvider(second);
    // Registered twice on purpose: a second entry would make Heard hold "dark" twice further down.
    ThemeManager::RegisterThemeProvider(second);
    // Both providers know this key, but without a manager they are not asked.
    CHECK(ThemeManager::GetColorStatic("Event") == std::nullopt);
    CHECK(ThemeManager::ThemeStatic() == -1);
    CHECK(ThemeManager::ThemeCount() == -1);

    int changes = 0;
    const auto subscription = ThemeManager::OnThemeChanged().Subscribe([&] { ++changes; });
    {
        // "Both" has a different colour in the module, the common setting and the first provider,
        // which shows who comes first. "Event" is known to the providers alone, "Old" to the light
        // theme alone.
        ThemeSetting module{"Module", {{"Both", Red}}}, common{"Common", {{"Both", Blue}, {"Old", Blue}}};
        ThemeManager manager(
            run.Data, {0, {{"light", {module, common}}, {"dark", {{"Common", {{"New", Red}}}}}}});
        enum class Keys
        {
            Both,
        };
        // The manager's constructor has raised the event already, so the count starts again.
        changes = 0;
        CHECK(ThemeManager::GetColorStatic(Keys::Both) == Red);
        CHECK(ThemeManager::GetColorStatic("Event") == Green);
        // Only the dark theme has this key. The look-up tries the current theme and the default,
        // here both light, and then the providers.
        CHECK(ThemeManager::GetColorStatic("New") == std::nullopt);
        CHECK(ThemeManager::GetStateStatic("IsSpring") == true);

        manager.SetTheme(0);
        CHECK(changes == 0);
        ThemeManager::SetThemeStatic(1);
        CHECK(ThemeManager::ThemeName() == "dark");
        CHECK(ThemeManager::GetColorStatic("New") == Red);
        CHECK(ThemeManager::GetColorStatic("Old") == Blue); // as in the default theme
        // There are two themes, so 2 is out of range. The event is still raised, the second time
        // after the switch to 1, but the providers hear no name.
        manager.SetTheme(2);
        CHECK(changes == 2);
        CHECK(ThemeManager::ThemeName() == std::nullopt);
        CHECK(ThemeManager::GetColorStatic("Both") == Green); // the providers alone
        CHECK(second.Heard == std::vector<std::string>{"dark"});
        // Leaves 1 in the store for the managers below.
        manager.SetTheme(1);
    }
    CHECK(ThemeManager::ThemeStatic() == -1);
    CHECK(ThemeManager(run.Data, {0, {{"light"}, {"dark"}}}).Theme() == 1);
    CHECK(ThemeManager(run.Data, {0, {{"light"}, {"dark"}}}, "light").Theme() == 0); // and nothing is stored
    // The stored 1 is back, so the name given to the manager before changed nothing for later
    // ones.
    CHECK(ThemeManager(run.Data, {0, {{"light"}, {"dark"}}}, "no such theme").Theme() == 1);
    // The stored 1 is out of range here, and the default 0 takes its place.
    CHECK(ThemeManager(run.Data, {0, {{"the only one left"}}}).Theme() == 0);
    CHECK(ThemeManager::UnregisterThemeProvider(second));
    CHECK_FALSE(ThemeManager::UnregisterThemeProvider(second));
}

TEST_CASE("ThemesCatalog: every key of the game has a colour")
{
    const ThemesCatalog catalog = LoadThemes();
    const auto settings = nlohmann::json::parse(engine::ReadAsset("settings/themes.json")).at("settings");
    for (const auto& [module, colours] : settings.items())
        for (const auto& [colour, keys] : colours.items())
            for (const std::string key : keys)
            {
                CAPTURE(key);
                // Theme 1 falls back on the default theme 0, so this fails only when neither has
                // the key.
                CHECK(catalog.GetColor(1, key));
            }
    // A key and the name of its colour must lead to the same value, in each theme.
    CHECK(catalog.GetColor(0, "popup_background") == catalog.GetColor(0, "surface"));
    CHECK(catalog.GetColor(1, "popup_background") == catalog.GetColor(1, "surface"));
    CHECK(catalog.GetColor(0, "surface") != catalog.GetColor(1, "surface"));

    using native_bridge::StatusBarStyle;
    CHECK(catalog.GetStatusBarStyle(0, true) == StatusBarStyle::Dark);
    CHECK(catalog.GetStatusBarStyle(0, false) == StatusBarStyle::Light);
    CHECK(catalog.GetStatusBarStyle(1, true) == StatusBarStyle::Light);
    CHECK(catalog.GetStatusBarStyle(2, true) == std::nullopt);
}

TEST_CASE("LoadThemeSetting: a theme out of a bundle")
{
    engine::TestHost test;
    // Arrays nested 200,000 deep, put where a colour's text is expected: loading must answer none
    // and not bring the run down.
    const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
    const auto bundle = core::ContentBundle::OpenBytes(core::PackBundle(
        {{"Dark.json", R"({"name": "dark", "colours": {"title": "#FF0000"}, "states": {"hasBorder": true}})"},
            {"Deep.json", R"({"name": "deep", "colours": {"title": )" + deep + "}}"}}));
    const auto setting = LoadThemeSetting(*bundle, "Dark");
    REQUIRE(setting);
    CHECK(setting->SettingName == "dark");
    CHECK(setting->GetColor("title") == Red);
    CHECK(setting->GetState("hasBorder") == true);
    CHECK_FALSE(LoadThemeSetting(*bundle, "Light"));
    CHECK_FALSE(LoadThemeSetting(*bundle, "Deep"));
}

} // namespace themes
