#pragma once

#include "engine/Subscriptions.h"
#include "game/turn/BoardController.h"
#include "game/turn/PlayersController.h"

namespace game
{

/// Once the sides have passed each other, the computer may play the rest for the user, faster.
class AutocompleteController
{
public:
    AutocompleteController(GameContext& game, PlayersController& players, const BoardController& board);
    ~AutocompleteController();

    bool IsActivated() const { return m_isActivated; }

private:
    void UpdateButton();
    void OnPress(bool isActive);
    void Switch(bool isActive);

    GameContext& m_game;
    PlayersController& m_players;
    const BoardController& m_board;
    bool m_isActivated = false;
    bool m_isButtonEnabled = false;
    engine::Subscriptions m_subscriptions;
};

} // namespace game
