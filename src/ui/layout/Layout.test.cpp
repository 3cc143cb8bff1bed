/*
 * Checks layout components against positions and sizes worked out by hand. The first two cases
 * build objects from templates, so reading the text, choosing the device's set and applying it are
 * tested together. The last two place objects by a share of the parent's height and by the
 * screen's insets. Each case makes its own host or phone run, and the screen is set up before the
 * objects that depend on it.
 */
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "platform/phone/PhoneRun.h"
#include "ui/layout/DeviceSpecificComponent.h"
#include "ui/layout/PercentOfParentHeight.h"
#include "ui/layout/SafeAreaBottomPlaceHolder.h"

namespace ui
{

TEST_CASE("DeviceSpecificComponent: the place that fits the device, and how it is held")
{
    struct Case
    {
        std::string_view Name;
        engine::Device Device;
        bool IsLandscape;
        float Width;
    };
    const Case cases[] = {
        {"phone", engine::Device::Phone(), false, 10},
        {"phone, turned", engine::Device::Phone(), true, 10},
        {"tablet", engine::Device::Tablet(), false, 20},
        {"tablet, turned", engine::Device::Tablet(), true, 30},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        // A new host for each round, so the model and turn of the last one do not carry over.
        engine::TestHost host;
        auto& screen = host.Running.State<engine::Screen>();
        screen.SetModel(c.Device);
        // Turned before the object is made, so this checks the choice at creation, not the
        // reaction to a later turn.
        if (c.IsLandscape) screen.Turn(engine::Orientation::LandscapeLeft);
        // Both anchors coincide in each set, so the size delta is the size itself, and a width of
        // 10, 20 or 30 tells which set was applied.
        engine::DefineTemplate("Specific", R"(<Object><DeviceSpecificRectTransform
            Phone="0 0 0 0 0 0 10 10 1 2" TabletPortrait="0 0 0 0 0 0 20 20 3 4"
            TabletLandscape="1 1 1 1 1 1 30 30 5 6"/></Object>)");
        const engine::Object& object = engine::MakeFromTemplate("Specific", *host.Running.Scenes().Find());
        CHECK(object.Place().Size().X == c.Width);
    }
}

TEST_CASE("DeviceSpecificComponent: what a file says reaches rows, grids and elements")
{
    engine::TestHost host;
    // Only the phone's values are given, so the checks below rely on the host starting as a phone.
    engine::DefineTemplate("Specific", R"(<Object>
        <Object Name="Row" Size="100 40"><HorizontalLayout/>
            <DeviceSpecificLayoutGroup Phone="10 5 0 5 0 true false true true"/>
            <Object Name="First"/><Object Name="Second"/></Object>
        <Object Name="Grid" Size="100 50"><GridLayout/>
            <DeviceSpecificGridLayout Phone="0 0 0 0 20 20 5 5 0 2 LowerRight Vertical LowerRight"/>
            <Object Name="Cell1"/><Object Name="Cell2"/><Object Name="Cell3"/></Object>
        <Object Name="Element"><LayoutElement/><DeviceSpecificLayoutElement Phone="-1 -1 30 -1 -1 -1 3"/></Object>
    </Object>)");
    const engine::Object& object = engine::MakeFromTemplate("Specific", *host.Running.Scenes().Find());
    engine::UpdateLayouts();
    // Turns a position measured from the parent's centre, with Y upwards, into distances from its
    // upper left corner. A 20 by 20 cell centred at (40, -15) in a 100 by 50 parent gives (80,
    // 30).
    const auto leftTop = [&](const char* name)
    {
        const engine::Object& part = *object.FindChild(name);
        const engine::Placement& place = part.Place();
        const engine::Vector2 parent = part.Parent()->Place().Size();
        return engine::Vector2{place.LocalPosition().X + place.OwnRect().X + parent.X / 2,
            parent.Y / 2 - place.LocalPosition().Y - place.OwnRect().Y - place.Size().Y};
    };
    // The row is 100 wide; less edges of 5 and 5 and a spacing of 10, 80 is shared by two. The
    // second then starts at 5 + 40 + 10 = 55.
    CHECK(object.FindChild("First")->Place().Size().X == 40);
    CHECK(leftTop("Second") == engine::Vector2{55, leftTop("First").Y});
    // Two rows, filled upwards from the lower right corner.
    CHECK(leftTop("Cell1") == engine::Vector2{80, 30});
    // One cell and one gap higher: 30 - 20 - 5 = 5. Both rows are now full, so the third cell
    // starts a column to the left, at 80 - 20 - 5 = 55.
    CHECK(leftTop("Cell2") == engine::Vector2{80, 5});
    CHECK(leftTop("Cell3") == engine::Vector2{55, 30});
    const auto& element = *object.FindChild("Element")->Find<engine::LayoutElement>();
    CHECK(element.PreferredSize(engine::Axis::Horizontal) == 30);
    CHECK(element.LayoutPriority() == 3);
}

TEST_CASE("PercentOfParentHeight: above the unsafe band, from the anchor on")
{
    engine::TestHost host;
    engine::Object& parent = host.Make();
    parent.Place().SetSize({400, 600});
    engine::Object& object = parent.AddChild("Object");
    object.Place().SetAnchors({0.5f, 0});
    auto& percent = object.Add<PercentOfParentHeight>();
    percent.SetPercent(25);
    // A quarter of 600, counted from an anchor on the parent's lower edge.
    CHECK(object.Place().AnchoredPosition().Y == 150);
    object.Place().SetAnchors({0.5f, 0.5f});
    percent.Calculate();
    // The same height seen from an anchor at 300: 150 - 300 = -150.
    CHECK(object.Place().AnchoredPosition().Y == -150);
}

TEST_CASE("SafeAreaAnchors: between the bars of the phone, and its lower neighbour below")
{
    platform::PhoneRun run;
    auto& screen = run.Host.Running.State<engine::Screen>();
    screen.SetModel({.Size = {1000, 2000}, .TopInset = 200, .BottomInset = 100});
    core::ScreenUtils::SetSafeAreaDetector(std::make_unique<core::SafeAreaDetectorEngine>());
    engine::Object& parent = run.Host.Make();
    parent.Place().SetSize({400, 800});
    const auto& safe = parent.AddChild("Safe").Add<SafeAreaAnchors>().Place();
    const auto& below = parent.AddChild("Below").Add<SafeAreaBottomPlaceHolder>().Place();
    run.Host.Frames();
    // The parent is 800 high for a screen of 2000, so insets of 200 and 100 become 80 and 40,
    // leaving 680. That runs from -360 to 320, with its centre at -20.
    CHECK(safe.Size() == engine::Vector2{400, 680});
    CHECK(safe.Position().Y == doctest::Approx(-20));
    CHECK(below.Size() == engine::Vector2{400, 40});
    // The lower band fills -400 to -360, right up to the safe part.
    CHECK(below.Position().Y == doctest::Approx(-380));

    screen.Turn(engine::Orientation::LandscapeLeft);
    run.Host.Frames(2);
    // Turned, the height lost is 80 instead of 120, and the width is still whole.
    CHECK(safe.Size() == engine::Vector2{400, 720});
}

} // namespace ui
