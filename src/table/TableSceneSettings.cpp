/*
 * Pairs the prefab path of each table window with the name of its view, once for phones and once
 * for tablets. Both lists hold the same views in the same order, and only some of the paths
 * differ.
 */
#include "table/TableSceneSettings.h"

namespace table
{

std::shared_ptr<ui::UiSceneSettingsBase> TableSceneSettings()
{
    ui::UiSceneSettingsLazy::DevicePrefabsLazy phone, tablet;
    // Without a suffix both devices share a prefab: intro_popup is listed twice as
    // table/intro_popup, while game_window becomes table/game_window and table/game_window_tablet.
    const auto add = [&](const std::string& name, const std::string& view, const std::string& onTablets = {})
    {
        phone.Views.push_back({"table/" + name, view});
        tablet.Views.push_back({"table/" + name + onTablets, view});
    };
    add("game_window", "GameWindowView", "_tablet");
    add("double_score_popup", "DoubleScoreWindowView", "_tablet");
    add("intro_popup", "IntroWindowView");
    add("are_you_sure_popup", "AreYouSureWindowView");
    add("finish_round_popup", "FinishRoundWindowView");
    add("win_window", "WinWindowView", "_tablet");
    add("splash_window", "SplashWindowView", "_tablet");
    add("tutorial_window", "TutorialWindowView", "_tablet");
    add("skip_tutorial_popup", "SkipTutorialWindowView");
    return std::make_shared<ui::UiSceneSettingsLazy>(std::move(phone), std::move(tablet));
}

} // namespace table
