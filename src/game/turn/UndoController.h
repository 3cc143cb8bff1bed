#pragma once

#include "engine/Subscriptions.h"
#include "game/turn/BoardController.h"

namespace game
{

/// Takes the user's moves of this turn back, one at each press.
class UndoController
{
public:
    UndoController(GameContext& game, BoardController& board);

private:
    struct HistoryStep
    {
        CheckerHolder* From;
        CheckerHolder* To;
        std::vector<int> UsedDices;
    };
    struct HistoryMove
    {
        game::DroppedDices DroppedDices; ///< before the move
        std::vector<HistoryStep> Steps;
    };

    void OnBeforeActivatePlayer(PlayerBase& player);
    void OnPress();
    void OfferMore();
    void Undo();
    void UndoAtOnce();
    engine::Routine UndoWithSeparateSteps();
    void Finish();
    bool IsUserPlaying() const;

    GameContext& m_game;
    BoardController& m_board;
    PlayerBase* m_activePlayer = nullptr;
    std::vector<HistoryMove> m_moves;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
