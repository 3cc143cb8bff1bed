#pragma once

#include "game/Game.h"

namespace table
{

/// Keeps the padlocks of both homes in step with the board.
class HomesController
{
public:
    explicit HomesController(game::Game& game);

private:
    void Update(game::OwnerTypes owner, bool isAnimated);
    void UpdateAll(bool isAnimated);

    game::Board& m_board;
    engine::Subscription m_checkerMoved;
    engine::Subscription m_stepBack;
};

} // namespace table
