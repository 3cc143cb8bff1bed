#include "table/results/WinWindowController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "native_bridge/IVellUtils.h"
#include "sound/PlaybackController.h"

namespace table
{

using sound::PlaybackController;
using sound::SoundType;

void WinWindowController::Open(const game::WinWindowSettings& settings)
{
    m_settings = settings;
    Announce();
}

void WinWindowController::Announce() const
{
    if (!m_settings || m_settings->IsUserWon) PlaybackController::PlaySound(SoundType::WindowWin);
    analytics::AnalyticsController::SendGScreen(ScreenId());
}

void WinWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    if (m_settings)
        GetViewAs().SetGameView(*m_settings);
    else
    {
        GetViewAs().SetTutorialView();
        Announce();
    }
    if (auto* utils = core::ProjectContext::GetInstance<native_bridge::IVellUtils>()) utils->HideStatusBar();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void WinWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    const auto listen = [this](engine::Button& button, auto action)
    { m_subscriptions.Listen(button.Clicked, action); };
    listen(GetViewAs().NewGameButton(), [this] { m_settings->OnNewGame(); });
    listen(GetViewAs().ExitButton(), [this] { GoToMenu(); });
    listen(GetViewAs().ContinueButton(), [this] { GoToMenu(); });
    GetViewAs().SubscribeWidgets();
}

void WinWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
}

void WinWindowController::GoToMenu()
{
    PlaybackController::StopAllSounds(SoundType::WindowWin);
    analytics::AnalyticsController::SendGScreenAction(ScreenId(), "main_screen");
    const ui::ProjectScenes previous = ui::SceneHelper::Current().PrevScene();
    if (m_settings || previous == ui::ProjectScenes::Bootstrap)
        ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
    else if (previous == ui::ProjectScenes::Game) // the tutorial was opened from a game
        core::Need<game::GameModeController>().StartPreviousGame();
    else
        ui::SceneHelper::LoadScene(previous);
}

} // namespace table
