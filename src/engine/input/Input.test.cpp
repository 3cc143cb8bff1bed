#include "engine/input/Input.h"

#include "engine/Alarm.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/Type.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/input/TouchBox.h"

namespace engine
{

struct InputTestProbe : Component, IPointerDown, IPointerUp, IPointerClick, IPointerExit
{
    void OnPointerDown(const Pointer&) override { Note("down"); }
    void OnPointerUp(const Pointer&) override { Note("up"); }
    void OnPointerClick(const Pointer&) override { Note("click"); }
    void OnPointerExit(const Pointer&) override { Note("exit"); }
    void Note(std::string_view what) { Heard += Owner().Name() + "." + std::string(what) + " "; }

    static std::string Take() { return std::exchange(Heard, {}); }
    static inline std::string Heard;
};

struct InputTestDragged : Component, IBeginDrag, IDrag, IEndDrag
{
    void OnBeginDrag(const Pointer&) override { InputTestProbe::Heard += "begin "; }
    void OnDrag(const Pointer& pointer) override { Moved += pointer.Delta; }
    void OnEndDrag(const Pointer&) override { InputTestProbe::Heard += "end "; }
    Vector2 Moved;
};

template struct Registered<InputTestProbe>;
template struct Registered<InputTestDragged>;

namespace
{

struct InputTestScreen
{
    InputTestScreen()
    {
        DefineTemplate("screen", R"(<Object>
            <CanvasScaler/><Canvas/>
            <Object Name="Page" Size="300 600"><InputTestDragged/><TouchArea/>
                <Object Name="Low" Size="100 100"><InputTestProbe/><TouchArea/></Object>
                <Object Name="High" Size="50 50"><CanvasGroup/>
                    <InputTestProbe/><Object Name="Face" Size="50 50"><TouchArea/></Object></Object>
            </Object>
        </Object>)");
        Screen = &MakeFromTemplate("screen", Test.Make());
        InputTestProbe::Take();
    }
    std::string Tap(Vector2 from, Vector2 to)
    {
        const auto& screen = Test.Running.State<engine::Screen>();
        Touches.Press(0, screen.ToPixels(from));
        Test.Frames();
        Touches.Move(0, screen.ToPixels(to));
        Touches.Release(0, screen.ToPixels(to));
        Test.Frames();
        return InputTestProbe::Take();
    }

    TestHost Test;
    Input& Touches = Test.Running.State<Input>();
    Object* Screen;
};

} // namespace

TEST_CASE("Input: the topmost object under the finger gets the touch, or its nearest parent that handles it")
{
    InputTestScreen test;
    CHECK(test.Tap({0, 0}, {0, 0}) == "High.down High.up High.click High.exit ");
    CHECK(test.Tap({40, 0}, {40, 0}) == "Low.down Low.up Low.click Low.exit ");

    auto& group = *test.Screen->FindChild("High")->Find<CanvasGroup>();
    group.SetBlocksTouches(false);
    CHECK(test.Tap({0, 0}, {0, 0}) == "Low.down Low.up Low.click Low.exit ");
    group.SetBlocksTouches(true);
    test.Test.Run(1); // a quick second tap would still be meant for the lower one
    test.Screen->FindChild("High")->Place().SetScale({-1, 1, 1});
    CHECK(test.Tap({20, 0}, {20, 0}).starts_with("High.down"));
}

TEST_CASE("Input: a drag takes the press away from the button under the finger")
{
    InputTestScreen test;
    CHECK(test.Tap({0, 0}, {0, 4}) == "High.down High.up High.click High.exit ");
    CHECK(test.Tap({0, 0}, {0, 40}) == "High.down High.exit High.up begin end ");
    CHECK(test.Screen->FindBelow<InputTestDragged>()->Moved.Y == doctest::Approx(40));
}

TEST_CASE("Input: a handler may destroy what is under the finger")
{
    struct Destroyer : Component, IPointerDown
    {
        void OnPointerDown(const Pointer&) override { Owner().Destroy(); }
    };
    InputTestScreen test;
    test.Screen->FindChild("High")->Add<Destroyer>();
    CHECK(test.Tap({0, 0}, {0, 0}) == "High.down ");
}

TEST_CASE("Input: quick taps in one place never reach what has come there since the first")
{
    struct Leaving : Component, IPointerClick
    {
        void OnPointerClick(const Pointer&) override { Owner().SetActive(false); }
    };
    constexpr Vector2 middle{0, 0}, aside{40, 0};
    InputTestScreen test;
    CHECK(test.Tap(middle, middle).ends_with("High.click High.exit "));
    CHECK(test.Tap(middle, middle).ends_with("High.click High.exit ")); // what stays hears every tap
    CHECK(test.Tap(aside, aside).ends_with("Low.click Low.exit "));
    test.Screen->FindChild("High")->Add<Leaving>();
    test.Tap(middle, middle);
    for (int i = 0; i < 3; ++i)
        CHECK(test.Tap(middle, middle).empty());
    CHECK(test.Tap(aside, aside).ends_with("Low.click Low.exit ")); // another place, another tap

    SUBCASE("nor when it took long to come")
    {
        test.Screen->FindChild("High")->SetActive(true);
        test.Tap(middle, middle);
        test.Test.Time.Advance(2);
        CHECK(test.Tap(middle, middle).empty());
    }
    SUBCASE("but a still screen is seen as long as it sleeps")
    {
        test.Screen->FindChild("High")->SetActive(true);
        test.Tap(middle, middle);
        auto& alarm = test.Test.Running.State<Alarm>();
        alarm.TakeSeconds();
        CHECK(alarm.TakeSeconds() > 0.5);
        test.Test.Time.Advance(0.5);
        CHECK(test.Tap(middle, middle).ends_with("Low.click Low.exit "));
    }
    test.Test.Run(0.4);
    CHECK(test.Tap(middle, middle).ends_with("Low.click Low.exit "));
}

TEST_CASE("Input: what no canvas takes is left to the areas of the board")
{
    InputTestScreen test;
    TouchBox& box = test.Test.Make("point").Add<TouchBox>();
    box.Place().SetSize({400, 40});
    test.Tap({170, 0}, {170, 0});
    const Vector2 beside{170, 0};
    test.Touches.Press(0, test.Test.Running.State<Screen>().ToPixels(beside));
    test.Test.Frames();
    REQUIRE(test.Touches.Presses().size() == 1);
    CHECK(test.Touches.BoxAt(test.Touches.Presses()[0].Position) == &box);
    test.Test.Frames();
    CHECK(test.Touches.Presses().empty());
}

TEST_CASE("Input: the back key holds for one frame")
{
    TestHost test;
    Input& input = test.Running.State<Input>();
    input.Press(Key::Back);
    test.Frames();
    CHECK(input.IsPressed(Key::Back));
    test.Frames();
    CHECK_FALSE(input.IsPressed(Key::Back));
}

TEST_CASE("Input: what is typed goes to the selected object, as long as nothing covers the program")
{
    struct Typing : Component, ITyping, IPointerClick
    {
        void OnPointerClick(const Pointer&) override {}
        void OnTyped(std::string_view text) override { Heard.append(text); }
        void OnComposed(std::string_view text) override { Heard.append("(").append(text).append(")"); }
        void OnKey(const KeyPress& press) override { Heard.append(press.IsMarking ? "<<" : "<"); }
        std::string Heard;
    };
    InputTestScreen test;
    auto& field = test.Screen->FindChild("Low")->Add<Typing>();
    test.Touches.Type("lost");
    test.Tap({40, 0}, {40, 0});
    CHECK(test.Touches.WantsKeyboard());
    test.Touches.Compose("ni");
    test.Touches.Type("你");
    test.Touches.Press({Key::Left, true});
    test.Test.Frames();
    CHECK(field.Heard == "(ni)你<<");

    Object& video = test.Test.Make();
    test.Touches.WithholdKeysUnder(video);
    test.Touches.Type("unseen");
    test.Touches.Press(Key::Back);
    test.Test.Frames();
    CHECK_FALSE(test.Touches.IsPressed(Key::Back));
    video.Destroy();
    test.Touches.Press(Key::Back);
    test.Test.Frames();
    CHECK_FALSE(test.Touches.IsPressed(Key::Back));
    CHECK_FALSE(test.Touches.WantsKeyboard());
    CHECK(field.Heard == "(ni)你<<");

    // The keyboard stays below a finger that has left the field.
    test.Tap({40, 0}, {40, 0});
    const Vector2 other = test.Test.Running.State<Screen>().ToPixels({0, 0});
    test.Touches.Press(0, other);
    test.Test.Frames();
    CHECK(test.Touches.WantsKeyboard());
    test.Touches.Release(0, other);
    test.Test.Frames();
    CHECK_FALSE(test.Touches.WantsKeyboard());
}

} // namespace engine
