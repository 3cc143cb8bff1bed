/*
 * Drives the kit's pop-ups, banner, toast, tab bar and loading screen on a test host, mostly by
 * cutting a motion short and checking where things come to rest. KitTest holds the host and a
 * canvas on which templates are made; tests of whole windows add a WindowsManager through
 * MakeWindows. Host.Run lets time pass between the steps. Callbacks append words to a string, so
 * one comparison checks what ran, how often and in which order.
 */
#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "ui/kit/BaseBanner.h"
#include "ui/kit/DefaultBannerAnimation.h"
#include "ui/kit/KitSceneSettings.h"
#include "ui/kit/SlidedPopUp.h"
#include "ui/kit/TabBarController.h"
#include "ui/kit/ToastController.h"
#include "ui/kit/VellPopup.h"
#include "ui/kit/VellPopupAnimation.h"
#include "ui/windows/VellLoadingScreen.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

// Notes the sounds and steps that the pop-up asks for, and opens up Snap so that a test can jump
// to a page.
struct KitTestPages final : SlidedPopUp<PagesSettings>
{
    std::string ScreenId() const override { return "pages"; }
    void RequestButtonSound() override { Calls += "sound "; }
    // Step 2 coming from 1 is noted as "2<1 ".
    void SendOnBoardingStep(int step, int from) override { Calls += fmt::format("{}<{} ", step, from); }
    using SlidedPopUpBase::Snap;
    std::string Calls;
};

struct KitTestCover final : AbstractWindowViewController
{
    std::string ScreenId() const override { return "cover"; }
};

namespace
{

struct KitTestBanner final : BaseBanner<engine::Component>
{
    // The banner is its own view. HasView is thus true after Initialize, and Hide goes through
    // SetBannerState instead of just noting the state.
    void OnInitialize() override { SetBannerView(this); }
    void OnBecomeVisible() override { Calls += "seen "; }
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void OnFocused() override { Calls += "focused "; }
    // Reached from Show through OnShow; animated, as that is the default.
    void UpdateBannerState() override { SetBannerState(BannerState::Active); }
    std::string Calls;
};

struct KitTest
{
    explicit KitTest(const engine::Device& device = engine::Device::Phone())
    {
        // The device is set before the canvas is made, so that nothing is laid out for another
        // screen first.
        Host.Running.State<engine::Screen>().SetModel(device);
        engine::DefineTemplate("kit_test", "<Object><CanvasScaler/><Canvas/></Object>");
        Canvas = &engine::MakeFromTemplate("kit_test", *Host.Running.Scenes().Find());
    }

    engine::Object& Make(const char* name) { return engine::MakeFromTemplate(name, *Canvas); }

    WindowsManager& MakeWindows(WindowsManager::Settings settings)
    {
        engine::DefineTemplate("kit_test_windows", "<Object><WindowsManager/></Object>");
        auto& windows = *Make("kit_test_windows").Find<WindowsManager>();
        windows.Initialize(std::move(settings), nullptr);
        return windows;
    }

    engine::TestHost Host;
    // Not owned: it lives in the scene of the host.
    engine::Object* Canvas;
};

} // namespace

TEST_CASE("VellPopupAnimation: however it is cut short, the pop-up rests as it was drawn")
{
    KitTest test;
    engine::Object& popup = test.Make("kit/popup");
    auto& animation = *popup.Find<VellPopupAnimation>();
    const auto& backdrop = *popup.FindChild("Backdrop")->Find<engine::Graphic>();
    const auto& card = *popup.FindChild("Card")->Find<engine::CanvasGroup>();
    // Read before PlayShow, which sets the alpha to 0 at once.
    const float resting = backdrop.GetColour().A;
    std::string calls;
    // `call` is captured by value because the returned lambda outlives the parameter; `calls` is
    // shared by all of them.
    const auto note = [&](const char* call) { return [&calls, call] { calls += call; }; };
    const auto hide = [&] { popup.SetActive(false); };

    animation.PlayShow(note("show "), note("shown "));
    CHECK(backdrop.GetColour().A == 0);
    // The first callback runs inside PlayShow, the second not before the motion ends.
    CHECK(calls == "show ");
    SUBCASE("seen to its end")
    {
        test.Host.Run(0.5);
        CHECK(calls == "show shown ");
    }
    SUBCASE("stopped by a turn of the device")
    {
        animation.StopShow();
    }
    SUBCASE("closed while it comes in")
    {
        test.Host.Run(0.1);
        // The fade is still under way here. Hiding must go on from this alpha; a jump to the
        // resting one would be seen as a flash.
        const float found = backdrop.GetColour().A;
        animation.PlayHide(hide, note("hidden "));
        test.Host.Frames(1);
        CHECK(backdrop.GetColour().A <= found);
        test.Host.Run(0.3);
        // "shown" is missing: a show that is cut short by a hide never reports its end.
        CHECK(calls == "show hidden ");
    }
    SUBCASE("switched off while it comes in")
    {
        // No hide is played here, the object just goes inactive in mid-motion. The checks at the
        // end must hold all the same.
        test.Host.Run(0.1);
        hide();
    }
    SUBCASE("closed and opened at once")
    {
        test.Host.Run(0.5);
        animation.PlayHide(hide, note("hidden "));
        test.Host.Run(0.1);
        // The hide is 0.1 seconds old, so its callback hasn't switched the pop-up off, and the new
        // show starts from half-faded values.
        animation.StopHide();
        animation.PlayShow([&] { popup.SetActive(true); }, {});
    }
    // Time for a show begun in the last case to end; the three checks below hold for every case.
    test.Host.Run(0.5);
    CHECK(backdrop.GetColour().A == resting);
    CHECK(card.Opacity() == 1);
    CHECK(card.Place().Scale() == engine::Vector3(1, 1, 1));
}

TEST_CASE("VellPopup: a message, its answers, and what covers it")
{
    KitTest test;
    engine::DefineTemplate("kit_test_cover", "<Object><KitTestCover/></Object>");
    WindowsManager& windows = test.MakeWindows({KitSceneSettings(),
        std::make_shared<UiSceneSettings>(DevicePrefabs{{}, {"kit_test_cover"}, {}}, DevicePrefabs())});
    std::string calls;
    const auto button = [&](const char* call) {
        return VellPopupButtonData{"key", [&calls, call] { calls += call; }};
    };
    // The reference is used throughout: opening this controller again gives the same object with
    // new data, so `popup` may later answer as "news".
    auto& popup = windows.OpenWith<VellPopupController>(
        VellPopupData{.ScreenId = "question", .Button1Data = button("yes "), .Button2Data = button("no ")},
        true);
    test.Host.Run(0.5);
    const auto find = [&](const char* name) -> engine::Object& { return *popup.GetView()->FindChild(name); };
    const auto tap = [&](const char* name) { find(name).Find<engine::Button>()->Click(); };
    tap("FirstButton");
    tap("SecondButton");
    // OnEscape returns an action, hence the second brackets. The data name no click for the back
    // key, and it answers like the first button.
    windows.OnEscape()();
    CHECK(calls == "yes no yes ");
    CHECK(popup.ScreenId() == "question");

    SUBCASE("covered by a window, it is there again afterwards")
    {
        windows.Open<KitTestCover>();
        test.Host.Run(0.5);
        // A covered pop-up has an empty id; it gets its own back when it is uncovered.
        CHECK(popup.ScreenId().empty());
        windows.Back();
        test.Host.Run(0.5);
        CHECK(popup.ScreenId() == "question");
        // Emptied so that the tap below alone is counted: it must still reach the answer given at
        // the first opening.
        calls.clear();
        tap("SecondButton");
        CHECK(calls == "no ");
    }
    // doctest tells subcases apart by name as well as by place, so each turn of the loop is a case
    // with its own run of the test.
    for (const bool isCoveredByPopup : {false, true})
        SUBCASE(
            isCoveredByPopup ? "another message above a pop-up over it" : "another message above a window")
        {
            const VellPopupData news{.TitleKey = "news", .ScreenId = "news", .Button1Data = button("ok ")};
            windows.Open<KitTestCover>(isCoveredByPopup);
            test.Host.Run(0.5);
            // The stack is now question, cover, news, with the same controller at its bottom and
            // its top.
            windows.OpenWith<VellPopupController>(news, true);
            test.Host.Run(0.5);
            CHECK(popup.ScreenId() == "news");
            CHECK_FALSE(find("SecondButton").IsActive());
            // Closes news and cover together. The question must then have its own data again: its
            // id, its second button and the answer "yes".
            windows.Back(2);
            test.Host.Run(1);
            CHECK(popup.ScreenId() == "question");
            CHECK(find("SecondButton").IsActive());
            calls.clear();
            tap("FirstButton");
            CHECK(calls == "yes ");
        }
    SUBCASE("opened anew with one button")
    {
        windows.Back();
        test.Host.Run(0.5);
        CHECK(popup.ScreenId().empty());
        calls.clear();
        windows.OpenWith<VellPopupController>(
            VellPopupData{.ScreenId = "news", .Button1Data = button("ok "), .BackButtonClick = Action()},
            true);
        test.Host.Run(0.5);
        CHECK(popup.ScreenId() == "news");
        CHECK_FALSE(find("SecondButton").IsActive());
        // Without a neighbour the button fills the card between its margins: 327 less 20 on each
        // side.
        CHECK(find("FirstButton").Place().Size().X == 287);
        tap("FirstButton");
        CHECK(calls == "ok ");
    }
}

TEST_CASE("VellLoadingScreen: its opener hears of its end once, however early that comes")
{
    KitTest test;
    engine::DefineTemplate("kit_test_cover", "<Object><KitTestCover/></Object>");
    engine::DefineTemplate("kit_test_loading",
        "<Object><VellLoadingScreenView/><Object Name='BackButton'>"
        "<Button/></Object><Object Name='Canvas'><Canvas/></Object></Object>");
    WindowsManager& windows = test.MakeWindows({std::make_shared<UiSceneSettings>(
        DevicePrefabs{{"kit_test_loading"}, {"kit_test_cover"}, {}}, DevicePrefabs())});
    // Gives the loading screen a window to lie on and to go back to.
    windows.Open<KitTestCover>();
    test.Host.Run(0.5);
    int closed = 0;
    const auto open = [&]
    { windows.OpenWith<VellLoadingScreenController>(VellLoadingScreenData{.OnClose = [&] { ++closed; }}); };
    // Closed at once, after 0.05 seconds, and after a full second.
    for (const double seen : {0., 0.05, 1.})
    {
        // The turns of this loop aren't subcases, so a failure has to name its moment itself.
        CAPTURE(seen);
        closed = 0;
        open();
        test.Host.Run(seen);
        windows.Close<VellLoadingScreenController>();
        // Leaves time for a late second call, which would make the count 2.
        test.Host.Run(1);
        CHECK(closed == 1);
        // The count isn't reset: 2 means once for Close and once for Back.
        open();
        test.Host.Run(seen);
        windows.Back(1);
        test.Host.Run(1);
        CHECK(closed == 2);
    }
}

TEST_CASE("VellPopup: the card grows with its text")
{
    KitTest test;
    engine::Object& popup = test.Make("kit/message_popup");
    const auto height = [&]
    {
        // The card gets its new height from the layout pass, so it has to run before the height is
        // read.
        engine::UpdateLayouts();
        return popup.FindChild("Card")->Place().Size().Y;
    };
    CHECK(height() == 226);
    auto& text = *popup.FindChild("Text")->Find<engine::Text>();
    text.SetText(std::string(400, 'm'));
    // Of the first 226, the text took 64. The other 162 stay, and the new text adds its height at
    // a width of 287: 200 would give 362.
    CHECK(height() == doctest::Approx(226 - 64 + text.PreferredSize(287).Y));
    // Makes sure that the text really needed more room; the check above would also hold for a
    // short one.
    CHECK(height() > 300);
}

TEST_CASE("VellPopup: the card is narrower where it lacks room")
{
    KitTest test;
    engine::Object& popup = test.Make("kit/message_popup");
    const auto widthIn = [&](float room)
    {
        popup.FindChild("Sheet")->Place().SetSize({room, 667});
        // Shown again after each resize and without animation, so that the width read below is the
        // final one.
        popup.Find<VellPopupView>()->Show(false, {});
        engine::UpdateLayouts();
        return popup.FindChild("Card")->Place().Size().X;
    };
    CHECK(widthIn(367) == 327); // 20 on each side
    // The wide card needs 327 + 2 * 20 = 367. With one less it drops to 251 in a single step
    // instead of shrinking by one.
    CHECK(widthIn(366) == 251);
    // The narrow card keeps the same margins: 251 - 2 * 20.
    CHECK(popup.FindChild("Text")->Place().Size().X == 211);
}

TEST_CASE("Banner: comes and goes, and a motion cut short still tells its end")
{
    KitTest test;
    engine::Object& object = test.Canvas->AddChild("Banner");
    // Added before Initialize, because the default animation looks for a group once, in its
    // constructor.
    object.Add<engine::CanvasGroup>();
    auto& banner = object.Add<KitTestBanner>();
    const auto note = [&](const char* call) { return [&banner, call] { banner.Calls += call; }; };
    banner.Initialize();
    // Leaves the object inactive, without which the next Active would be complete at once instead
    // of animated.
    banner.Hide();
    CHECK_FALSE(object.IsActive());

    banner.SetBannerState(BannerState::Active, true, note("shown "));
    // The state is the one it has, so SetBannerState returns early and drops this callback.
    banner.SetBannerState(BannerState::Active, true, note("never "));
    test.Host.Run(0.4);
    // Half of the 0.8 seconds: on its way from 1.3 to 1 the scale is at about 1.15.
    CHECK(object.Place().Scale().X > 1);
    // Begin first brings the show to its end. "shown" is noted and the scale is 1 before this call
    // returns, while the fade has only begun.
    banner.SetBannerState(BannerState::Hidden, true, note("hidden "));
    CHECK(banner.Calls == "shown ");
    CHECK(object.Place().Scale().X == 1);
    test.Host.Run(0.9);
    CHECK(banner.Calls == "shown hidden ");
    CHECK_FALSE(object.IsActive());

    // Loading is stored and nothing else: no motion, no callback, and the object stays hidden.
    banner.SetBannerState(BannerState::Loading, true, note("never "));
    CHECK_FALSE(object.IsActive());
    // The state is Loading now, so None isn't taken for a repeat and reaches the throw; the state
    // stays as it was.
    CHECK_THROWS_AS(banner.SetBannerState(BannerState::None), std::out_of_range);
    // Show marks the banner as shown before the animation switches the object on, so OnEnabled
    // reports "seen". The earlier SetBannerState had no Show before it and reported nothing.
    banner.Show();
    test.Host.Run(0.9);
    CHECK(object.Find<engine::CanvasGroup>()->Opacity() == 1);
    CHECK(banner.Calls == "shown hidden seen ");
}

TEST_CASE("DefaultBannerAnimation: one view fades into another")
{
    KitTest test;
    engine::Object& banner = test.Canvas->AddChild("Banner");
    const auto& group = banner.Add<engine::CanvasGroup>();
    engine::Object &old = banner.AddChild("Old"), &fresh = banner.AddChild("Fresh");
    fresh.SetActive(false);
    DefaultBannerAnimation animation(banner);
    std::string calls;
    const auto change = [&]
    {
        animation.ChangeView(
            old, fresh, [&] { calls += "changed "; }, [&] { calls += "over "; });
    };
    change();
    // The first fade takes 0.8 seconds, and the views change places at its end, so the old one
    // must still be there.
    test.Host.Run(0.7);
    CHECK(old.IsActive());
    CHECK(group.Opacity() < 0.5f);
    SUBCASE("seen to its end")
    {
        // At 0.9 seconds the views have changed and the second fade is under way; both take 1.6 in
        // all.
        test.Host.Run(0.2);
        CHECK(calls == "changed ");
        test.Host.Run(0.8);
    }
    SUBCASE("cut short")
    {
        // Ends both fades at once, and the change between them must still take place.
        animation.DoFinalize();
    }
    CHECK(calls == "changed over ");
    CHECK(fresh.IsActive());
    CHECK_FALSE(old.IsActive());
    CHECK(group.Opacity() == 1);
    // The new view is already up, so the end is reported within the call and "changed " isn't
    // added again.
    change();
    CHECK(calls == "changed over over ");
}

TEST_CASE("Toast: always returns to its place")
{
    KitTest test;
    engine::Object& object = test.Make("kit/toast");
    auto& toast = *object.Find<ToastController>();
    // Not zero, so that a toast which falls back to the origin is noticed.
    const engine::Vector2 place{0, -60};
    object.Place().SetAnchoredPosition(place);
    toast.OnInit({"Offline", "Try again"});
    const auto& group = *object.Find<engine::CanvasGroup>();

    toast.PlayShow();
    SUBCASE("shown, hidden and initialised anew")
    {
        test.Host.Run(0.4);
        CHECK(object.Place().AnchoredPosition() == place);
        toast.PlayHide();
        test.Host.Run(0.4);
        CHECK_FALSE(object.IsActive());
    }
    SUBCASE("hidden while it comes in, without a flash")
    {
        test.Host.Run(0.1);
        const float opacity = group.Opacity();
        // Must go on from the opacity just read, as with the pop-up.
        toast.PlayHide();
        test.Host.Frames(1);
        CHECK(group.Opacity() <= opacity);
    }
    SUBCASE("shown again by who hears of its end")
    {
        // Without animation the callback runs inside PlayHide and shows the toast again. The toast
        // must be switched off before that call, or it would undo the new show.
        toast.PlayHide([&] { toast.PlayShow({}, false); }, false);
        CHECK(object.IsActive());
    }
    // The hide of the second case may still be under way here; its half-way position must not be
    // taken for the toast's place.
    toast.OnInit({"Offline", "Try again"});
    toast.PlayShow();
    test.Host.Run(0.4);
    CHECK(object.Place().AnchoredPosition() == place);
    CHECK(group.Opacity() == 1);
}

TEST_CASE("Toast: the card grows with its texts")
{
    KitTest test;
    engine::Object& object = test.Make("kit/toast");
    auto& toast = *object.Find<ToastController>();
    toast.OnInit({"Offline", "Try again"});
    toast.PlayShow({}, false);
    CHECK(object.Place().Size().Y == 90);
    toast.OnLanguageChange("Offline", std::string(300, 'm'));
    const float title = object.FindChild("Title")->Place().Size().Y;
    const float description = object.FindChild("Description")->Place().Size().Y;
    CHECK(description > 100);
    // The card adds 28 to the heights of its two texts: 20 and 120 would give 168.
    CHECK(object.Place().Size().Y == doctest::Approx(title + description + 28));
}

TEST_CASE("TabBar: one active tab, silent when it is tapped again")
{
    KitTest test;
    engine::Object& object = test.Make("kit/tab_bar");
    auto& bar = *object.Find<TabBarController>();
    using enum TabBarButtonType;
    bar.SetButtons({Main, DailyChallenge}, Main);
    bar.Show();
    std::string calls;
    bar.Subscribe([&](TabBarButtonType type) { calls += type == Main ? "main " : "daily "; },
        [&] { calls += "sound "; });
    const auto tap = [&](const char* tab) { object.FindChild(tab)->Find<engine::Button>()->Click(); };
    tap("MainTab");
    tap("DailyChallengeTab");
    tap("DailyChallengeTab");
    // Main is active from the start, so its tap is reported without a sound. The first tap on the
    // other tab sounds, the second doesn't, yet both are reported.
    CHECK(calls == "main sound daily daily ");
    CHECK_FALSE(object.FindChild("MainTab")->Find<TabBarButton>()->State());
    CHECK(object.FindChild("DailyChallengeTab")->Find<TabBarButton>()->State());

    const engine::Object* const kept = object.FindChild("MainTab");
    bar.SetButtons({Main, DailyChallenge}, Main);
    // The same address: a tab whose type stays in the list is kept, not made again.
    CHECK(object.FindChild("MainTab") == kept);
    // Main is named as active but isn't among the buttons. The tab that is left isn't active
    // either, so the tap below sounds, and the earlier subscription still hears it.
    bar.SetButtons({DailyChallenge}, Main);
    CHECK(object.FindChild("MainTab") == nullptr);
    tap("DailyChallengeTab");
    CHECK(calls == "main sound daily daily sound daily ");
}

TEST_CASE("TabBar: icon and text stay inside their tab")
{
    KitTest test(engine::Device::Tablet());
    engine::Object& object = test.Make("kit/tab_bar");
    auto& bar = *object.Find<TabBarController>();
    bar.SetButtons({TabBarButtonType::Main, TabBarButtonType::DailyChallenge}, TabBarButtonType::Main);
    object.Place().SetSize({500, 50});
    bar.Show();
    engine::Object& tab = *object.FindChild("DailyChallengeTab");
    // Two tabs of 200 don't fill the bar: 100 of its 500 are left over.
    CHECK(tab.Place().Size().X == 200);
    CHECK(tab.Place().AnchoredPosition().X == 250);

    tab.FindChild("Label")->Find<engine::Text>()->SetText(std::string(100, 'm'));
    bar.Subscribe({}, {}); // as when a window that covered it has changed the language
    // The left edge within the tab: where the pivot is, plus where the rectangle starts from it.
    // With a centred pivot at 30 and a width of 44 that is 30 - 22 = 8.
    const auto left = [](const engine::Object& part)
    { return part.Place().LocalPosition().X + part.Place().OwnRect().X; };
    const engine::Object &icon = *tab.FindChild("Icon"), &label = *tab.FindChild("Label");
    CHECK(left(icon) == doctest::Approx(8));
    // The right edge stays 8 inside the tab, however long the text.
    CHECK(left(label) + label.Place().Size().X == doctest::Approx(200 - 8));
}

TEST_CASE("SlidedPopUp: pages are turned by button, finger and back key")
{
    KitTest test;
    // The width of a page is the step of the strip: the second page rests at -311, the third at
    // -622.
    engine::DefineTemplate("kit_test_page", "<Object Size='311 250'/>");
    engine::DefineTemplate("kit_test_pages",
        "<Object Template='kit/paged_popup'><KitTestPages ActiveButton='NextButton' "
        "NextText='NextButton/Label' "
        "OkText='OkLabel'/></Object>");
    WindowsManager& windows = test.MakeWindows(
        {std::make_shared<UiSceneSettings>(DevicePrefabs{{}, {"kit_test_pages"}, {}}, DevicePrefabs())});
    // Opens the pop-up with one page for each id and waits until it has come in.
    const auto open = [&](std::initializer_list<int> ids) -> KitTestPages&
    {
        auto pages = std::make_shared<SlidedPages>();
        for (const int id : ids)
            pages->Pages.push_back({id, "kit_test_page"});
        auto& window = windows.OpenWith<KitTestPages>(PagesSettings{pages}, true);
        test.Host.Run(0.5);
        return window;
    };
    KitTestPages& pages = open({1, 2, 3});
    // Searches below the window of the first opening. The cases that open it again rely on getting
    // that same object.
    const auto find = [&](const char* name) -> engine::Object& { return *pages.Owner().FindChild(name); };
    const auto tap = [&] { find("NextButton").Find<engine::Button>()->Click(); };
    const auto stripX = [&] { return find("Strip").Place().AnchoredPosition().X; };

    SUBCASE("one after the other, however quickly it is tapped")
    {
        // No time passes between the taps. The first starts to turn the page, and the others are
        // ignored until it has arrived.
        for (int i = 0; i < 3; ++i)
            tap();
        CHECK(pages.Calls == "sound 2<1 ");
        test.Host.Run(0.4);
        for (int i = 0; i < 3; ++i)
            tap();
        CHECK(pages.Calls == "sound 2<1 sound 3<2 ");
        test.Host.Run(0.4);
        CHECK(stripX() == -2 * 311);
        // The last page has its own label on the button.
        CHECK(find("OkLabel").IsActive());
        // Here the back key turns one page back and leaves the window open.
        windows.OnEscape()();
        test.Host.Run(0.4);
        CHECK(stripX() == -311);
        // Forward to the last page again, from which the next tap closes the window.
        tap();
        test.Host.Run(0.4);
        tap();
        test.Host.Run(0.5);
        CHECK(windows.GetTop() == nullptr);
    }
    SUBCASE("at once to the last page, from which the button closes")
    {
        // Snap counts from 0, so 2 is the page with id 3. The strip is there at once, without a
        // sound, and the step names that page on both sides.
        pages.Snap(2);
        CHECK(stripX() == -2 * 311);
        CHECK(pages.Calls == "3<3 ");
        tap();
        test.Host.Run(0.5);
        CHECK(windows.GetTop() == nullptr);
    }
    SUBCASE("a finger that stops a page lets it go on")
    {
        auto& scroll = *find("Pages").Find<engine::ScrollView>();
        tap();
        test.Host.Run(0.1);
        const float stopped = stripX();
        // The finger holds the strip where it is; the 0.4 seconds that follow would otherwise have
        // finished the turn.
        scroll.OnBeginDrag({});
        test.Host.Run(0.4);
        CHECK(stripX() == stopped);
        // Let go without having been moved, the strip goes on to the second page instead of back
        // to the first.
        scroll.OnEndDrag({});
        test.Host.Run(0.4);
        CHECK(stripX() == -311);
    }
    SUBCASE("opened anew, it keeps the pages that recur, in the new order")
    {
        // The page with id 2, remembered by its address to tell a kept page from a new one.
        const engine::Object* const second = find("Strip").Children()[1].get();
        windows.Back();
        test.Host.Run(0.5);
        // Pages 1 and 3 go and page 4 is new, but it comes first, so the kept page must lie after
        // it.
        open({4, 2});
        CHECK(find("Strip").Children().size() == 2);
        CHECK(find("Strip").Children()[1].get() == second);
        // The order of the children isn't enough; the page must also be placed to the right of the
        // new one.
        CHECK(second->Place().LocalPosition().X > find("Strip").Children()[0]->Place().LocalPosition().X);
    }
    SUBCASE("one page closes at once, without dots")
    {
        windows.Back();
        test.Host.Run(0.5);
        // The only page is also the last, so a single tap closes the window.
        open({1});
        CHECK_FALSE(find("Dots").IsActive());
        tap();
        test.Host.Run(0.5);
        CHECK(windows.GetTop() == nullptr);
    }
}

} // namespace ui

// The templates above name both window types as elements, so each is registered.
template struct engine::Registered<ui::KitTestPages>;
template struct engine::Registered<ui::KitTestCover>;
