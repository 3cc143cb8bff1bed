#include "engine/Type.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/input/Pointer.h"
#include "profile/GameSettings.h"
#include "profile/LevelSettings.h"
#include "table/TableRun.h"
#include "table/window/GameWindowView.h"
#include "ui/controls/PressMotion.h"

namespace table
{

namespace
{

struct ButtonsTest : TableRun
{
    explicit ButtonsTest(nlohmann::json config = nullptr)
        : TableRun(engine::Device::Phone(), std::move(config)), View(*Windows->GetView<GameWindowView>())
    {
        View.Owner().SetActive(true);
    }

    static void Tap(UiBoardButton& button) { button.OnPointerClick({}); }
    bool IsSeen(std::string_view name) const { return Find(name).IsActive(); }

    GameWindowView& View;
};

} // namespace

TEST_CASE("Buttons: a tap reaches who listens to it, also on a disabled button")
{
    ButtonsTest test;
    UiBoardButton& button = test.View.EndTurnButton();
    int taps = 0, disabledTaps = 0;
    const auto clicked = button.Clicked().Subscribe(
        [&]
        {
            ++taps;
            button.Enable(false);
        });
    const auto disabledClicked = button.DisabledClicked().Subscribe([&] { ++disabledTaps; });
    CHECK_FALSE(button.IsShown());

    button.Show(true);
    button.Enable(true);
    test.Tap(button);
    CHECK(taps == 1);
    CHECK(disabledTaps == 0);
    test.Tap(button);
    CHECK(taps == 1);
    CHECK(disabledTaps == 1);
}

TEST_CASE("Buttons: a plate changes at once, as its icon does, so that neither is seen alone")
{
    ButtonsTest test;
    UiBoardButton& button = test.View.UndoButton();
    const auto& plate = *test.Find("UndoButton/Plate").Find<engine::Graphic>();
    button.Owner().Find<engine::Button>()->ColourOf(engine::ControlState::Disabled) = {0, 0, 0, 0};
    button.Show(true);
    for (const bool isEnabled : {false, true, false})
    {
        CAPTURE(isEnabled);
        button.Enable(isEnabled);
        CHECK(plate.StateColour().A == (isEnabled ? 1 : 0));
    }
}

TEST_CASE("Buttons: autocomplete can be asked for in words, which go while it can't be used")
{
    ButtonsTest test;
    auto& button =
        *engine::MakeFromTemplate("table/autocomplete_text_button", test.View.Owner()).Find<UiAutocomplete>();
    const auto isSeen = [&](const char* name)
    {
        return button.Owner().FindChild(name)->IsActive() &&
               button.Owner().Find<engine::CanvasGroup>()->Opacity() > 0;
    };
    button.Show(true);
    button.Enable(true);
    CHECK(isSeen("PlayText"));
    CHECK_FALSE(isSeen("PauseText"));
    test.Tap(button);
    CHECK_FALSE(isSeen("PlayText"));
    CHECK(isSeen("PauseText"));
    button.Enable(false);
    CHECK_FALSE(isSeen("PauseText"));
}

TEST_CASE("Buttons: a press goes down onto the lip, and never stays there")
{
    ButtonsTest test;
    UiBoardButton& button = test.View.EndTurnButton();
    auto& press = *button.Owner().Find<ui::PressMotion>();
    const auto depth = [&] { return -test.Find("EndTurnButton/Plate").Place().AnchoredPosition().Y; };
    button.Show(true);
    button.Enable(false);
    press.OnPointerDown({});
    test.Run(0.1);
    CHECK(depth() == 0);

    button.Enable(true);
    press.OnPointerDown({});
    test.Run(0.1);
    CHECK(depth() == 2);
    SUBCASE("released")
    {
        press.OnPointerUp({});
    }
    SUBCASE("hidden by its own tap")
    {
        button.Show(false);
    }
    test.Run(0.1);
    CHECK(depth() == 0);
}

TEST_CASE("Buttons: the icon takes the colour of a new theme at once")
{
    ButtonsTest test;
    UiBoardButton& button = test.View.EndTurnButton();
    button.Show(true);
    button.Enable(false);
    const engine::Colour newColour = engine::Colour::FromHex(0x123456);
    engine::ComponentType::Of(button)->Find("IconDisabledColour")->SetColour(button, newColour);
    dynamic_cast<engine::IRecoloured&>(button).OnRecoloured();
    CHECK(test.Find("EndTurnButton/Icon").Find<engine::Image>()->GetColour() == newColour);
    CHECK_FALSE(button.Interactable());
}

TEST_CASE("Buttons: the roll button is seen when the board has come to rest")
{
    ButtonsTest test;
    UiRollButton& roll = test.View.RollDicesButton();
    const auto& group = *roll.Owner().Find<engine::CanvasGroup>();
    int shown = 0;
    const auto onShown = roll.OnShown.Subscribe([&] { ++shown; });

    roll.Show(true);
    CHECK(roll.Interactable());
    test.Run(0.6);
    CHECK(group.Opacity() == 0);
    test.Run(0.05);
    CHECK(group.Opacity() == 1);
    CHECK(shown == 1);

    roll.Show(false);
    roll.Show(true);
    test.Run(0.3);
    roll.Show(false);
    test.Run(1);
    CHECK(shown == 1);
    CHECK_FALSE(roll.IsActive());
}

TEST_CASE("Buttons: undo counts what is left")
{
    struct Case
    {
        std::string_view Name;
        bool IsRewarded;
        bool HasAds;
        int Count;
        std::string_view Badge;
        bool IsBadgeShown;
        bool CostsVideo;
    };
    const Case cases[] = {
        {"not counted", false, true, 0, "+3", false, false},
        {"used up", true, true, 0, "+3", true, true},
        {"used up, without advertisements", true, false, 0, "+3", false, false},
        {"some left", true, true, 5, "5", true, false},
        {"more than there is room for", true, true, 150, "99", true, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        ButtonsTest test;
        test.Player.Params.SetUndoRewardedEnabled(c.IsRewarded);
        auto& settings = test.Player.Profile.GameSettings;
        settings.UndoCount = 1;
        UiUndoButton& undo = test.View.UndoButton();
        undo.Enable(true);
        undo.Show(true);
        settings.UndoCount = c.Count;
        settings.IsAdsEnabled = c.HasAds; // while it is seen
        CHECK(test.IsSeen("RewardedPlate") == c.CostsVideo);
        const auto isBadgeSeen = [&]
        { return test.Find("Badge").Find<engine::CanvasGroup>()->Opacity() > 0; };
        CHECK(test.Find("BadgeCount").Find<engine::Text>()->GetText() == c.Badge);
        CHECK(isBadgeSeen() == c.IsBadgeShown);
        undo.Show(false); // until the next turn
        CHECK(isBadgeSeen() == c.IsBadgeShown);
        test.Player.Profile.TutorialSettings.IsFirstOnboardingRound = true;
        undo.Show(false);
        CHECK_FALSE(isBadgeSeen());
    }
}

TEST_CASE("Buttons: autocomplete says what its next use costs")
{
    struct Case
    {
        std::string_view Name;
        bool HasAds;
        int Used;
        int Count;
        bool IsInProgress;
        std::string_view Counter; ///< or the sign in its place
    };
    const Case cases[] = {
        {"used up", true, 0, 0, false, "icon_video"},
        {"more than there is room for", true, 0, 150, false, "99"},
        {"paid for this game", true, 1, 7, false, "icon_infinity"},
        {"without advertisements", false, 0, 7, false, "icon_infinity"},
        {"at work", true, 1, 7, true, "icon_pause"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        ButtonsTest test;
        test.Player.Params.SetAutoCompleteRewardedEnabled(true);
        test.Player.Profile.GameSettings.AutoCompleteCount = c.Count;
        test.Player.Profile.LevelSettings.AutocompleteUsed = c.Used;
        UiAutocomplete& button = test.View.AutocompleteButton();
        button.Show(true);
        button.Enable(true);
        if (c.IsInProgress) test.Tap(button);
        test.Player.Profile.GameSettings.IsAdsEnabled = c.HasAds;
        const engine::Object& counter = test.Find("AutocompleteButton/Counter");
        const auto& sign = *test.Find("AutocompleteButton/Sign").Find<engine::Image>();
        CHECK((counter.IsActive() ? counter.Find<engine::Text>()->GetText() : sign.Sprite().Name()) ==
              c.Counter);
        CHECK(sign.Owner().IsActive() != counter.IsActive());
        CHECK(test.IsSeen("AutocompleteButton/Border") == c.IsInProgress);
    }
}

TEST_CASE("Buttons: autocomplete tells every change")
{
    ButtonsTest test;
    UiAutocomplete& button = test.View.AutocompleteButton();
    std::vector<bool> changes;
    const auto changed = button.OnAutocompleteChanged().Subscribe([&](bool is) { changes.push_back(is); });
    button.Show(true);
    button.Enable(true);
    test.Tap(button);
    CHECK(test.IsSeen("AutocompleteButton/PauseIcon"));
    button.SetIsInProgress(true);
    button.SetIsInProgress(false);
    test.Tap(button);
    CHECK(changes == std::vector{true, false, true});
}

} // namespace table
