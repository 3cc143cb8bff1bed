/*
 * Drives rows of tabs through taps, choices, repeated Init and hidden tabs, and reads the results
 * from the objects themselves. SegmentsTest builds the row and keeps it in Row, which its helpers
 * read, so Make comes first in each test. Marker positions are shares of the row, and lines are
 * written as a string with one sign for each.
 */
#include "ui/controls/CountedTabs.h"

#include "engine/Template.h"
#include "themes/ThemesRun.h"
#include "ui/controls/PageTabs.h"

#include <doctest/doctest.h>

namespace ui
{

namespace
{

struct SegmentsTest : themes::ThemesRun
{
    SegmentsTest() : Themes(Data, themes::LoadThemes()) {}

    template <class Controls>
    Controls& Make()
    {
        Row = &engine::MakeFromTemplate("kit/segments", *Host.Running.Scenes().Find());
        // The template may already carry the wanted component; otherwise a second one is defined
        // that puts CountedTabs on the same row.
        if (auto* controls = Row->Find<Controls>()) return *controls;
        engine::DefineTemplate("counted_segments", R"(<Object Template="kit/segments">
            <CountedTabs Marker="Marker" Item="Tab" Separator="Separator"/></Object>)");
        Row = &engine::MakeFromTemplate("counted_segments", *Host.Running.Scenes().Find());
        return *Row->Find<Controls>();
    }
    void Tap(const char* tab) { Row->FindChild(tab)->Find<engine::Button>()->OnPointerClick({}); }
    // The marker is placed by its anchors alone, so the left one tells its place: tab 2 of four
    // gives 0.5.
    float MarkerLeft() const { return Row->FindChild("Marker")->Place().AnchorMin().X; }
    /// Of each line between two tabs that are shown: '|' is seen.
    std::string Lines() const
    {
        std::string lines;
        // Spare lines are kept but inactive, and are left out. '.' is hidden, '/' is halfway
        // through a fade.
        for (auto* line : Row->FindChild("Separators")->FindAllBelow<engine::CanvasGroup>())
            if (line->Owner().IsActiveSelf())
                lines += line->Opacity() == 0 ? '.' : line->Opacity() == 1 ? '|' : '/';
        return lines;
    }

    themes::ThemeManager Themes;
    engine::Object* Row = nullptr;
};

} // namespace

TEST_CASE("PageTabs: tells taps while subscribed, and leaves the choice to its owner")
{
    SegmentsTest test;
    auto& tabs = test.Make<PageTabs>();
    std::vector<int> taps;
    tabs.Init({{{"One"}, {"Two", "3"}, {"Three"}, {"Four"}}, [&](int index) { taps.push_back(index); }, 0});

    test.Tap("Tab1");
    CHECK(taps.empty());
    tabs.Subscribe();
    test.Tap("Tab1");
    CHECK(taps == std::vector{1});
    // The tap was told, but the marker waits for SelectControl.
    CHECK(test.MarkerLeft() == 0);
    // Four tabs have three lines, and the one beside tab 0 is hidden.
    CHECK(test.Lines() == ".||");

    tabs.SelectControl(2, true);
    // Caught in the middle of the slide from 0 to 0.5.
    test.Host.Run(0.15);
    CHECK(test.MarkerLeft() > 0.1f);
    CHECK(test.MarkerLeft() < 0.5f);
    test.Host.Run(0.3);
    CHECK(test.MarkerLeft() == doctest::Approx(0.5));
    CHECK(test.Lines() == "|..");

    CHECK(test.Row->FindChild("Tab1/Badge")->IsActiveSelf());
    tabs.SetControlBadge(1, "");
    // There is no tab 7; this must do nothing.
    tabs.SetControlBadge(7, "9");
    CHECK_FALSE(test.Row->FindChild("Tab1/Badge")->IsActiveSelf());
}

TEST_CASE("PageTabs: fewer tabs, then as many as before")
{
    SegmentsTest test;
    auto& tabs = test.Make<PageTabs>();
    std::vector<int> taps;
    const auto init = [&](std::vector<PageTab> segments, int selection) {
        tabs.Init({std::move(segments), [&](int index) { taps.push_back(index); }, selection, true});
    };

    init({{"One"}, {"Two"}, {"Three"}}, 2);
    init({{"One"}, {"Two"}}, 1);
    // Not even a hidden line is left active between two tabs here.
    CHECK(test.Lines().empty());
    CHECK(test.MarkerLeft() == 0.5f);
    // The third tab of the first round is still there, only inactive.
    CHECK_FALSE(test.Row->FindChild("Tab2")->IsActiveSelf());

    // The one chosen before the tabs came anew is chosen again.
    init({{"One"}, {"Two"}, {"Three"}}, 0);
    tabs.SelectControl(2, false);
    CHECK(test.MarkerLeft() == doctest::Approx(2 / 3.0));
    test.Tap("Tab2");
    // Told once after three rounds of Init: a new handler replaces the old one on a reused tab.
    CHECK(taps == std::vector{2});
}

TEST_CASE("CountedTabs: none is chosen at first, and counters of 0 are hidden")
{
    SegmentsTest test;
    auto& tabs = test.Make<CountedTabs>();
    tabs.Init({{{"All points", 0}, {"Best match", 2}}, nullptr});
    // Nothing is chosen, so the one line has no reason to hide.
    CHECK(test.Lines() == "|");
    CHECK_FALSE(test.Row->FindChild("Tab0/Badge")->IsActiveSelf());
    CHECK(test.Row->FindChild("Tab1/Badge")->IsActiveSelf());

    tabs.SelectControl(1, false);
    CHECK(test.Lines() == ".");
    CHECK(test.MarkerLeft() == 0.5f);
}

TEST_CASE("CountedTabs: the others share the room of a tab that is hidden")
{
    SegmentsTest test;
    auto& tabs = test.Make<CountedTabs>();
    tabs.Init({{{"One", 0}, {"Two", 0}, {"Three", 0}}, [](int) {}});
    tabs.SelectControl(2, false);
    CHECK(test.MarkerLeft() == doctest::Approx(2 / 3.f));
    tabs.SetControlsItemState(0, false);
    // Tab 2 is now the second of two, so its place is 1 and its left edge 1 / 2.
    CHECK(test.MarkerLeft() == doctest::Approx(0.5f));
    CHECK(test.Lines() == ".");
    tabs.SetControlsItemState(0, true);
    CHECK(test.Lines() == "|.");
}

} // namespace ui
