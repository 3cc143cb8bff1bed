#pragma once

#include "game/Game.h"
#include "table/board/BoardView.h"
#include "table/scene/NewOnboardingController.h"
#include "table/tutorial/NewOnboardingTutorialController.h"
#include "table/window/GameWindowController.h"

namespace table
{

/// Lays out the board in the game's window, and begins the game on it, or goes on with the stored one. A new
/// player is taught on it first.
class GameInstaller final : public engine::Component
{
public:
    void Run(const game::GameServices& services, game::GameModeType mode, const game::DefaultGameData& data,
        GameWindowController& window, const game::CubeConfig& cubeConfig);

    bool HasGame() const { return m_game != nullptr; }
    game::Game& Game() { return *m_game; }
    BoardView& Board() { return *m_board; }
    /// To be handed to the game with the other services.
    NewOnboardingController& NewOnboarding() { return m_newOnboarding; }

protected:
    void OnDestroyed() override { EndGame(); }

private:
    void Teach(const game::GameServices& services, GameWindowController& window);
    void BeginGame(const game::GameServices& services, GameWindowController& window);
    /// Its board goes with the window, before the scene does.
    void EndGame();

    BoardView* m_board = nullptr;
    NewOnboardingController m_newOnboarding;
    std::optional<NewOnboardingTutorialController> m_tutorial;
    engine::ObjectRef<TutorialStepsController> m_tutorialSteps;
    std::unique_ptr<game::TableViews> m_views;
    std::shared_ptr<game::Game> m_game;
    engine::Subscription m_beforeLoadScene;
    engine::Subscription m_gameFinished;
    engine::Subscription m_tutorialFinished;
};

} // namespace table
