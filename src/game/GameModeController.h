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

/// What is special in a kind of game: whom it tells of its levels, and which windows end it. As it stands
/// here nobody is told.
class GameModeBase
{
public:
    virtual ~GameModeBase() = default;

    /// What the question for a rating is asked for.
    virtual int RateUsPlacement() const { return 0; }
    virtual void StartLevel() {}
    virtual void WinLevel() {}
    virtual void LoseLevel() {}
    virtual void UpdateLevelProgress() {}
    virtual void OpenWinWindow(const WinWindowSettings& settings) = 0;
    virtual void OpenLoseWindow(const WinWindowSettings& settings) { OpenWinWindow(settings); }
};

/// Starts every game, and keeps the progress of its level.
class GameModeController
{
public:
    using MakeMode = std::function<std::unique_ptr<GameModeBase>(GameModeType, DefaultGameData&)>;
    /// Shows an advertisement of this placement if there is one, then calls.
    using ShowInterstitial = std::function<void(const std::string& placement, std::function<void()> onDone)>;

    GameModeController(
        profile::UserProfileManager& profile, MakeMode makeMode, ShowInterstitial showInterstitial);

    // For whoever follows the levels of all kinds of games.
    engine::Event<GameModeController> AnyLevelStarted;
    engine::Event<GameModeController> AnyLevelCompleted;
    engine::Event<GameModeController> AnyLevelLose;

    game::GameModeType GameModeType() const { return m_gameModeType; }
    /// Of the last game that was started; at first that of a regular one.
    DefaultGameData& GameData() const { return *m_gameData; }
    /// Neither match nor game were stored when this one was started.
    bool IsNewGame() const { return m_isNewGame; }
    bool IsGameStarting() const { return m_isGameStarting; }
    int RateUsPlacement() const { return m_mode ? m_mode->RateUsPlacement() : 0; }

    /// Without a placement no advertisement is shown.
    void StartGame(game::GameModeType type, std::shared_ptr<DefaultGameData> data,
        std::function<void()> onComplete = {}, std::string interstitialPlacement = {});
    void StartPreviousGame();
    void RestartGame(std::string interstitialPlacement);

    // Called by the game's scene. Nothing happens once the game has been left.
    void StartLevel();
    void UpdateLevelProgress();
    void WinLevel();
    void LoseLevel();
    void OpenWinWindow(const WinWindowSettings& settings);
    void OpenMainWindow();

private:
    void SetSaveKey();
    void UpdateLevelAttempts();
    void LoadAndStartGame();
    float CalculateLevelProgress();

    profile::UserProfileManager& m_profile;
    MakeMode m_makeMode;
    ShowInterstitial m_showInterstitial;
    std::unique_ptr<GameModeBase> m_mode;
    game::GameModeType m_gameModeType = game::GameModeType::Default;
    game::GameModeType m_prevGameModeType = game::GameModeType::Default;
    std::shared_ptr<DefaultGameData> m_gameData = std::make_shared<DefaultGameData>();
    std::shared_ptr<DefaultGameData> m_prevGameData = m_gameData;
    std::function<void()> m_startGameCallback;
    bool m_isNewGame = true;
    bool m_isGameStarting = false;
    bool m_isLevelSettled = true; ///< won or lost; its last pips no longer count
    engine::Subscription m_beforeLoadScene;
};

} // namespace game
