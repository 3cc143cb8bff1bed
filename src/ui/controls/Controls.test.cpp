/*
 * Drives controls made from templates with pointer events and simulated time, then checks their
 * positions, colours, scales and events. ControlsTest supplies the host, the themes and a toggle.
 * The cases for VellAnimatedButton also add a project that binds a UiElementsController. How long
 * Host.Run goes on decides whether an animation is caught midway or finished, so these numbers
 * depend on the durations of the controls.
 */
#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "localization/components/LocalizedSdfComponent.h"
#include "themes/ThemesRun.h"
#include "ui/controls/MultiGraphicsButton.h"
#include "ui/controls/ThemedButton.h"
#include "ui/controls/VellAnimatedButton.h"
#include "ui/controls/VellButton.h"
#include "ui/controls/VellToggle.h"

namespace ui
{

namespace
{

struct ControlsTest : themes::ThemesRun
{
    ControlsTest() : Themes(Data, themes::LoadThemes()), Toggle(Make("kit/toggle").FindBelow<VellToggle>()) {}

    engine::Object& Make(const char* name)
    {
        return engine::MakeFromTemplate(name, *Host.Running.Scenes().Find());
    }
    float HandleX() const { return Toggle->Owner().FindChild("Handle")->Place().AnchoredPosition().X; }
    engine::Colour TrackColour() const
    {
        return Toggle->Owner().FindChild("Track")->Find<engine::Graphic>()->GetColour();
    }

    // Must stay declared before Toggle: members are initialised in this order, and the toggle's
    // template is made with the themes in place.
    themes::ThemeManager Themes;
    VellToggle* Toggle;
};

// ToggleOff also serves below as the label colour of a disabled VellButton.
constexpr engine::Colour ToggleOn = engine::Colour::FromHex(0x9C4A24),
                         ToggleOff = engine::Colour::FromHex(0x9E8873);

} // namespace

TEST_CASE("VellToggle: taps switch it, but not while its handle moves")
{
    ControlsTest test;
    std::vector<bool> told;
    const auto switched = test.Toggle->Switched.Subscribe([&](bool isOn) { told.push_back(isOn); });
    // The handle's two places mirror each other around zero, so the one for off gives the one for
    // on as well.
    const float off = test.HandleX();

    test.Toggle->OnPointerDown({});
    test.Host.Run(0.1);
    // Comes 0.1 into the slide and has to be ignored. The single entry below also shows that
    // listeners are told before the handle arrives.
    test.Toggle->OnPointerDown({});
    CHECK(told == std::vector{true});
    // Makes 0.3 since the first tap, by when the handle has arrived.
    test.Host.Run(0.2);
    CHECK(test.HandleX() == -off);
    CHECK(test.TrackColour() == ToggleOn);

    test.Toggle->OnPointerDown({});
    // The case runs from the top for each subcase, so both endings begin with a fresh toggle and
    // share the checks at the end.
    SUBCASE("seen")
    {
        test.Host.Run(0.25);
    }
    SUBCASE("hidden on the way")
    {
        test.Host.Run(0.1);
        // No time runs after this, so hiding has to finish the slide at once.
        test.Toggle->Owner().SetActive(false);
    }
    CHECK(told == std::vector{true, false});
    CHECK(test.HandleX() == off);
    CHECK(test.TrackColour() == ToggleOff);
}

TEST_CASE("VellToggle: a state is set at once, and a locked switch shows it")
{
    ControlsTest test;
    const float off = test.HandleX();
    // No time runs between Init and the check, so the handle must jump, not slide.
    test.Toggle->Init(false);
    CHECK(test.HandleX() == off);
    test.Toggle->Init(true);
    CHECK(test.HandleX() == -off);

    test.Toggle->SetInteractable(false);
    test.Toggle->OnPointerDown({});
    // The tap on the locked toggle changed nothing: it is still on, as Init left it.
    CHECK(test.Toggle->State());
    test.Host.Run(0.3);
    // Locked, it shows the off colour at about half alpha even though its state is on.
    CHECK(test.TrackColour() == ToggleOff.WithAlpha(128 / 255.f));
    test.Toggle->SetInteractable(true);
    // Unlocking brings back the colour of the real state without any time passing.
    CHECK(test.TrackColour() == ToggleOn);
}

TEST_CASE("VellButton: one that can't be pressed lies flat and stays silent")
{
    ControlsTest test;
    auto& button = *test.Make("kit/primary_button").Find<VellButton>();
    const auto& label = *button.Owner().FindChild("Label")->Find<engine::Graphic>();
    const auto& shadow = *button.Owner().FindChild("Shadow")->Find<engine::Graphic>();
    int clicks = 0;
    const auto clicked = button.Clicked.Subscribe([&] { ++clicks; });
    button.OnPointerClick({});
    CHECK(clicks == 1);
    CHECK(label.GetColour() == engine::Colour::FromHex(0xFFFFFF));

    button.SetIsInteractable(false);
    button.OnPointerClick({});
    test.Host.Run(0.2);
    CHECK(clicks == 1);
    CHECK(label.GetColour() == ToggleOff);
    // The shadow is switched off as a whole, not just made transparent.
    CHECK_FALSE(shadow.IsEnabled());
}

TEST_CASE("SameTextSize: texts side by side follow the longest")
{
    ControlsTest test;
    engine::DefineTemplate("controls_test_texts",
        "<Object><Object Name='Yes' Template='kit/button_label' Size='100 40'/>"
        "<Object Name='No' Template='kit/button_label' Size='100 40'/><SameTextSize Texts='Yes, "
        "No'/></Object>");
    engine::Object& row = test.Make("controls_test_texts");
    auto &yes = *row.FindChild("Yes")->Find<engine::Text>(), &no = *row.FindChild("No")->Find<engine::Text>();
    yes.SetText("Yes");
    no.SetText("A long refusal");
    // The common size is settled during a frame, not inside SetText.
    test.Host.Frames(1);
    CHECK(yes.ChosenSize() == no.ChosenSize());
    // "Yes" alone fits at 17, as the last checks show, so a smaller size can only come from the
    // longer text beside it.
    CHECK(yes.ChosenSize() < 17);
    no.SetText("No");
    test.Host.Frames(1);
    // Both must grow back once the long text is gone; the smaller size may not stick.
    CHECK(yes.ChosenSize() == 17);
    CHECK(no.ChosenSize() == 17);
}

TEST_CASE("MultiGraphicsButton: flipped graphics are seen where the others aren't")
{
    ControlsTest test;
    // The disabled colour has alpha 0. The normal graphic takes that alpha and the flipped one
    // takes 1 minus it, so they swap between 1 and 0.
    engine::DefineTemplate("controls_test_button",
        "<Object><MultiGraphicsButton Graphics='Normal' FlippedAlphaGraphics='Off' "
        "DisabledColour='#FFFFFF00'/>"
        "<Object Name='Normal'><Image/></Object><Object Name='Off'><Image/></Object></Object>");
    auto& button = *test.Make("controls_test_button").Find<MultiGraphicsButton>();
    const auto alphaOf = [&](const char* name)
    { return button.Owner().FindChild(name)->Find<engine::Graphic>()->StateColour().A; };
    CHECK(alphaOf("Normal") == 1);
    CHECK(alphaOf("Off") == 0);
    button.SetIsInteractable(false);
    test.Host.Run(0.2);
    CHECK(alphaOf("Normal") == 0);
    CHECK(alphaOf("Off") == 1);
}

TEST_CASE("ThemedButton: colours of the theme, each as transparent as before")
{
    ControlsTest test;
    // Normal takes its hue from "surface" but keeps its alpha of hex 80, 128 of 255. Disabled
    // names a key that doesn't exist and must keep the colour written here.
    engine::DefineTemplate("controls_test_themed",
        "<Object><Image/><Button NormalColour='#FFFFFF80' DisabledColour='#11223344'/>"
        "<ThemedButton Properties='Normal surface, Disabled no_such_key'/></Object>");
    engine::Object& object = test.Make("controls_test_themed");
    const auto colour = [&] { return object.Find<engine::Graphic>()->StateColour(); };
    // Looks the key up at each call, so it follows the theme, while `light` holds the value from
    // before the switch.
    const auto themed = []
    { return themes::ThemeManager::GetColorStatic("surface")->WithAlpha(128 / 255.f); };
    const engine::Colour light = themed();
    CHECK(colour() == light);
    test.Themes.SetTheme(1);
    CHECK(colour() == themed());
    // If both themes had the same surface colour, the check before this one would prove nothing.
    CHECK(colour() != light);
    object.Find<engine::Button>()->SetIsInteractable(false);
    test.Host.Run(0.2);
    CHECK(colour() == engine::ParseColour("#11223344"));
}

namespace
{

// Binds the controller, with its scale animation, in the project's container. Each case that uses
// it adds it before making the button.
struct ControlsTestProject final : core::ProjectContext
{
    void InitContainer() override { InternalContext().Bind<UiElementsController>(Elements); }
    UiElementsController Elements{LoadUiElementsSettings(), std::make_unique<VellButtonScaleAnimation>()};
};

} // namespace

TEST_CASE("VellAnimatedButton: shrinks under the finger, and always comes back")
{
    ControlsTest test;
    test.Host.Make("Project").Add<ControlsTestProject>();
    auto& button = *test.Make("kit/animated_button").Find<VellAnimatedButton>();
    const auto scale = [&] { return button.AnimationRect().Scale(); };
    const engine::Vector3 full{1, 1, 1};
    button.OnPointerDown({});
    // Short enough to stop inside the press, with the scale between 1 and its goal of 0.9.
    test.Host.Run(0.08);
    const float part = scale().X;
    CHECK(part < 1);
    CHECK(part > 0.9f);

    SUBCASE("released early")
    {
        button.OnPointerUp({});
        // The way back starts from the scale reached so far, without a jump.
        CHECK(scale().X == part);
        test.Host.Run(0.15);
        CHECK(scale().X < 1);
    }
    SUBCASE("left by the finger")
    {
        button.OnPointerExit({});
    }
    SUBCASE("switched off under the finger")
    {
        // No pointer-up follows, so disabling has to end the press by itself.
        button.SetIsInteractable(false);
        CHECK(button.ShownState() == VellButtonState::Disabled);
    }
    SUBCASE("hidden under the finger")
    {
        button.Owner().SetActive(false);
        // Hidden, it must have its full size at once, before any more time runs.
        CHECK(scale() == full);
    }
    // Shared by all the subcases: however the press ended, the button is back at full size by now.
    test.Host.Run(0.35);
    CHECK(scale() == full);
}

TEST_CASE("VellAnimatedButton: one that goes under the finger goes without an error")
{
    ControlsTest test;
    test.Host.Make("Project").Add<ControlsTestProject>();
    auto& button = *test.Make("kit/animated_button").Find<VellAnimatedButton>();
    button.OnPointerDown({});
    test.Host.Run(0.04);
    // Only 0.04 into the press, so the button goes while it is still shrinking.
    button.Owner().Destroy();
    test.Host.Frames();
    CHECK(test.Host.TakeErrors().empty());
}

TEST_CASE("VellAnimatedButton: its style follows state and theme")
{
    ControlsTest test;
    test.Host.Make("Project").Add<ControlsTestProject>();
    auto& button = *test.Make("kit/animated_button").Find<VellAnimatedButton>();
    const auto colourOf = [](const char* key) { return *themes::ThemeManager::GetColorStatic(key); };
    const engine::Colour light = colourOf("button_background");
    CHECK(button.Colours().Background == light);
    button.OnPointerDown({});
    test.Host.Run(0.2);
    // The pressed look is the theme's colour at alpha 0.8, for background and text alike.
    CHECK(button.Colours().Background == light.WithAlpha(0.8f));
    CHECK(button.Colours().Text.A == 0.8f);

    // The finger is still down, so the new theme's colours must come with the pressed alpha too.
    test.Themes.SetTheme(1);
    CHECK(colourOf("button_background") != light);
    CHECK(button.Colours().Background == colourOf("button_background").WithAlpha(0.8f));
    button.SetIsInteractable(false);
    test.Host.Run(0.2);
    // The middle colour has to be fully transparent in the disabled look.
    CHECK(button.Colours() == VellButtonColors{colourOf("button_disabled_background"), {0, 0, 0, 0},
                                  colourOf("button_disabled_text")});
}

TEST_CASE("VellAnimatedButton: its size brings the measures and the font of the label")
{
    ControlsTest test;
    test.Host.Make("Project").Add<ControlsTestProject>();
    // Reaches the label inside the inherited template by the names Face and Label, and gives it
    // the font component that the last check reads.
    engine::DefineTemplate("controls_test_small",
        "<Object Template='kit/animated_button'><Object Name='Face'><Object "
        "Name='Label'><LocalizedSdfFont/></Object></Object><VellAnimatedButton "
        "LayoutType='Small'/></Object>");
    const engine::Object& button = test.Make("controls_test_small");
    const engine::Object& label = *button.FindChild("Label");
    CHECK(button.Place().Size() == engine::Vector2{271, 40});
    CHECK(label.Place().Size() == engine::Vector2{247, 20});
    CHECK(label.Find<localization::LocalizedSdfFont>()->FontStyle() ==
          localization::ProjectFontStyle::CalloutBlack);
}

TEST_CASE("VellAnimatedButton: a mirrored one stays mirrored, one that is off doesn't move")
{
    ControlsTest test;
    test.Host.Make("Project").Add<ControlsTestProject>();
    auto& button = *test.Make("kit/animated_button").Find<VellAnimatedButton>();
    // The press multiplies the scale that it finds: -1 and 1 become -0.9 and 0.9, and Z stays 1.
    button.AnimationRect().SetScale(engine::Vector3(-1, 1, 1));
    button.OnPointerDown({});
    test.Host.Run(0.2);
    CHECK(button.AnimationRect().Scale() == engine::Vector3(-0.9f, 0.9f, 1));
    button.OnPointerUp({});
    button.SetIsInteractable(false);
    // Lets the release finish, so that a smaller scale at the end could only come from the next
    // press.
    test.Host.Run(0.4);
    button.OnPointerDown({});
    test.Host.Run(0.2);
    CHECK(button.AnimationRect().Scale() == engine::Vector3(-1, 1, 1));
}

} // namespace ui
