/*
 * Builds progress bars from templates on a test host and lets its time run to check what comes
 * out. One test resizes a bar and compares the drawn sizes; the other collects the seconds that
 * the animation tells and looks at the ring's fill at the end.
 */
#include "ui/controls/RoundedProgressBar.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/Image.h"

#include <doctest/doctest.h>

namespace ui
{

TEST_CASE("RoundedProgressBar: ring and text are as large as their object")
{
    engine::TestHost host;
    engine::DefineTemplate("large_ring", "<Object Template='kit/progress_bar' Size='136 136'/>");
    engine::Object& bar = engine::MakeFromTemplate("large_ring", host.Make("Screen"));
    const engine::Placement &ring = bar.FindChild("Ring")->Place(), &text = bar.FindChild("Value")->Place();
    // Size times scale is the width as drawn, whichever of the two carries it.
    CHECK(ring.Size().X * ring.Scale().X == 136);
    CHECK(text.Scale().X == 2);
    bar.Place().SetSize({34, 50});
    CHECK(ring.Size().X * ring.Scale().X == 34);
}

TEST_CASE("ProgressBarAnimation: tells each second, and the ring is full with the last one")
{
    engine::TestHost host;
    engine::DefineTemplate("counted_ring", R"(
        <Object Name="Counter" Template="kit/progress_bar"><ProgressBarAnimation Target="Counter"/></Object>)");
    engine::Object& bar = engine::MakeFromTemplate("counted_ring", host.Make("Screen"));
    auto& animation = *bar.Find<ProgressBarAnimation>();
    std::vector<int> seconds;
    const auto told = animation.OnCurrentSeconds.Subscribe([&](int second) { seconds.push_back(second); });

    animation.Play(10, 3);
    host.Run(3.5);
    // The count stands at 6.5 now. The starting 3 isn't told.
    CHECK(seconds == std::vector{4, 5, 6});
    // 8 isn't larger than 10, so the end stays at 10, seven seconds after the start: 3.5 + 3.4
    // falls just short of it, and 0.2 more passes it.
    animation.UpdateMaximumValue(8);
    host.Run(3.4);
    CHECK(animation.IsPlay());
    host.Run(0.2);
    CHECK_FALSE(animation.IsPlay());
    CHECK(seconds.back() == 10);
    CHECK(bar.FindChild("Bar")->Find<engine::Image>()->FillAmount() == 1);
}

} // namespace ui
