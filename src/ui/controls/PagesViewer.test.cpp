/*
 * Drives a viewer of three pages with a simulated finger, once as drawn and once mirrored, and
 * expects the same pages both times. It compares the page in the middle and the order of
 * PageChanged events, then changes the size of the window during a move.
 */
#include "ui/controls/PagesViewer.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/input/Input.h"

namespace ui
{

TEST_CASE("PagesViewer: a finger turns pages that leave room for their neighbours")
{
    engine::TestHost host;
    bool isMirrored = false;
    SUBCASE("as drawn") {}
    SUBCASE("mirrored, as in Arabic")
    {
        isMirrored = true;
    }
    engine::DefineTemplate("pages_test", fmt::format(R"(<Object><CanvasScaler/><Canvas/>
        <Object Name="Window" Size="200 100" Mirrored="{}"><TouchArea/>
            <Object Name="Strip"><Object Name="A"/><Object Name="B"/><Object Name="C"/></Object>
            <ScrollView Content="Strip" Vertical="false" HasInertia="false"/>
            <PagesViewer Gap="8" Margin="20"/>
        </Object></Object>)",
                                             isMirrored));
    auto& viewer = *engine::MakeFromTemplate("pages_test", host.Make()).FindBelow<PagesViewer>();
    std::string told;
    const auto changed =
        viewer.PageChanged.Subscribe([&](int page, int from) { told += fmt::format("{}<{} ", page, from); });
    std::vector<engine::ObjectRef<engine::Object>> pages;
    for (engine::Object* const page : viewer.Strip().ChildList())
        pages.push_back(page);
    // Show raises no event, so the record begins with the first turn.
    viewer.Show(pages, 0);

    const auto drag = [&](float way)
    {
        engine::Input& input = host.Running.State<engine::Input>();
        const auto& screen = host.Running.State<engine::Screen>();
        // Mirrored, the same page lies on the other side.
        if (isMirrored) way = -way;
        input.Press(0, screen.ToPixels({}));
        // Frames run between the steps, so the drag arrives bit by bit.
        for (int step = 1; step <= 4; ++step)
        {
            input.Move(0, screen.ToPixels({way * float(step) / 4, 0}));
            host.Frames();
        }
        input.Release(0, screen.ToPixels({way, 0}));
        // Longer than the 0.33 seconds of a turn, so the page has arrived.
        host.Run(0.5);
    };
    const auto isInTheMiddle = [&](int page)
    {
        const engine::Placement& place = pages[std::size_t(page)]->Place();
        const engine::Vector2 middle =
            viewer.Place().FromWorld() * (place.ToWorld() * place.OwnRect().Centre());
        return viewer.CurrentIndex() == page && std::abs(middle.X) < 0.01f;
    };

    // 200 less a margin of 20 on both sides.
    CHECK(pages[0]->Place().Size() == engine::Vector2{160, 100});
    CHECK(isInTheMiddle(0));
    drag(-60);
    CHECK(isInTheMiddle(1));
    drag(-60);
    // There is no page after the last, so this drag adds nothing to the record.
    drag(-60);
    CHECK(isInTheMiddle(2));
    drag(60);
    CHECK(told == "1<0 2<1 1<2 ");
    // The threshold applies to the strip's way since DragBegan, not to the finger's 9.
    drag(9);
    CHECK(isInTheMiddle(1));

    // Turned while a page moves.
    viewer.MoveToNextPage();
    // Less than a third of the turn. The new size must put the goal in the middle at once, with
    // pages 300 - 40 = 260 wide.
    host.Run(0.1);
    viewer.Place().SetSize({300, 80});
    CHECK(pages[0]->Place().Size() == engine::Vector2{260, 80});
    CHECK(isInTheMiddle(2));
}

} // namespace ui
