#include "ui/windows/TestWindows.h"

namespace ui
{

TEST_CASE("UiSceneSettings: a template is found by its type, first among those for the device and its turn")
{
    const WindowsTest windows;
    const DevicePrefabs phone{{"", "menu", "menu_wide"}, {"popup"}, {}}, tablet{{}, {}, {"page"}};
    UiSceneSettings loaded(phone, tablet);
    UiSceneSettingsLazy lazy(
        {.Views = {{"", "WindowsTestView"}, {"menu_wide", "WindowsTestView"}, {"menu", "WindowsTestView"}}},
        {.Objects = {{"page", "WindowsTestOtherView"}}});
    UiSceneSettingsAggregate joined({nullptr, std::make_shared<UiSceneSettings>(phone, tablet)});

    using enum TemplateKind;
    using enum VellScreenOrientation;
    const auto view = TemplateType::Of<WindowsTestView>(), other = TemplateType::Of<WindowsTestOtherView>();
    const std::tuple<UiSceneSettingsBase&, TemplateQuery, std::string> cases[] = {
        {loaded, {View, view, false, Portrait}, "menu"},
        {loaded, {View, view, false, Landscape}, "menu_wide"},
        {loaded, {View, view, true, Landscape}, "menu_wide"},
        {loaded, {View, other, false}, ""},
        {loaded, {ViewController, TemplateType::Of<WindowsTestPopup>(), true}, "popup"},
        {loaded, {Prefab, other, false}, "page"},
        {lazy, {View, view, true, Portrait}, "menu_wide"},
        {lazy, {Prefab, other, false}, "page"},
        {joined, {View, view, false, Landscape}, "menu"},
    };
    for (const auto& [settings, query, name] : cases)
        CHECK(settings.Find(query) == name);

    // Only for the device itself, and other templates only of that very type.
    const auto anyView = TemplateType::Of<AbstractWindowView>();
    CHECK_FALSE(loaded.ReplacePrefab(other, "event", false));
    CHECK_FALSE(loaded.ReplacePrefab(anyView, "event", true));
    CHECK(loaded.ReplaceView(anyView, "page", false));
    CHECK(loaded.GetAllView(false) == std::vector<std::string>{"page", "menu_wide"});
    CHECK(lazy.ReplacePrefab(other, "event", true));
    CHECK(lazy.GetAllPrefabs(true) == std::vector<std::string>{"event"});
    CHECK(joined.GetAllVc(false) == std::vector<std::string>{"popup"});
}

} // namespace ui
