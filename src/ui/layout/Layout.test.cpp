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
        engine::TestHost host;
        auto& screen = host.Running.State<engine::Screen>();
        screen.SetModel(c.Device);
        if (c.IsLandscape) screen.Turn(engine::Orientation::LandscapeLeft);
        engine::DefineTemplate("Specific", R"(<Object><DeviceSpecificRectTransform
            Phone="0 0 0 0 0 0 10 10 1 2" TabletPortrait="0 0 0 0 0 0 20 20 3 4"
            TabletLandscape="1 1 1 1 1 1 30 30 5 6"/></Object>)");
        const engine::Object& object = engine::MakeFromTemplate("Specific", *host.Running.Scenes().Find());
        CHECK(object.Place().Size().X == c.Width);
    }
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
    CHECK(object.Place().AnchoredPosition().Y == 150);
    object.Place().SetAnchors({0.5f, 0.5f});
    percent.Calculate();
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
    CHECK(safe.Size() == engine::Vector2{400, 680});
    CHECK(safe.Position().Y == doctest::Approx(-20));
    CHECK(below.Size() == engine::Vector2{400, 40});
    CHECK(below.Position().Y == doctest::Approx(-380));

    screen.Turn(engine::Orientation::LandscapeLeft);
    run.Host.Frames(2);
    CHECK(safe.Size() == engine::Vector2{400, 720});
}

} // namespace ui
