#include "game/GameModeController.h"

#include "engine/Host.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "profile/TutorialSettings.h"

namespace game
{

using ui::ProjectScenes;
using ui::SceneHelper;

namespace
{

constexpr float WonLevelProgress = 1;
constexpr float MinLevelProgress = 0.05f;

// A module that fails doesn't stop the game.

template <class Call>
void Tell(Call&& call)
{
    engine::Host::Current().Guard(std::forward<Call>(call));
}

/// As if there were nothing to answer when it fails.
template <class Call>
auto Ask(Call&& call)
{
    std::invoke_result_t<Call> answer{};
    Tell([&] { answer = call(); });
    return answer;
}

} // namespace

void DefaultGameData::SetSaveKey(profile::UserProfileManager& profile) const
{
    profile.SetDefaultSaveKey();
}

GameModeController::GameModeController(
    profile::UserProfileManager& profile, ShowInterstitial showInterstitial, OpenUsualWindow openUsualWindow)
    : m_profile(profile), m_showInterstitial(std::move(showInterstitial)),
      m_openUsualWindow(std::move(openUsualWindow)),
      m_beforeLoadScene(SceneHelper::Current().BeforeLoadScene.Subscribe(
          [this](ProjectScenes next)
          {
              m_isGameStarting = false;
              const bool isGameLeft =
                  SceneHelper::Current().CurrentScene() == ProjectScenes::Game && next != ProjectScenes::Game;
              if (isGameLeft) m_isGameLeft = true;
          }))
{
}

std::string_view GameModeController::AnalyticsName() const
{
    return Ask([this] { return m_gameData->AnalyticsName(); });
}

std::optional<std::string_view> GameModeController::AnalyticsPlacement() const
{
    return Ask([this] { return m_gameData->AnalyticsPlacement(); });
}

int GameModeController::RateUsPlacement() const
{
    return m_isGameLeft ? 0 : Ask([this] { return m_gameData->RateUsPlacement(); });
}

void GameModeController::StartGame(std::shared_ptr<DefaultGameData> data, std::function<void()> onComplete,
    std::string interstitialPlacement)
{
    data->SetSaveKey(m_profile); // fails before anything has changed, or the game would be kept as another
    m_prevGameData = std::exchange(m_gameData, std::move(data));
    const bool isLevelOfModule =
        m_gameData->Mode() != GameModeType::Default && m_gameData->Mode() != GameModeType::Tutorial;
    if (m_profile.TakeUntoldWin() && isLevelOfModule)
    {
        m_gameData->LevelProgress = WonLevelProgress;
        Tell([this] { m_gameData->WinLevel(); });
        SceneHelper::LoadScene(ProjectScenes::Menu); // and on to the module
        if (onComplete) onComplete();                // whose screens would lie above it
        return;
    }
    m_startGameCallback = std::move(onComplete);
    m_isGameLeft = false;
    m_isGameStarting = true;
    if (m_gameData->Mode() == GameModeType::Tutorial) return SceneHelper::LoadScene(ProjectScenes::Tutorial);

    UpdateLevelAttempts();
    if (interstitialPlacement.empty()) return LoadAndStartGame();
    m_showInterstitial(interstitialPlacement, [this] { LoadAndStartGame(); });
}

void GameModeController::StartPreviousGame()
{
    StartGame(m_prevGameData);
}

void GameModeController::RestartGame(std::string interstitialPlacement)
{
    StartGame(m_gameData, {}, std::move(interstitialPlacement));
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
    if (m_isGameLeft) return;

    m_isNewGame = !m_profile.HasRoundOrLevelProgress();
    if (!m_profile.RoundSettings.HasProgress()) m_profile.RoundSettings.SetDefaultPoints();
    SceneHelper::LoadScene(ProjectScenes::Game);
    if (const auto callback = std::exchange(m_startGameCallback, nullptr)) callback();
}

void GameModeController::StartLevel()
{
    if (m_isGameLeft) return;

    AnyLevelStarted.Raise();
    m_isLevelSettled = false;
    m_gameData->LevelProgress = m_isNewGame ? 0 : CalculateLevelProgress();
    Tell([this] { m_gameData->StartLevel(); });
    Tell([this] { m_gameData->UpdateLevelProgress(); });
}

void GameModeController::UpdateLevelProgress()
{
    if (m_isGameLeft || m_isLevelSettled) return;

    m_gameData->LevelProgress = CalculateLevelProgress();
    Tell([this] { m_gameData->UpdateLevelProgress(); });
}

float GameModeController::CalculateLevelProgress()
{
    const auto start = float(m_profile.RoundSettings.StartMovesLeftWhite);
    const auto current = float(m_profile.RoundSettings.CurrentMovesLeftWhite);
    const float progress = start > 0 ? (start - current) / start : 0;
    const bool isBegunWithoutProgress = progress <= 0 && m_profile.HasRoundOrLevelProgress();
    return progress > 1 || isBegunWithoutProgress ? MinLevelProgress : progress;
}

void GameModeController::WinLevel()
{
    if (m_isGameLeft) return;

    AnyLevelCompleted.Raise();
    m_gameData->LevelProgress = WonLevelProgress;
    m_isLevelSettled = true;
    Tell([this] { m_gameData->WinLevel(); });
}

void GameModeController::LoseLevel()
{
    if (m_isGameLeft) return;

    AnyLevelLose.Raise();
    m_gameData->LevelProgress = CalculateLevelProgress();
    m_isLevelSettled = true;
    Tell([this] { m_gameData->LoseLevel(); });
}

void GameModeController::FinishMatch()
{
    MatchFinished.Raise(m_profile.RoundSettings.UserPoints);
}

void GameModeController::OpenWinWindow(const WinWindowSettings& settings)
{
    if (m_isGameLeft) return;

    const bool isWon = m_gameData->LevelProgress == WonLevelProgress;
    const auto open = [&]
    { return isWon ? m_gameData->OpenWinWindow(settings) : m_gameData->OpenLoseWindow(settings); };
    if (!Ask(open)) m_openUsualWindow(settings);
}

bool GameModeController::ReturnToModule(ui::IWindowsManager& menu)
{
    return Ask([&] { return m_gameData->ReturnToModule(menu); });
}

void GameModeController::OpenMainWindow()
{
    if (!m_isGameLeft) SceneHelper::LoadScene(ProjectScenes::Menu);
}

} // namespace game
