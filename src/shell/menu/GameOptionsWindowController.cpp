#include "shell/menu/GameOptionsWindowController.h"

#include "analytics/AnalyticsController.h"
#include "profile/ExtendedParams.h"
#include "profile/GameSettings.h"
#include "profile/RoundSettings.h"
#include "sound/PlaybackController.h"

namespace shell
{

using profile::GameSettings;
using ui::VellToggle;

namespace
{

constexpr float ToggleSeconds = 0.2f;

} // namespace

void GameOptionsWindowController::Open(const GameOptionsWindowSettings& settings)
{
    m_settings = settings;
    auto& stored = m_services.Profile.GameSettings;
    if (stored.TargetPointsRegular < 0) stored.TargetPointsRegular = GameSettings::TargetPointForFirstGame;
    m_targetPointsRegular = stored.TargetPointsRegular;
    m_isCubeEnabledRegular = stored.IsCubeActivatedRegular;
    ShowChoice(0);
}

void GameOptionsWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    AbstractWindowController::OnShow(playAnimation && m_settings.NeedToShowAnimations, std::move(onComplete));
}

void GameOptionsWindowController::OnHide(bool playAnimation, ui::Action onComplete)
{
    AbstractWindowController::OnHide(playAnimation && m_settings.NeedToShowAnimations, std::move(onComplete));
}

void GameOptionsWindowController::OnSubscribe()
{
    Manager().SetOnEscape([this] { Close(); });
    GameOptionsWindowView& view = GetViewAs();
    view.SubscribeOnce([this] { StartNewGame(); }, [this] { Close(); });
    m_pointClicked = view.Points().Clicked.Subscribe(
        [this](int points)
        {
            m_targetPointsRegular = points;
            ShowChoice(ToggleSeconds);
        });
    m_cubeSwitched =
        view.CubeToggle().Switched.Subscribe([this](bool isOn) { m_isCubeEnabledRegular = isOn; });
}

void GameOptionsWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_pointClicked.End();
    m_cubeSwitched.End();
}

void GameOptionsWindowController::ShowChoice(float seconds)
{
    GameOptionsWindowView& view = GetViewAs();
    view.ShowPoints(!m_services.Params.IsNoOnePointGameEnabled()).ActivatePoint(m_targetPointsRegular);
    view.CubeToggle().SetInteractable(m_targetPointsRegular > 1);
    view.CubeToggle().SetState(IsCubeEnabledRegular(), seconds, VellToggle::Notify::No);
}

void GameOptionsWindowController::ApplySettings()
{
    auto& regular = m_services.Profile.GameSettings;
    auto& match = m_services.Profile.RoundSettings;
    regular.TargetPointsRegular = m_targetPointsRegular;
    regular.IsCubeActivatedRegular = IsCubeEnabledRegular();
    if (m_services.Profile.HasRoundOrLevelProgress()) return; // that match goes on as it was begun

    match.TargetPoints = m_targetPointsRegular;
    match.IsCubeActivated = IsCubeEnabledRegular();
}

void GameOptionsWindowController::Close()
{
    ApplySettings();
    Manager().Back();
}

void GameOptionsWindowController::StartNewGame()
{
    Manager().SetOnEscape([] {}); // the game loads
    sound::PlaybackController::StopAllSounds(sound::SoundType::WindowWin);
    // Not before: until now the player could turn back to the last match.
    if (m_services.Profile.HasRoundOrLevelProgress()) m_services.Profile.ResetRoundProgress();
    ApplySettings();
    analytics::AnalyticsController::SendGScreenAction(m_settings.ParentScreen, "new_game");
    m_services.GameMode.StartGame(
        std::make_shared<game::DefaultGameData>(), {}, m_settings.InterstitialPlacement);
    m_services.Profile.GameSettings.OnNewGameStarted();
}

} // namespace shell
