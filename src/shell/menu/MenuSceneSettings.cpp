/*
 * Lists the menu scene's windows as pairs of template path and view name, one list for phones and
 * one for tablets, and hands both to a lazy settings object.
 */
#include "shell/menu/MenuSceneSettings.h"

namespace shell
{

std::shared_ptr<ui::UiSceneSettingsBase> MenuSceneSettings()
{
    ui::UiSceneSettingsLazy::DevicePrefabsLazy phone, tablet;
    // A full window has its own template per device: "main_menu" becomes "menu/main_menu" for
    // phones and "menu/main_menu_tablet" for tablets, with the same view.
    const auto add = [&](const std::string& name, const std::string& view)
    {
        phone.Views.push_back({"menu/" + name, view});
        tablet.Views.push_back({"menu/" + name + "_tablet", view});
    };
    add("main_menu", "MainMenuWindowView");
    add("settings_window", "SettingsWindowView");
    add("about_window", "AboutWindowView");
    for (auto* device : {&phone, &tablet})
    {
        device->Views.push_back({"menu/game_options_popup", "GameOptionsWindowView"});
        device->Views.push_back({"menu/unlock_difficulty_popup", "UnlockDifficultyWindowView"});
        device->Views.push_back({"menu/welcome_popup", "WelcomePopupView"});
    }
    return std::make_shared<ui::UiSceneSettingsLazy>(std::move(phone), std::move(tablet));
}

} // namespace shell
