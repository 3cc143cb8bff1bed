#pragma once

#include "game/cube/DoublingScoreController.h"
#include "game/dices/FirstMoveSelector.h"
#include "game/match/ElapsedTimeInLevelCounter.h"
#include "game/match/GameFinishHandler.h"
#include "game/match/GameScreenActionManager.h"
#include "game/match/SaveBoardController.h"
#include "game/turn/AutocompleteController.h"
#include "game/turn/EndTurnController.h"
#include "game/turn/UndoController.h"

namespace game
{

/// One game, from its first throw to its last checker, with all that takes part in it. It goes on from where
/// the profile has it.
class Game
{
    GameContext m_context;

public:
    /// `scene` carries the routines of this game alone. All that is handed in outlives the game.
    Game(const GameServices& services, engine::Component& scene, GameModeType mode,
        const DefaultGameData& data, TableViews& views, const CubeConfig& cubeConfig);
    ~Game() { m_context.Scene.StopRoutines(); }

    /// Begins, after the introduction that a new player gets.
    void Run();

    GameEvents& Events() { return m_context.Events; }
    game::Board& Board() { return m_context.Board; }
    OwnerTypes UserColor() const { return m_context.Data.UserColor; }

private:
    bool IsIntroNeeded() const;

    CubeConfig m_cubeConfig;
    SaveBoardController m_saveBoardController{m_context};

public:
    // In the order in which they hear of what happens.
    game::PipsLeft PipsLeft{m_context};
    game::DicesController DicesController{m_context};
    game::MovesController MovesController{m_context, DicesController};
    game::FirstMoveSelector FirstMoveSelector{m_context, DicesController};
    game::PlayersContainer PlayersContainer{m_context, PipsLeft, m_cubeConfig};
    game::RollDicesController RollDicesController{m_context};
    game::PlayersController PlayersController{
        m_context, DicesController, MovesController, RollDicesController, PlayersContainer};
    game::BoardController BoardController{m_context};
    game::DoublingScoreController DoublingScoreController{m_context, PlayersController};
    game::EndTurnController EndTurnController{m_context};
    game::UndoController UndoController{m_context, BoardController};
    game::AutocompleteController AutocompleteController{m_context, PlayersController, BoardController};
    game::GameFinishHandler GameFinishHandler{m_context, PlayersController};

private:
    ElapsedTimeInLevelCounter m_elapsedTimeInLevelCounter{m_context};
    GameScreenActionManager m_gameScreenActionManager{m_context, PlayersContainer, PipsLeft};
};

} // namespace game
