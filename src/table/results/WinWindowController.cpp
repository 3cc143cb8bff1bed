#include "table/results/WinWindowController.h"

#include "core/di/ProjectContext.h"
#include "sound/PlaybackController.h"

namespace table
{

using sound::PlaybackController;
using sound::SoundType;

void WinWindowController::Open(const WinWindowData& data)
{
    m_data = data;
    if (data.Result)
    {
        GetViewAs().SetGameView(*data.Result);
        GetViewAs().SetDoublets(data.Doublets);
    }
    else
        GetViewAs().SetTutorialView();
    if (!data.Result || data.Result->IsUserWon) PlaybackController::PlaySound(SoundType::WindowWin);
}

void WinWindowController::OnSubscribe()
{
    Manager().SetOnEscape([] {});
    const auto listen = [this](engine::Button& button, auto action)
    {
        m_subscriptions.push_back(button.Clicked.Subscribe(
            [action]
            {
                PlaybackController::PlaySound(SoundType::BtnTap);
                action();
            }));
    };
    listen(GetViewAs().NewGameButton(),
        [this]
        {
            if (m_data.OnNewGame)
                m_data.OnNewGame();
            else
                GoToMenu();
        });
    listen(GetViewAs().ExitButton(), [this] { GoToMenu(); });
    listen(GetViewAs().ContinueButton(), [this] { GoToMenu(); });
}

void WinWindowController::OnUnsubscribe()
{
    Manager().SetOnEscape(nullptr);
    m_subscriptions.clear();
}

void WinWindowController::GoToMenu()
{
    PlaybackController::StopAllSounds(SoundType::WindowWin);
    const ui::ProjectScenes previous = ui::SceneHelper::Current().PrevScene();
    if (m_data.Result || previous == ui::ProjectScenes::Bootstrap)
        ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
    else if (previous == ui::ProjectScenes::Game) // the tutorial was opened from a game
        core::ProjectContext::GetInstance<game::GameModeController>()->StartPreviousGame();
    else
        ui::SceneHelper::LoadScene(previous);
}

} // namespace table
