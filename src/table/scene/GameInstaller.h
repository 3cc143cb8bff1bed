#pragma once

#include "game/Game.h"
#include "table/board/BoardView.h"
#include "table/window/GameWindowController.h"

namespace table
{

/// Lays out the board in the game's window, and begins the game on it, or goes on with the stored one.
class GameInstaller final : public engine::Component
{
public:
    void Run(const game::GameServices& services, game::GameModeType mode, const game::DefaultGameData& data,
        GameWindowController& window, const game::CubeConfig& cubeConfig);

    bool HasGame() const { return m_game != nullptr; }
    game::Game& Game() { return *m_game; }
    BoardView& Board() { return *m_board; }

protected:
    void OnDestroyed() override { EndGame(); }

private:
    /// Its board goes with the window, before the scene does.
    void EndGame();

    BoardView* m_board = nullptr;
    std::unique_ptr<game::TableViews> m_views;
    std::shared_ptr<game::Game> m_game;
    engine::Subscription m_beforeLoadScene;
    engine::Subscription m_gameFinished;
};

} // namespace table
