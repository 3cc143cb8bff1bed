#pragma once

#include "analytics/AnalyticsController.h"
#include "engine/Subscriptions.h"
#include "shell/launch/SceneContextBase.h"
#include "table/TableWindows.h"
#include "table/scene/GameInstaller.h"
#include "table/tutorial/NewOnboardingRandomDicesGenerator.h"

namespace shell
{

/// Runs one game, from the opening of its window to the window that shows its result. The next game of a
/// match gets a scene of its own.
class GameSceneContext final : public SceneContextBase, private game::IGameRewards
{
protected:
    ui::WindowsManager::Settings WindowSettings() const override;
    void OnLaunched() override;
    void OnDestroyed() override;

private:
    void Offer(std::string_view reward, std::function<void()> onDone) override;

    void OpenGameWindow();
    engine::Routine StartGame();
    void SendStartOrContinueEvents();
    void OnGameFinished(const game::GameFinishedEventData& data);
    void SendFinishEvents(const game::GameFinishedEventData& data);
    void FinishMatch(bool isWon);
    engine::Routine ShowResult(game::GameFinishedEventData data);
    void OpenResult(const game::GameFinishedEventData& data);
    engine::Routine AskToRateOverResult();
    engine::Routine GoOnWithMatch();
    void StartNextGame();

    engine::ObjectRef<table::GameWindowController> m_window;
    std::optional<table::TableWindows> m_tableWindows;
    std::optional<table::NewOnboardingRandomDicesGenerator> m_loadedDices;
    engine::ObjectRef<table::GameInstaller> m_installer;
    bool m_isGameContinued = false;
    bool m_isOffering = false;
    game::WinWindowSettings m_winSettings;
    engine::Subscriptions m_subscriptions;
};

} // namespace shell
