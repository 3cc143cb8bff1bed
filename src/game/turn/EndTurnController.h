#pragma once

#include "game/GameContext.h"

namespace game
{

/// Ends turns: the computer's by themselves, the user's when they press the button.
class EndTurnController
{
public:
    explicit EndTurnController(GameContext& game);

private:
    void OnBeforeActivatePlayer(PlayerBase& player);
    void OnMovesEnded(bool skipButton);
    void EndTurn();
    bool IsUserPlaying() const;

    GameContext& m_game;
    PlayerBase* m_currentPlayer = nullptr;
    std::vector<engine::Subscription> m_subscriptions;
};

} // namespace game
