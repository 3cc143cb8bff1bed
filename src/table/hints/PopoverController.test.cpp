/*
 * Builds the popover from its template and follows its callbacks through a log of names, to see
 * that queued texts come in order and that repeated calls to hide or click count once.
 */
#include "table/hints/PopoverController.h"

#include "engine/Template.h"
#include "table/TableRun.h"

#include <doctest/doctest.h>

namespace table
{

TEST_CASE("PopoverController: texts come one after the other, and none is lost")
{
    TableRun test;
    auto& popover =
        *engine::MakeFromTemplate("table/popover", test.Windows->Owner()).Find<PopoverController>();
    std::string log;
    const auto note = [&log](std::string what) { return [&log, what] { log += what + " "; }; };

    popover.Hide(); // nothing is there
    popover.ShowWithButton("onboarding_step_0", "common_ok", note("pressed"), note("closed"));
    test.Run(0.5);
    popover.Hide();
    popover.ShowWithoutButton("onboarding_goal_1", note("second"));
    popover.Hide();
    // Hiding takes 0.2 seconds, so by 0.25 the first text is closed and the second is up. The
    // second Hide came while the first was still going, and must not touch the text in waiting.
    test.Run(0.25);
    CHECK(popover.IsShown());
    CHECK(log == "closed ");

    popover.ShowWithButton("onboarding_step_0", "common_ok", note("pressed"), note("closed"));
    popover.ShowWithoutButton("onboarding_goal_2", note("last"));
    test.Run(0.25);
    auto& button = *test.Find("OkButton").Find<engine::Button>();
    button.Click();
    button.Click(); // too late
    CHECK(log == "closed second pressed ");
    test.Run(1);
    popover.Hide();
    test.Run(1);
    CHECK(log == "closed second pressed closed last ");
    CHECK_FALSE(popover.IsShown());
}

} // namespace table
