/*
 * Drives the list through a real scroll view in a window of 100 with a buffer of 10, so rows are
 * expected up to 10 beyond either edge. The fixture is itself the provider: it names each row
 * after its index, and Shown reads the names and places back from the active children. The cases
 * cover recycling, paging in both directions, a row that changes its place, and data that changes
 * during filling.
 */
#include "ui/controls/RecycledListView.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/input/Input.h"

#include <set>

namespace ui
{

namespace
{

/// A list in a window of 100, mirrored as in Arabic or not. Each row is told what it shows by its name.
struct ListTest final : IScrollerDataProvider
{
    // The way named is the one switched off, so "Horizontal" gives a list that scrolls vertically.
    explicit ListTest(std::string_view way, std::string_view mirrored = "false")
    {
        engine::DefineTemplate("list_test_row", "<Object/>");
        engine::DefineTemplate("list_test_head", "<Object/>");
        engine::DefineTemplate("list_test", fmt::format(R"(<Object><CanvasScaler/><Canvas/>
            <Object Name="List" Size="100 100" Mirrored="{1}"><TouchArea/><Object Name="Rows"/>
                <ScrollView Content="Rows" {0}="false" Movement="Clamped"/><RecycledListView Buffer="10"/>
            </Object></Object>)",
                                                way, mirrored));
        List = engine::MakeFromTemplate("list_test", Host.Make()).FindBelow<RecycledListView>();
    }

    int GetCount() const override { return int(Sizes.size()); }
    float GetItemSize(int index) const override { return Sizes[std::size_t(index)]; }
    std::string GetItemReference(int index) const override
    {
        // Every tenth row has another template, so spare rows of two kinds have to be kept apart.
        return index % 10 == 0 ? "list_test_head" : "list_test_row";
    }
    void FillItem(engine::Object& row, int index) override
    {
        row.SetName(std::to_string(index));
        if (OnFill) OnFill(index);
    }
    // Shown reads names as numbers, so a spare row left active would make std::stoi throw.
    void WillRecycle(engine::Object& row) override { row.SetName("spare"); }

    /// What is seen or nearly, as "3@-20": an index, and where it begins in the window.
    std::string Shown() const
    {
        const bool isVertical = List->Scroll().IsVertical();
        std::map<int, float> rows;
        for (const auto& row : List->Scroll().Content()->Children())
        {
            if (!row->IsActive()) continue;
            const engine::Rect own = row->Place().OwnRect();
            const engine::Vector2 corner =
                List->Place().FromWorld() * (row->Place().ToWorld() * engine::Vector2{own.X, own.Top()});
            // The window reaches 50 to each side of its middle, and its start is the top or the
            // left edge.
            rows[std::stoi(row->Name())] = isVertical ? 50 - corner.Y : corner.X + 50;
        }
        std::string shown;
        for (const auto& [index, start] : rows)
            shown += fmt::format("{}@{} ", index, start);
        return shown;
    }
    void Drag(engine::Vector2 way)
    {
        engine::Input& input = Host.Running.State<engine::Input>();
        const auto& screen = Host.Running.State<engine::Screen>();
        // Begins half the way back, so the finger passes through the middle: 90 goes from -45 to
        // 45 and stays inside the window.
        const engine::Vector2 from = way * -0.5f;
        input.Press(0, screen.ToPixels(from));
        for (int step = 1; step <= 8; ++step)
        {
            input.Move(0, screen.ToPixels(from + way * (float(step) / 8)));
            Host.Frames();
        }
        Host.Run(0.5); // at rest when it is let go
        input.Release(0, screen.ToPixels(from + way));
        Host.Run(0.5);
    }

    engine::TestHost Host;
    RecycledListView* List;
    std::vector<float> Sizes;
    std::function<void(int)> OnFill;
};

} // namespace

TEST_CASE("RecycledListView: only rows in sight exist, and serve again")
{
    ListTest test("Horizontal");
    test.Sizes.assign(100, 30);
    test.Sizes[2] = 60;
    test.List->UpdateScroll(test);
    // Row 3 would start at 120, beyond the 110 that window and buffer reach.
    CHECK(test.Shown() == "0@0 1@30 2@60 ");
    CHECK(test.List->ContentSize() == 3030);

    test.List->SetPosition(100);
    // In reach is 90 to 210. Row 2 ends at 120 and is kept; row 6 starts at exactly 210 and is not
    // made.
    CHECK(test.Shown() == "2@-40 3@20 4@50 5@80 ");
    CHECK(test.List->GetItem(1) == nullptr);
    CHECK(test.List->GetItem(3)->Name() == "3");

    test.Drag({0, 90});
    CHECK(test.List->Position() > 150);
    CHECK(test.List->Position() < 190);
    for (float position = 0; position < 3000; position += 70)
        test.List->SetPosition(position);
    // The loop last asks for 2940, but 3030 less the window of 100 leaves 2930.
    CHECK(test.List->Position() == 2930);
    CHECK(test.Shown() == "96@-20 97@10 98@40 99@70 ");
    // Ninety-nine rows of 30 and one of 60 have gone by, on fewer than ten objects.
    CHECK(test.List->Scroll().Content()->Children().size() < 10);

    // Two rows of 30 are shorter than the window, so there is nothing to scroll and the drag below
    // must leave it at 0.
    test.Sizes.resize(2);
    test.List->UpdateScroll(test);
    CHECK(test.Shown() == "0@0 1@30 ");
    test.Drag({0, 90});
    CHECK(test.List->Position() == 0);
    test.List->Release();
    CHECK(test.Shown().empty());
    test.Sizes.clear();
    test.List->UpdateScroll(test);
    test.Host.Frames();
    CHECK(test.Shown().empty());
}

TEST_CASE("RecycledListView: pages sideways, to the left as to the right")
{
    const char* mirrored = nullptr;
    SUBCASE("as drawn")
    {
        mirrored = "false";
    }
    SUBCASE("mirrored")
    {
        mirrored = "true";
    }
    ListTest test("Vertical", mirrored);
    test.Sizes.assign(5, 100);
    test.List->UpdateScroll(test, 0.5f);
    // Half of the 400 that can be scrolled is 200. Pages 1 and 3 only touch the window, but lie
    // within the buffer.
    CHECK(test.Shown() == "1@-100 2@0 3@100 ");

    int arrived = 0;
    const auto jump = [&](int index)
    {
        test.List->MoveTo(index, ListPlace::Start, 0.2).OnComplete([&] { ++arrived; });
        test.Host.Run(0.3);
    };
    jump(4);
    CHECK(test.List->Position() == 400);
    // There is no page 9, so the goal is the last page, where the list already is; the end must be
    // told all the same.
    jump(9);
    CHECK(arrived == 2);
    // In a mirrored list the pages run to the left, so going back takes the opposite drag.
    const float back = mirrored == std::string_view("true") ? -90 : 90;
    test.Drag({back, 0});
    CHECK(test.List->Position() < 350);

    // Turned while it moves: it arrives, and stays there at the new size.
    test.List->MoveTo(2, ListPlace::Start, 0.2).OnComplete([&] { ++arrived; });
    test.Host.Run(0.1);
    test.List->Place().SetSize({200, 100});
    test.Sizes.assign(5, 200);
    test.List->UpdateScroll(test, 0.5f);
    // The update came halfway through the motion and completed it.
    CHECK(arrived == 3);
    // Five pages of 200 leave 800 to scroll, and half of that is the start of page 2.
    CHECK(test.List->Position() == 400);
}

TEST_CASE("RecycledListView: a row changes its place")
{
    ListTest test("Horizontal");
    test.Sizes.assign(20, 20);
    test.List->UpdateScroll(test);
    test.List->MoveTo(10, ListPlace::Middle, 0.1);
    test.Host.Run(0.2);
    CHECK(test.List->Position() == 160);
    CHECK(test.List->PositionOf(1, ListPlace::Middle) == 0);

    test.List->HideRow(10);
    test.List->AnimateEntryReplacement(10, 12, 1);
    test.Host.Run(2);
    // Rows 11 and 12 have moved back by 20, and the hidden row 10 is missing. The reach is 30 for
    // now, the buffer and the size of the moved row, so 6 and 14 exist too.
    CHECK(test.Shown() == "6@-40 7@-20 8@0 9@20 11@40 12@60 13@100 14@120 ");
    test.List->SetPosition(0);
    // Rows made anew on the way back must take up the closed gap and the hidden row again.
    test.List->SetPosition(160);
    CHECK(test.Shown() == "6@-40 7@-20 8@0 9@20 11@40 12@60 13@100 14@120 ");
    test.List->HideRow(-1);
    test.List->EndReplacement();
    // The small step makes the list choose its rows again, now with the buffer alone.
    test.List->SetPosition(161);
    CHECK(test.Shown() == "7@-21 8@-1 9@19 10@39 11@59 12@79 13@99 ");
}

TEST_CASE("RecycledListView: new data while a row is being filled")
{
    ListTest test("Horizontal");
    test.Sizes.assign(3, 20);
    test.OnFill = [&](int index)
    {
        // Filling row 1 of the new data comes here again, and the size of 5 ends it.
        if (index != 1 || test.Sizes.size() == 5) return;
        test.Sizes.assign(5, 10);
        test.List->UpdateScroll(test);
    };
    test.List->UpdateScroll(test);
    CHECK(test.Shown() == "0@0 1@10 2@20 3@30 4@40 ");
}

} // namespace ui
