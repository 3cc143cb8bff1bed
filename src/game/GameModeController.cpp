#include "game/GameModeController.h"

namespace game
{

using ui::ProjectScenes;
using ui::SceneHelper;

namespace
{

constexpr float WonLevelProgress = 1;
constexpr float MinLevelProgress = 0.05f;

} // namespace

GameModeController::GameModeController(
    profile::UserProfileManager& profile, MakeMode makeMode, ShowInterstitial showInterstitial)
    : m_profile(profile), m_makeMode(std::move(makeMode)), m_showInterstitial(std::move(showInterstitial)),
      m_beforeLoadScene(SceneHelper::Current().BeforeLoadScene.Subscribe(
          [this](ProjectScenes next)
          {
              m_isGameStarting = false;
              const bool isGameLeft =
                  SceneHelper::Current().CurrentScene() == ProjectScenes::Game && next != ProjectScenes::Game;
              if (isGameLeft) m_mode.reset();
          }))
{
}

void GameModeController::StartGame(game::GameModeType type, std::shared_ptr<DefaultGameData> data,
    std::function<void()> onComplete, std::string interstitialPlacement)
{
    m_prevGameModeType = std::exchange(m_gameModeType, type);
    m_prevGameData = std::exchange(m_gameData, std::move(data));
    m_startGameCallback = std::move(onComplete);
    m_mode = m_makeMode(type, *m_gameData);
    SetSaveKey();
    m_isGameStarting = true;
    if (type == game::GameModeType::Tutorial) return SceneHelper::LoadScene(ProjectScenes::Tutorial);

    UpdateLevelAttempts();
    if (interstitialPlacement.empty()) return LoadAndStartGame();
    m_showInterstitial(interstitialPlacement, [this] { LoadAndStartGame(); });
}

void GameModeController::StartPreviousGame()
{
    StartGame(m_prevGameModeType, m_prevGameData);
}

void GameModeController::RestartGame(std::string interstitialPlacement)
{
    StartGame(m_gameModeType, m_gameData, {}, std::move(interstitialPlacement));
}

void GameModeController::SetSaveKey()
{
    if (const auto* daily = dynamic_cast<const DailyChallengeGameData*>(m_gameData.get()))
        m_profile.SetDcSaveKey(daily->LevelDate);
    else if (dynamic_cast<const LiveOpsGameData*>(m_gameData.get()))
        m_profile.SetLiveOpsSaveKey(std::to_string(m_gameData->LevelId));
    else if (const auto* event = dynamic_cast<const EventsCoreGameData*>(m_gameData.get()))
        m_profile.SetEventsCoreSaveKey(event->EventId, event->LevelId);
    else
        m_profile.SetDefaultSaveKey();
}

void GameModeController::UpdateLevelAttempts()
{
    const auto& tutorial = m_profile.TutorialSettings;
    if (tutorial.IsFirstOnboardingRound &&
        tutorial.UserExperienceLevel() != profile::UserExperienceLevel::Experienced)
        return;

    m_profile.GameSettings.TotalLevelAttempts += 1;
    if (!m_profile.LevelSettings.HasProgress()) m_profile.GameSettings.LevelsCounter += 1;
}

void GameModeController::LoadAndStartGame()
{
    if (!m_mode) return;

    m_isNewGame = !m_profile.HasRoundOrLevelProgress();
    if (!m_profile.RoundSettings.HasProgress()) m_profile.RoundSettings.SetDefaultPoints();
    SceneHelper::LoadScene(ProjectScenes::Game);
    if (const auto callback = std::exchange(m_startGameCallback, nullptr)) callback();
}

void GameModeController::StartLevel()
{
    if (!m_mode) return;

    AnyLevelStarted.Raise();
    m_isLevelSettled = false;
    m_gameData->ResetLevelProgress();
    m_mode->StartLevel();
    m_mode->UpdateLevelProgress();
}

void GameModeController::UpdateLevelProgress()
{
    if (!m_mode || m_isLevelSettled) return;

    m_gameData->LevelProgress = CalculateLevelProgress();
    m_mode->UpdateLevelProgress();
}

float GameModeController::CalculateLevelProgress()
{
    const auto start = float(m_profile.RoundSettings.StartMovesLeftWhite);
    const auto current = float(m_profile.RoundSettings.CurrentMovesLeftWhite);
    const float progress = (start - current) / start;
    const bool isBegunWithoutProgress = progress <= 0 && m_profile.HasRoundOrLevelProgress();
    return progress > 1 || isBegunWithoutProgress ? MinLevelProgress : progress;
}

void GameModeController::WinLevel()
{
    if (!m_mode) return;

    AnyLevelCompleted.Raise();
    m_gameData->LevelProgress = WonLevelProgress;
    m_isLevelSettled = true;
    m_mode->WinLevel();
}

void GameModeController::LoseLevel()
{
    if (!m_mode) return;

    AnyLevelLose.Raise();
    m_gameData->LevelProgress = CalculateLevelProgress();
    m_isLevelSettled = true;
    m_mode->LoseLevel();
}

void GameModeController::OpenWinWindow(const WinWindowSettings& settings)
{
    if (!m_mode) return;

    if (m_gameData->LevelProgress == WonLevelProgress)
        m_mode->OpenWinWindow(settings);
    else
        m_mode->OpenLoseWindow(settings);
}

void GameModeController::OpenMainWindow()
{
    if (m_mode) SceneHelper::LoadScene(ProjectScenes::Menu);
}

} // namespace game
