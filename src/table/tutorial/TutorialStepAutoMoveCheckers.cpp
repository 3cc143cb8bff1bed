/*
 * Plays a prepared throw and its moves without the player. Run throws the dice, gives BeforeMoves
 * its turn and then makes the moves one by one; the popover variant uses that turn to show a text.
 */
#include "table/tutorial/TutorialStepAutoMoveCheckers.h"

#include "game/turn/Bot.h"

namespace table
{

engine::Routine TutorialStepAutoMoveCheckers::Run()
{
    co_await ThrowDices();
    co_await BeforeMoves();
    for (const MoveInfo& move : Data().Moves)
    {
        // Waits before each move, the first included, at the bot's pace.
        co_await engine::Seconds(game::Bot::DelayBeforeMove());
        co_await MakeMove(move);
    }
}

// Nothing to wait for by default; co_return is what makes this empty body a coroutine that Run can
// await.
engine::Routine TutorialStepAutoMoveCheckers::BeforeMoves()
{
    co_return;
}

engine::Routine TutorialStepAutoMoveCheckersWithPopover::BeforeMoves()
{
    IBackgroundController& background = Table().Hints.BackgroundController;
    background.Show(Data().ElementsAboveBackground, BoardTouches::PassThrough);
    for (const int point : Data().PointsAboveBackground)
        background.MoveCheckersOnStationAboveBackground(point);
    // The background stays until this routine ends, and the moves wait for it too.
    co_await ShowTextWithButton();
    background.Hide();
}

} // namespace table
