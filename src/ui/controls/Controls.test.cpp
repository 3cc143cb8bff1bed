#include "engine/Template.h"
#include "engine/input/Input.h"
#include "sound/PlaybackController.h"
#include "themes/ThemesRun.h"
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

    themes::ThemeManager Themes;
    VellToggle* Toggle;
};

constexpr engine::Colour ToggleOn = engine::Colour::FromHex(0x9C4A24),
                         ToggleOff = engine::Colour::FromHex(0x9E8873);

} // namespace

TEST_CASE("VellToggle: taps switch it, but not while its handle moves")
{
    ControlsTest test;
    std::vector<bool> told;
    const auto switched = test.Toggle->Switched.Subscribe([&](bool isOn) { told.push_back(isOn); });
    const float off = test.HandleX();

    test.Toggle->OnPointerDown({});
    test.Host.Run(0.1);
    test.Toggle->OnPointerDown({});
    CHECK(told == std::vector{true});
    test.Host.Run(0.2);
    CHECK(test.HandleX() == -off);
    CHECK(test.TrackColour() == ToggleOn);

    test.Toggle->OnPointerDown({});
    SUBCASE("seen")
    {
        test.Host.Run(0.25);
    }
    SUBCASE("hidden on the way")
    {
        test.Host.Run(0.1);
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
    test.Toggle->Init(false);
    CHECK(test.HandleX() == off);
    test.Toggle->Init(true);
    CHECK(test.HandleX() == -off);

    test.Toggle->SetInteractable(false);
    test.Toggle->OnPointerDown({});
    CHECK(test.Toggle->State());
    test.Host.Run(0.3);
    CHECK(test.TrackColour() == ToggleOff.WithAlpha(128 / 255.f));
    test.Toggle->SetInteractable(true);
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
    CHECK_FALSE(shadow.IsEnabled());
}

} // namespace ui
