#include "engine/canvas/TextField.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"

namespace engine
{

namespace
{

/// Four rows of some twelve letters each.
struct TextFieldTest
{
    TextFieldTest()
    {
        DefineTemplate("field", R"(<Object><CanvasScaler/><Canvas/>
            <Object Name="Field" Size="120 82"><TouchArea/>
                <Object Name="View"><ClipArea/>
                    <Object Name="Words"><Text Size="15" Horizontal="Leading" Vertical="Top"/>
                        <Object Name="Caret"><Image/></Object><Object Name="Mark"><Image/></Object></Object>
                </Object>
                <Object Name="Placeholder"><Text/></Object>
                <TextField/>
            </Object></Object>)");
        Field = MakeFromTemplate("field", Host.Make()).FindBelow<TextField>();
        Words = Field->Owner().FindChild("Words")->Find<Text>();
    }

    void Touch(Vector2 from, Vector2 to)
    {
        auto& screen = Host.Running.State<Screen>();
        Keys.Press(0, screen.ToPixels(from));
        Host.Frames();
        Keys.Move(0, screen.ToPixels(to));
        Host.Frames();
        Keys.Release(0, screen.ToPixels(to));
        Host.Frames();
    }
    void Press(std::initializer_list<KeyPress> keys)
    {
        for (const KeyPress key : keys)
            Keys.Press(key);
        Host.Frames();
    }
    void Type(std::string text)
    {
        Keys.Type(std::move(text));
        Host.Frames();
    }
    float Scroll() const { return Words->Place().AnchoredPosition().Y; }

    TestHost Host;
    Input& Keys = Host.Running.State<Input>();
    TextField* Field;
    Text* Words;
};

} // namespace

TEST_CASE("TextField: keys change the text by whole signs")
{
    struct Case
    {
        std::string_view Name;
        std::string Typed;
        std::vector<KeyPress> Keys;
        std::string_view Left;
    };
    const Case cases[] = {
        {"a family of emoji goes at once", "a👨‍👩‍👧", {{Key::Backspace}}, "a"},
        {"so does a letter with its accent", "e\u0301x", {{Key::Left}, {Key::Backspace}}, "x"},
        {"forwards, too", "👍🏽b", {{Key::Home}, {Key::Delete}}, "b"},
        {"a row up and to its end", "ab\ncd", {{Key::Up}, {Key::End}, {Key::Backspace}}, "a\ncd"},
        {"marked letters go first", "abcd", {{Key::Left, true}, {Key::Left, true}, {Key::Delete}}, "ab"},
        {"copied and set in twice", "ab", {{Key::SelectAll}, {Key::Copy}, {Key::End}, {Key::Paste}}, "abab"},
        {"cut", "ab", {{Key::SelectAll}, {Key::Cut}, {Key::Enter}, {Key::Paste}}, "\nab"},
        {"a letter set before an accent that stood alone is one with it", "\u0301e",
            {{Key::Left}, {Key::Right, true}, {Key::Cut}, {Key::Home}, {Key::Paste}, {Key::Right},
                {Key::Backspace}},
            ""},
        {"nothing to take away", "", {{Key::Backspace}, {Key::Delete}, {Key::Up}, {Key::Right}}, ""},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        TextFieldTest test;
        test.Touch({}, {});
        test.Type(c.Typed);
        for (const KeyPress key : c.Keys)
            test.Press({key});
        CHECK(test.Field->GetText() == c.Left);
    }
}

TEST_CASE("TextField: what an input method has not settled is replaced, and stays when the field is left")
{
    TextFieldTest test;
    test.Touch({}, {});
    test.Type("a");
    test.Keys.Compose("n");
    test.Keys.Compose("ni");
    test.Host.Frames();
    CHECK(test.Field->GetText() == "ani");
    test.Type("你");
    CHECK(test.Field->GetText() == "a你");
    test.Keys.Compose("hao");
    test.Touch({0, 200}, {0, 200});
    CHECK(test.Field->GetText() == "a你hao");
    test.Type("lost");
    test.Touch({50, 30}, {50, 30});
    test.Type("!");
    CHECK(test.Field->GetText() == "a你hao!");
}

TEST_CASE("TextField: takes only letters that it can show, also from the clipboard")
{
    TextFieldTest test;
    test.Field->SetFilter([](char32_t letter) { return letter != 'x'; });
    test.Touch({}, {});
    test.Type("axb");
    test.Host.Running.State<Clipboard>().SetText("x\r\ty");
    test.Press({{Key::Paste}});
    CHECK(test.Field->GetText() == "ab\ty");
}

TEST_CASE("TextField: scrolls as far as the caret needs, and a drag marks what it covers")
{
    TextFieldTest test;
    test.Touch({}, {});
    test.Type("one\ntwo\nthree\nfour\nfive\nsix");
    const float all = 6 * 15 * 1.35f;
    CHECK(test.Scroll() == doctest::Approx(all - 82));
    const float before = test.Scroll();
    test.Touch({-50, 0}, {-50, 0}); // a row in the middle
    CHECK(test.Scroll() == before);
    test.Press({{Key::Home}});
    test.Press({{Key::Up}});
    test.Press({{Key::Up}});
    test.Press({{Key::Up}});
    CHECK(test.Scroll() == 0);

    test.Touch({-59, 35}, {-59, -5}); // from the first row's beginning to the third's
    test.Press({{Key::Delete}});
    CHECK(test.Field->GetText() == "three\nfour\nfive\nsix");
    CHECK(test.Scroll() == 0);
    test.Field->SetText("");
    CHECK(test.Field->Owner().FindChild("Placeholder")->IsActive());
}

} // namespace engine
