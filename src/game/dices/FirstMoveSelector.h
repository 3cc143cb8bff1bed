#pragma once

#include "game/dices/DicesController.h"

namespace game
{

/// Each side throws one die, and the higher one begins. The dice are steered: chance alone would let a new
/// player begin with bad luck.
class FirstMoveSelector
{
public:
    FirstMoveSelector(GameContext& game, DicesController& dices);

private:
    engine::Routine Select();
    engine::Routine SelectForNewGame();
    /// The user's die, then the opponent's.
    RandomDices DecideDices();
    std::optional<RandomDices> DecideForNewPlayer() const;
    std::optional<RandomDices> DecideBySmartDices();
    /// Nobody begins more than twice in a row, and the user begins their first two games.
    RandomDices DecideBySides(RandomDices thrown);

    GameContext& m_game;
    DicesController& m_dices;
    bool m_isTieCounted = false;
    int m_landedDices = 0;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace game
