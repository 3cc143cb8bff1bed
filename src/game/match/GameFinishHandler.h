#pragma once

#include "game/turn/PlayersController.h"

namespace game
{

/// Ends a game, once: when a side has borne off its last checker, or doesn't take a double. The result is in
/// the match's record before anybody hears of it.
class GameFinishHandler
{
public:
    GameFinishHandler(GameContext& game, PlayersController& players);

    void FinishByGameRules(bool isUserWon);
    /// Only announces that the game is over: nothing is booked.
    void FinishWithoutBooking();
    /// Books a plain win, whatever the board says, and tells nobody but `onFinished`. A game that is booked
    /// already stays as it is.
    void BookPlainWin(bool isUserWon, const std::function<void(const GameFinishedEventData&)>& onFinished);

private:
    GameFinishedEventData SaveResult(bool isUserWon, int multiplier);
    bool IsMatchFinished() const;

    GameContext& m_game;
    bool m_isGameFinished = false;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace game
