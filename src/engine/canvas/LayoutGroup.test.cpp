#include "engine/canvas/LayoutGroup.h"

#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/Fitters.h"

namespace engine
{

namespace
{

std::vector<Rect> LayoutTestBoxes(const Object& parent)
{
    std::vector<Rect> boxes;
    const Vector2 corner = parent.Place().WorldCorners()[1];
    for (const auto& child : parent.Children())
    {
        const Vector2 own = child->Place().WorldCorners()[1];
        boxes.push_back(
            {own.X - corner.X, corner.Y - own.Y, child->Place().Size().X, child->Place().Size().Y});
    }
    return boxes;
}

} // namespace

TEST_CASE("Layout: rows, columns and grids")
{
    struct Case
    {
        std::string_view Name;
        std::string_view Group;
        std::string_view Children;
        std::vector<Rect> Boxes;
    };
    const Case cases[] = {
        {"a row keeps sizes and starts at the edge", "<HorizontalLayout Padding=\"5 2 5 2\" Spacing=\"3\"/>",
            "<Object Size=\"10 10\"/><Object Size=\"20 6\"/>", {{5, 2, 10, 10}, {18, 2, 20, 6}}},
        {"aligned in the middle", "<HorizontalLayout Alignment=\"MiddleCentre\"/>",
            "<Object Size=\"10 10\"/><Object Size=\"20 6\"/>", {{35, 20, 10, 10}, {45, 22, 20, 6}}},
        {"shares what is left", "<HorizontalLayout ControlsWidth=\"true\"/>",
            "<Object Size=\"1 10\"><LayoutElement Min=\"20 0\" Flexible=\"1 0\"/></Object>"
            "<Object Size=\"1 10\"><LayoutElement Preferred=\"20 0\" Flexible=\"3 0\"/></Object>",
            {{0, 0, 35, 10}, {35, 0, 65, 10}}},
        {"squeezes towards the smallest sizes", "<VerticalLayout ControlsHeight=\"true\"/>",
            "<Object Size=\"10 1\"><LayoutElement Min=\"0 20\" Preferred=\"0 50\"/></Object>"
            "<Object Size=\"10 1\"><LayoutElement Min=\"0 10\" Preferred=\"0 20\"/></Object>",
            {{0, 0, 10, 35}, {0, 35, 10, 15}}},
        {"leaves out what is off or ignores it", "<VerticalLayout/>",
            "<Object Size=\"10 10\" Active=\"false\"/><Object Size=\"10 10\"/>",
            {{45, 20, 10, 10}, {0, 0, 10, 10}}},
        {"a grid", "<GridLayout CellSize=\"40 20\" Spacing=\"5 5\"/>", "<Object/><Object/><Object/>",
            {{0, 0, 40, 20}, {45, 0, 40, 20}, {0, 25, 40, 20}}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        TestHost test;
        DefineTemplate("layout", fmt::format("<Object Size=\"100 50\">{}{}</Object>", c.Group, c.Children));
        Object& group = MakeFromTemplate("layout", test.Make());
        test.Frames();
        CHECK(LayoutTestBoxes(group) == c.Boxes);
    }
}

TEST_CASE("Layout: changes are there before the next drawing, and a settled one rests")
{
    TestHost test;
    DefineTemplate("list", R"(<Object Size="100 0">
        <VerticalLayout Spacing="2"/><SizeFitter Height="PreferredSize"/>
        <Object Name="A" Size="10 10"/><Object Name="B" Size="10 10"/>
    </Object>)");
    Object& list = MakeFromTemplate("list", test.Make());
    test.Frames();
    CHECK(list.Place().Size().Y == 22);

    list.FindChild("A")->Place().SetSize({10, 30});
    test.Frames();
    CHECK(list.Place().Size().Y == 42);
    list.FindChild("B")->SetActive(false);
    list.AddChild("C").Place().SetSize({5, 5});
    RebuildLayout(list);
    CHECK(list.Place().Size().Y == 37);

    test.Frames();
    test.Running.TakePictureChanged();
    test.Frames(2);
    CHECK_FALSE(test.Running.TakePictureChanged());
}

} // namespace engine
