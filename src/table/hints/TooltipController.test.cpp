/*
 * Runs the tooltip from its template beside a real board and checks two things: which callbacks
 * are told of an end, in what order and whether by the timer, and that tips about a checker keep
 * within the board. The waits follow from the 4 seconds a tip stays and the 0.3 it takes to fade.
 */
#include "table/hints/TooltipController.h"

#include "engine/Template.h"
#include "engine/input/Input.h"
#include "table/TableRun.h"

#include <doctest/doctest.h>

namespace table
{

namespace
{

struct TooltipTest : TableRun
{
    TooltipTest()
    {
        engine::Object& root = Windows->Owner();
        auto& board = engine::MakeFromTemplate("table/board", root);
        Tooltip = engine::MakeFromTemplate("table/tooltip", root).Find<TooltipController>();
        Tooltip->Init(*board.Find<BoardView>());
    }
    void Show(std::string name, TooltipType type, engine::Vector2 place = {})
    {
        Tooltip->Show(place, type, TooltipClosing::ByTapOrTimer,
            [this, name](bool isByTimer) { Log += name + (isByTimer ? " timer " : " "); });
    }
    void Tap()
    {
        auto& input = Player.Run.Host.Running.State<engine::Input>();
        input.Press(0, {1, 1});
        // Time has to pass between press and release, so that the routine waiting for a tap gets
        // to see the press.
        Run(0.05);
        input.Release(0, {1, 1});
        Run(0.05);
    }

    TooltipController* Tooltip;
    std::string Log;
};

} // namespace

TEST_CASE("TooltipController: every tip is told how it ended, also one that never came")
{
    TooltipTest test;
    test.Show("first", TooltipType::ActiveDice);
    test.Run(3.9);
    CHECK(test.Log == "");
    // Goes to 4.4 seconds in all: the timer ends the tip at 4 and the fade is over by about 4.3,
    // so it is no longer shown either.
    test.Run(0.5);
    CHECK(test.Log == "first timer ");
    CHECK_FALSE(test.Tooltip->IsShown());

    test.Log.clear();
    test.Show("tapped", TooltipType::ActiveDice);
    test.Run(0.1);
    test.Tap();
    CHECK(test.Log == "tapped ");
    test.Run(0.5);

    test.Log.clear();
    test.Show("shown", TooltipType::ActiveDice);
    test.Show("waiting", TooltipType::UsedDice);
    test.Show("last", TooltipType::UnusableDice);
    // The second request starts hiding the first tip, and the third pushes the second out of the
    // waiting place; both are told at once, before any time passes.
    CHECK(test.Log == "shown waiting ");
    test.Run(0.4);
    CHECK(test.Tooltip->IsShown());
    test.Show("again", TooltipType::UnusableDice); // takes it away
    test.Run(0.4);
    // The repeated tip is told first, as it is turned away before the shown one is hidden.
    CHECK(test.Log == "shown waiting again last ");
    CHECK_FALSE(test.Tooltip->IsShown());
}

TEST_CASE("TooltipController: a tip about a checker stays on the board")
{
    TooltipTest test;
    // Left and right edge of the panel for a tip at x, measured once it has come to rest. It is
    // then hidden and faded out, so that the next call starts with nothing shown.
    const auto panelAt = [&](float x)
    {
        test.Show("", TooltipType::NoMovesForCheckerInHome, {x, 0});
        test.Run(0.4);
        const auto corners = test.Find("TooltipPanel").Place().WorldCorners();
        test.Tooltip->Hide();
        test.Run(0.4);
        return std::pair(corners[0].X, corners[2].X);
    };
    const auto board = test.Find("Deck").Place().WorldCorners();
    // The small allowance is for rounding: a panel narrowed to fit may end right on the board's
    // edge.
    CHECK(panelAt(board[0].X + 100).first > board[0].X - 0.01f);
    CHECK(panelAt(board[2].X - 10).second < board[2].X);
}

} // namespace table
