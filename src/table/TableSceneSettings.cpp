#include "table/TableSceneSettings.h"

namespace table
{

std::shared_ptr<ui::UiSceneSettingsBase> TableSceneSettings()
{
    ui::UiSceneSettingsLazy::DevicePrefabsLazy phone, tablet;
    const auto add = [&](const std::string& name, const std::string& view)
    {
        phone.Views.push_back({"table/" + name, view});
        tablet.Views.push_back({"table/" + name + "_tablet", view});
    };
    add("game_window", "GameWindowView");
    add("double_score_popup", "DoubleScoreWindowView");
    add("intro_popup", "IntroWindowView");
    add("are_you_sure_popup", "AreYouSureWindowView");
    add("finish_round_popup", "FinishRoundWindowView");
    add("win_window", "WinWindowView");
    add("splash_window", "SplashWindowView");
    return std::make_shared<ui::UiSceneSettingsLazy>(std::move(phone), std::move(tablet));
}

} // namespace table
