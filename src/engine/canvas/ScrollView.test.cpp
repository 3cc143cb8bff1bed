#include "engine/canvas/ScrollView.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/input/Input.h"

namespace engine
{

namespace
{

struct ScrollTestList
{
    explicit ScrollTestList(std::string_view movement)
    {
        DefineTemplate("list", fmt::format(R"(<Object>
            <CanvasScaler/><Canvas/>
            <Object Name="List" Size="100 100"><TouchArea/>
                <ScrollView Content="Rows" Horizontal="false" Movement="{}"/>
                <Object Name="Rows" Size="100 300" Hold="Top" Pivot="0.5 1"/>
            </Object>
        </Object>)",
                                   movement));
        View = MakeFromTemplate("list", Test.Make()).FindBelow<ScrollView>();
    }
    void Drag(float from, float to, bool lifts = true)
    {
        Input& input = Test.Running.State<Input>();
        const auto& screen = Test.Running.State<Screen>();
        input.Press(0, screen.ToPixels({0, from}));
        for (int step = 1; step <= 8; ++step)
        {
            input.Move(0, screen.ToPixels({0, Lerp(from, to, float(step) / 8)}));
            Test.Frames();
        }
        if (!lifts) return;
        input.Release(0, screen.ToPixels({0, to}));
        Test.Frames();
    }
    float Offset() const { return View->Content()->Place().AnchoredPosition().Y; }

    TestHost Test;
    ScrollView* View;
};

} // namespace

TEST_CASE("ScrollView: follows the finger, glides on and comes to rest inside")
{
    ScrollTestList list("Elastic");
    list.Drag(-40, 20, false);
    CHECK(list.Offset() == doctest::Approx(52.5)); // a first part tells a drag from a tap
    list.Test.Running.State<Input>().Release(0, list.Test.Running.State<Screen>().ToPixels({0, 20}));
    list.Test.Run(0.1);
    CHECK(list.Offset() > 70);
    list.Test.Run(5);
    const float rest = list.Offset();
    CHECK(rest <= 200);
    list.Test.Run(1);
    CHECK(list.Offset() == rest);
}

TEST_CASE("ScrollView: at the end it stretches and springs back, or stops")
{
    for (const std::string_view movement : {"Elastic", "Clamped"})
    {
        CAPTURE(movement);
        ScrollTestList list(movement);
        list.Drag(40, -40, false);
        CHECK((list.Offset() < -10) == (movement == "Elastic"));
        CHECK(list.Offset() > -40);
        list.Test.Running.State<Input>().Release(0, list.Test.Running.State<Screen>().ToPixels({0, -40}));
        list.Test.Run(2);
        CHECK(list.Offset() == doctest::Approx(0));
    }
}

TEST_CASE("ScrollView: a drag across its way is nobody's")
{
    ScrollTestList list("Elastic");
    int begun = 0;
    const auto drags = list.View->DragBegan.Subscribe([&](const Pointer&) { ++begun; });
    Input& input = list.Test.Running.State<Input>();
    const auto& screen = list.Test.Running.State<Screen>();
    input.Press(0, screen.ToPixels({-40, 0}));
    for (const Vector2 place : {Vector2{0, 5}, Vector2{10, 30}})
    {
        input.Move(0, screen.ToPixels(place));
        list.Test.Frames();
    }
    CHECK(list.Offset() == 0);
    input.Release(0, screen.ToPixels({10, 30}));
    list.Test.Frames();
    CHECK(begun == 0);
    list.Drag(-40, 20);
    CHECK(begun == 1);
}

TEST_CASE("ScrollView: a position set by code is there and told at once")
{
    ScrollTestList list("Elastic");
    std::vector<float> told;
    const auto changes = list.View->ValueChanged.Subscribe([&](Vector2 value) { told.push_back(value.Y); });
    list.View->SetNormalisedPosition(Axis::Vertical, 0.25f);
    CHECK(told == std::vector{0.25f});
    CHECK(list.Offset() == doctest::Approx(150));
    list.Test.Running.TakePictureChanged();
    list.Test.Run(1);
    CHECK(list.Offset() == doctest::Approx(150));
    CHECK_FALSE(list.Test.Running.TakePictureChanged());
}

} // namespace engine
