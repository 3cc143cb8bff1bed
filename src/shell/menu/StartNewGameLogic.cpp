/*
 * Decides what happens between a tap on a new-game button and the game. The default path goes
 * through the options window, with a question before it if progress would be lost; the other path
 * resets the round and starts the very first game directly. The factory picks one of them from the
 * parameters and the profile.
 */
#include "shell/menu/StartNewGameLogic.h"

#include "ads/AdsPlacements.h"
#include "analytics/AnalyticsController.h"
#include "profile/ExtendedParams.h"
#include "profile/GameSettings.h"
#include "profile/RoundSettings.h"
#include "profile/SmallSettings.h"
#include "shell/menu/GameOptionsWindowController.h"
#include "sound/PlaybackController.h"
#include "table/window/AreYouSureWindowController.h"

namespace shell
{

using profile::GameSettings;

void StartNewGameDefaultLogic::StartNewGame()
{
    if (!m_profile.HasRoundOrLevelProgress()) return ShowGameOptionsWindow(true);

    // The callback holds this object, which therefore has to live until the question is answered.
    // After the question the options appear without animation.
    m_windows.OpenWith<table::AreYouSureWindowController>(
        table::AreYouSureWindowSettings::CreateNewGameSettings([this] { ShowGameOptionsWindow(false); }),
        true);
}

void StartNewGameDefaultLogic::ShowGameOptionsWindow(bool isAnimated)
{
    // Runs before the options window opens, so a derived class can still change what that window
    // will show.
    BeforeGameOptions();
    const bool isInMenu = ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Menu;
    m_windows.OpenWith<GameOptionsWindowController>(
        GameOptionsWindowSettings{
            ads::AdsPlacements::GameStartInter, isInMenu ? "start_screen" : "win_screen", isAnimated},
        true);
}

void StartNewNoOnePointGameLogic::StartNewGame()
{
    // The factory chose this class before the first game; if the object is kept and used again
    // afterwards, it falls back to the default path.
    if (Profile().NoOnePointGameSettings.WasFirstGameStarted) return StartNewGameDefaultLogic::StartNewGame();

    Profile().ResetRoundProgress();
    sound::PlaybackController::StopAllSounds(sound::SoundType::WindowWin);
    analytics::AnalyticsController::SendGScreenAction("start_screen", "new_game");
    Profile().RoundSettings.TargetPoints = GameSettings::TargetPointForFirstGame;
    Profile().RoundSettings.IsCubeActivated = false;
    // Set before the game starts, so the next request for a new game goes through the options.
    Profile().NoOnePointGameSettings.WasFirstGameStarted = true;
    m_gameMode.StartGame(std::make_shared<game::DefaultGameData>(), {}, ads::AdsPlacements::GameStartInter);
}

std::unique_ptr<StartNewGameDefaultLogic> StartNewGameLogicFactory::Create(
    const profile::ExtendedParams& params, profile::UserProfileManager& profile, ui::IWindowsManager& windows,
    game::GameModeController& gameMode)
{
    if (params.IsNoOnePointGameEnabled() && !profile.NoOnePointGameSettings.WasFirstGameStarted)
        return std::make_unique<StartNewNoOnePointGameLogic>(profile, windows, gameMode);
    // A reference into the profile: the points that the parameters allow replace the stored
    // choice.
    auto& points = profile.GameSettings.TargetPointsRegular;
    points = params.OfferedPoints(points);
    return std::make_unique<StartNewGameDefaultLogic>(profile, windows);
}

} // namespace shell
