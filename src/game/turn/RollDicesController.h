#pragma once

#include "game/GameContext.h"

namespace game
{

/// The dice of a turn are thrown at once, or wait for the user's button where the game has one.
class RollDicesController
{
public:
    explicit RollDicesController(GameContext& game);

    void RollDices(const PlayerBase& player);

private:
    void Press();

    GameContext& m_game;
    bool m_isWaiting = false;
    bool m_isAutocompleteActive = false;
    std::array<engine::Subscription, 3> m_subscriptions;
};

} // namespace game
