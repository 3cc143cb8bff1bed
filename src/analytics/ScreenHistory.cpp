#include "analytics/ScreenHistory.h"

#include "ui/SceneHelper.h"

namespace analytics
{

using ui::ProjectScenes;
using ui::SceneHelper;

std::string_view ScreenHistory::PlacementOf(std::string_view screen, std::string_view placement)
{
    if (screen == "win_screen" || screen == "win_screen_lo" || screen == "lose_screen_lo")
        return SceneHelper::Current().CurrentScene() == ProjectScenes::Game ? "game_screen"
                                                                            : "tutorial_screen";
    if (screen != "start_screen") return placement;
    if (SceneHelper::Current().PrevSceneWindow() == "win_screen") return "win_screen";

    switch (SceneHelper::Current().PrevScene())
    {
    case ProjectScenes::Bootstrap:
        return "splash_screen";
    case ProjectScenes::Game:
        return "game_screen";
    default:
        return "tutorial_screen";
    }
}

std::string_view ScreenHistory::PlacementOfMatch()
{
    const std::string& window = SceneHelper::Current().PrevSceneWindow();
    if (SceneHelper::Current().PrevScene() == ProjectScenes::Game)
        return window == "finish_round_popup" ? "finish_round_popup" : "win_screen";
    return window == "tournaments_leaderboards" ? "tournaments_screen" : "start_screen";
}

} // namespace analytics
