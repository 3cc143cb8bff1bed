#pragma once

#include "engine/Subscriptions.h"
#include "game/GameEvents.h"
#include "game/board/Board.h"

namespace table
{

/// Keeps the padlocks of both homes in step with the board, in games and in lessons.
class HomesController
{
public:
    HomesController(game::Board& board, game::GameEvents& events);

private:
    void OnCheckerMoved(game::OwnerTypes owner, bool hasBeat);
    void Update(game::OwnerTypes owner, bool isAnimated);
    void UpdateAll(bool isAnimated);

    game::Board& m_board;
    engine::Subscriptions m_subscriptions;
};

} // namespace table
