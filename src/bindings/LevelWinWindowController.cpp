#include "bindings/LevelWinWindowController.h"

#include "analytics/AnalyticsController.h"
#include "core/di/ProjectContext.h"
#include "native_bridge/IVellUtils.h"
#include "sound/PlaybackController.h"
#include "ui/SceneHelper.h"

namespace bindings
{

using sound::PlaybackController, sound::SoundType;

std::string LevelWinWindowController::StatisticsId() const
{
    return (m_settings.Result.IsUserWon ? "win_screen_" : "lose_screen_") + m_settings.Module;
}

void LevelWinWindowController::Open(const LevelWinSettings& settings)
{
    m_settings = settings;
    if (settings.Result.IsUserWon) PlaybackController::PlaySound(SoundType::WindowWin);
    analytics::AnalyticsController::SendGScreen(StatisticsId());
}

void LevelWinWindowController::OnShow(bool playAnimation, ui::Action onComplete)
{
    table::WinWindowView& view = GetViewAs();
    view.SetGameView(m_settings.Result);
    if (const auto& colours = m_settings.EventColours)
        view.SetGradientColors(colours->Top, colours->Middle, colours->Bottom);
    if (auto* utils = core::ProjectContext::GetInstance<native_bridge::IVellUtils>()) utils->HideStatusBar();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void LevelWinWindowController::OnHide(bool playAnimation, ui::Action onComplete)
{
    PlaybackController::StopAllSounds(SoundType::WindowWin);
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
}

void LevelWinWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    const auto listen = [this](engine::Button& button, const char* action, ui::Action call)
    {
        m_subscriptions.Listen(button.Clicked,
            [this, action, call]
            {
                analytics::AnalyticsController::SendGScreenAction(StatisticsId(), action);
                call();
            });
    };
    const auto goToEvent = [] { ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu); };
    listen(GetViewAs().NewGameButton(), "restart",
        [] { core::Need<game::GameModeController>().RestartGame("game_start"); });
    listen(GetViewAs().ExitButton(), "event", goToEvent);
    listen(GetViewAs().ContinueButton(), "continue", goToEvent);
    GetViewAs().SubscribeWidgets();
}

} // namespace bindings
