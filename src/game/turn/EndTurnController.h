#pragma once

#include "engine/Subscriptions.h"
#include "game/GameContext.h"

namespace game
{

/// Ends turns: the computer's by themselves, the user's when they press the button.
class EndTurnController
{
public:
    explicit EndTurnController(GameContext& game);

private:
    void ListenToButton();
    void OnBeforeActivatePlayer(PlayerBase& player);
    void OnMovesEnded(bool skipButton);
    void EndTurn();
    bool IsUserPlaying() const;

    GameContext& m_game;
    PlayerBase* m_currentPlayer = nullptr;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
