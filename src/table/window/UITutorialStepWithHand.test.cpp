/*
 * Checks the tutorial hand on a real template: that it stays inside the screen's width at both
 * sides and the middle, mirrored or not, and that it follows a target that moves. Both tests let
 * frames pass after ShowHand, since the position is renewed in OnLateFrame.
 */
#include "table/window/UITutorialStepWithHand.h"

#include "engine/Template.h"
#include "table/TableRun.h"

#include <doctest/doctest.h>

namespace table
{

TEST_CASE("UITutorialStepWithHand: the hand is whole wherever it points")
{
    TableRun run;
    auto& hand =
        *engine::MakeFromTemplate("table/tutorial_hand", run.Windows->Owner()).Find<UITutorialStepWithHand>();
    const float edge = engine::Host::Current().State<engine::Screen>().WorldSize().X / 2;
    for (const float x : {-166.f, 0.f, 166.f})
        for (const bool isMirrored : {false, true})
        {
            CAPTURE(x);
            CAPTURE(isMirrored);
            hand.ShowHand(run.Windows->Owner(), {x, 0}, isMirrored);
            // At 1 s the hand has grown to full size, reached at 0.8 s, and is in its first tap,
            // so the corners are those of a nearly full hand.
            run.Run(1);
            for (const engine::Vector2 corner : run.Find("Hand").Place().WorldCorners())
                CHECK(std::abs(corner.X) <= edge);
        }
}

TEST_CASE("UITutorialStepWithHand: the hand follows what it points at when that moves")
{
    TableRun run;
    engine::Object& target = run.Windows->Owner().AddChild("Target");
    auto& hand =
        *engine::MakeFromTemplate("table/tutorial_hand", run.Windows->Owner()).Find<UITutorialStepWithHand>();
    hand.ShowHand(target, {10, 0});
    // Moved after ShowHand, so just the late frame can bring the hand along: 50 + 10 gives 60
    // across, and 70 stays.
    target.Place().SetPosition(engine::Vector2{50, 70});
    run.Run(0.1);
    const engine::Vector2 place = run.Find("HandPivot").Place().Position().XY();
    CHECK(place.X == doctest::Approx(60));
    CHECK(place.Y == doctest::Approx(70));
}

} // namespace table
