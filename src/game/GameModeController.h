#pragma once

#include "game/GameData.h"
#include "profile/UserProfileManager.h"
#include "ui/SceneHelper.h"

namespace game
{

struct WinWindowSettings
{
    bool IsDefaultGameType = true;
    bool IsUserWon = false;
    int UserPoints = 0;
    int OpponentPoints = 0;
    /// Templates of what stands below the players, from above.
    std::vector<std::string> Widgets = {};
    std::function<void()> OnNewGame = {};
};

/// Starts every game, and keeps the progress of its level.
class GameModeController
{
public:
    /// Shows an advertisement of this placement if there is one, then calls.
    using ShowInterstitial = std::function<void(const std::string& placement, std::function<void()> onDone)>;

    /// The window that ends a game which has none of its own.
    using OpenUsualWindow = std::function<void(const WinWindowSettings& settings)>;

    GameModeController(profile::UserProfileManager& profile, ShowInterstitial showInterstitial,
        OpenUsualWindow openUsualWindow);

    // For whoever follows the levels of all kinds of games.
    engine::Event<GameModeController> AnyLevelStarted;
    engine::Event<GameModeController> AnyLevelCompleted;
    engine::Event<GameModeController> AnyLevelLose;
    /// With the user's points, which are forgotten afterwards.
    engine::Event<GameModeController, int> MatchFinished;

    /// Of the last game that was started; at first that of a regular one.
    DefaultGameData& GameData() const { return *m_gameData; }
    /// Neither match nor game were stored when this one was started.
    bool IsNewGame() const { return m_isNewGame; }
    bool IsGameStarting() const { return m_isGameStarting; }

    // As the game's data say, which may be a module's.
    std::string_view AnalyticsName() const;
    std::optional<std::string_view> AnalyticsPlacement() const;
    int RateUsPlacement() const;

    /// Without a placement no advertisement is shown. A module's level that is won already, but not yet for
    /// the module, leads there with the win.
    void StartGame(std::shared_ptr<DefaultGameData> data, std::function<void()> onComplete = {},
        std::string interstitialPlacement = {});
    void StartPreviousGame();
    void RestartGame(std::string interstitialPlacement);

    // Called by the game's scene. Nothing happens once the game has been left.
    void StartLevel();
    void UpdateLevelProgress();
    void WinLevel();
    void LoseLevel();
    void FinishMatch();
    void OpenWinWindow(const WinWindowSettings& settings);
    void OpenMainWindow();

    /// For the menu that opens after the game: `DefaultGameData::ReturnToModule`.
    bool ReturnToModule(ui::IWindowsManager& menu);

private:
    void UpdateLevelAttempts();
    void LoadAndStartGame();
    float CalculateLevelProgress();

    profile::UserProfileManager& m_profile;
    ShowInterstitial m_showInterstitial;
    OpenUsualWindow m_openUsualWindow;
    std::shared_ptr<DefaultGameData> m_gameData = std::make_shared<DefaultGameData>();
    std::shared_ptr<DefaultGameData> m_prevGameData = m_gameData;
    std::function<void()> m_startGameCallback;
    bool m_isNewGame = true;
    bool m_isGameStarting = false;
    bool m_isGameLeft = true;
    bool m_isLevelSettled = true; ///< won or lost; its last pips no longer count
    engine::Subscription m_beforeLoadScene;
};

} // namespace game
