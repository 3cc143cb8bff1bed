#include "ui/windows/WindowsManager.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/Input.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/AbstractWindowViewController.h"
#include "ui/windows/LoadingScreen.h"
#include "ui/windows/Transitions.h"

namespace ui
{

struct WindowsTestView : AbstractWindowView
{
};
struct WindowsTestOtherView : AbstractWindowView
{
};

/// Comes in and goes out in 0.25 s.
struct WindowsTestMotion : engine::Component, IShowAnimation, IHideAnimation
{
    void PlayShow(Action showLogic, Action onComplete) override
    {
        showLogic();
        Running = engine::Tween::Delay(0.25, std::move(onComplete)).TiedTo(*this);
    }
    void StopShow() override { Running.Kill(); }
    void PlayHide(Action hideLogic, Action onComplete) override
    {
        Running = engine::Tween::Delay(0.25,
            [hideLogic, onComplete]
            {
                hideLogic();
                onComplete();
            }).TiedTo(*this);
    }
    void StopHide() override { Running.Kill(); }
    engine::Tween Running;
};

namespace
{

/// What the hooks of all windows have told, and what they do next.
struct WindowsTestLog
{
    static inline std::string Calls;
    static inline std::function<void(IWindowsManager&)> OnHook;
    static std::string Take() { return std::exchange(Calls, {}); }
};

template <class View>
struct WindowsTestController : AbstractWindowController<View>
{
    void Note(std::string_view what)
    {
        WindowsTestLog::Calls += this->ScreenId() + "." + std::string(what) + " ";
        if (WindowsTestLog::OnHook) WindowsTestLog::OnHook(this->Manager());
    }
    void OnSubscribe() override { Note("on"); }
    void OnUnsubscribe() override { Note("off"); }
    void AfterShow() override { Note("shown"); }
    void AfterHide() override { Note("hidden"); }
};

struct WindowsTestMenu final : WindowsTestController<WindowsTestView>
{
    std::string ScreenId() const override { return "menu"; }
};
struct WindowsTestPage final : WindowsTestController<WindowsTestOtherView>, IOpen<int>
{
    std::string ScreenId() const override { return "page"; }
    void Open(const int& value) override { Value = value; }
    int Value = 0;
};

} // namespace

struct WindowsTestPopup final : AbstractWindowViewController
{
    std::string ScreenId() const override { return "popup"; }
    void OnSubscribe() override
    {
        WindowsTestLog::Calls += "popup.on ";
        if (WindowsTestLog::OnHook) WindowsTestLog::OnHook(Manager());
    }
    void OnUnsubscribe() override { WindowsTestLog::Calls += "popup.off "; }
};

} // namespace ui

template struct engine::Registered<ui::WindowsTestView>;
template struct engine::Registered<ui::WindowsTestOtherView>;
template struct engine::Registered<ui::WindowsTestMotion>;
template struct engine::Registered<ui::WindowsTestPopup>;

namespace ui
{

namespace
{

struct WindowsTest
{
    WindowsTest()
    {
        WindowsTestLog::OnHook = nullptr;
        const char* const frame = R"(<Object><Canvas/><TouchRaycaster/><TouchArea/><WindowsTestMotion/>{}
            <Object Name="Content"/>
            <Object Name="Dim" Active="false"><Image/></Object>
            <Object Name="Behind" Active="false"><Image/></Object>
            <Object Name="ContentDim"><CanvasGroup Opacity="0"/></Object>
            <Object Name="FullDim"><CanvasGroup Opacity="0"/></Object>
            <TransitionWindowBehaviour Content="Content" Blackout="Dim"/>
            <ModalWindowBehaviour Content="Content" ContentBlackout="ContentDim" FullBlackout="FullDim"
                Background="Behind"/></Object>)";
        const auto define = [&](const char* name, const char* tag)
        { engine::DefineTemplate(name, fmt::format(fmt::runtime(frame), tag)); };
        define("menu", "<WindowsTestView Orientation=\"Portrait\"/>");
        define("menu_wide", "<WindowsTestView Orientation=\"Landscape\"/>");
        define("page", "<WindowsTestOtherView IsOneOff=\"true\"/>");
        define("popup", "<WindowsTestPopup/>");
        define("loading", "<LoadingScreen/>");
        const DevicePrefabs prefabs{{"menu", "menu_wide", "page"}, {"popup", "loading"}, {}};
        engine::DefineTemplate("canvas", "<Object><CanvasScaler/><Canvas/><WindowsManager/></Object>");
        Manager = engine::MakeFromTemplate("canvas", Host.Make()).Find<WindowsManager>();
        Manager->Initialize({std::make_shared<UiSceneSettings>(prefabs, prefabs)}, nullptr);
        WindowsTestLog::Take();
    }
    ~WindowsTest() { WindowsTestLog::OnHook = nullptr; }

    void Rotate()
    {
        auto& screen = Host.Running.State<engine::Screen>();
        screen.Turn(
            screen.IsLandscape() ? engine::Orientation::Portrait : engine::Orientation::LandscapeLeft);
    }

    engine::TestHost Host;
    WindowsManager* Manager;
};

} // namespace

TEST_CASE("Windows: one covers another and comes back")
{
    WindowsTest test;
    auto& menu = test.Manager->Open<WindowsTestMenu>();
    CHECK(WindowsTestLog::Take().empty());
    test.Host.Run(0.3);
    CHECK(WindowsTestLog::Take() == "menu.shown menu.on ");

    auto& page = test.Manager->OpenWith<WindowsTestPage>(7);
    CHECK(page.Value == 7);
    CHECK(WindowsTestLog::Take() == "menu.off ");
    CHECK(page.IsShown() == false);
    CHECK(test.Manager->Back() == nullptr); // something moves
    test.Host.Run(0.6);
    CHECK(WindowsTestLog::Take() == "menu.hidden page.shown page.on ");

    CHECK(test.Manager->Back() == &menu);
    test.Host.Run(0.6);
    CHECK(WindowsTestLog::Take() == "page.off page.hidden menu.shown menu.on ");
    CHECK_FALSE(test.Manager->IsOpened<WindowsTestPage>());
}

TEST_CASE("Windows: a pop-up leaves the window below seen, without input")
{
    WindowsTest test;
    auto& menu = test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(0.3);
    WindowsTestLog::Take();
    auto& popup = test.Manager->Open<WindowsTestPopup>(true);
    CHECK(test.Manager->IsTopPopup());
    test.Host.Run(0.3);
    CHECK(WindowsTestLog::Take() == "menu.off menu.hidden popup.on ");
    CHECK(menu.IsShown());
    CHECK(popup.GetView()->SiblingIndex() > menu.GetView()->SiblingIndex());
    test.Manager->Back();
    test.Host.Run(0.3);
    CHECK(WindowsTestLog::Take() == "menu.shown popup.off menu.on ");
}

TEST_CASE("Windows: a sheet steps back for the one above, and comes forward however that one goes")
{
    WindowsTest test;
    auto& menu = test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(0.3);
    const engine::Object& sheet = *menu.GetView()->FindChild("Content");
    const auto* dim = menu.GetView()->FindChild("FullDim")->Find<engine::CanvasGroup>();
    test.Manager->Open<WindowsTestPopup>(
        std::make_shared<ModalWindowTransition>(VellTransitionType::Forward, ModalOpenType::New), true);
    test.Host.Run(0.4);
    CHECK(sheet.Place().Scale().X == 0.95f);
    CHECK(sheet.Place().AnchoredPosition().Y == doctest::Approx(12 / 0.95 + 0.025 * sheet.Place().Size().Y));
    CHECK(dim->Opacity() == 1);

    SUBCASE("with its own motion")
    {
        test.Manager->Back(
            std::make_shared<ModalWindowTransition>(VellTransitionType::Back, ModalOpenType::New));
    }
    SUBCASE("by the back key")
    {
        test.Manager->Back();
    }
    test.Host.Run(0.4);
    CHECK(sheet.Place().Scale().X == 1);
    CHECK(sheet.Place().AnchoredPosition() == engine::Vector2());
    CHECK(dim->Opacity() == 0);
}

TEST_CASE("Windows: what is closed while it comes in goes when it has come")
{
    WindowsTest test;
    test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(0.3);
    int closed = 0, closedAgain = 0;
    test.Manager->OpenWith<LoadingScreen>(Action([&] { ++closed; }));
    test.Host.Run(0.3);
    CHECK(test.Manager->Close<LoadingScreen>());
    CHECK(closed == 0);
    SUBCASE("by itself") {}
    SUBCASE("at once when it is opened again")
    {
        test.Manager->OpenWith<LoadingScreen>(Action([&] { ++closedAgain; }));
        CHECK(closed == 1);
        test.Host.Run(1);
        CHECK(test.Manager->IsOpened<LoadingScreen>());
        CHECK(closedAgain == 0);
        test.Manager->Close<LoadingScreen>();
    }
    test.Host.Run(1);
    CHECK(closed == 1);
    CHECK(test.Manager->GetTop()->ScreenId() == "menu");
    CHECK(test.Manager->GetTop()->IsSubscribed());
}

TEST_CASE("Windows: turning the device exchanges the view and leaves the window open")
{
    WindowsTest test;
    auto& menu = test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(0.3);
    const engine::Object* upright = menu.GetView();
    WindowsTestLog::Take();
    test.Rotate();
    CHECK(menu.GetView() != upright);
    CHECK(menu.GetView()->Name() == "menu_wide");
    CHECK_FALSE(upright->IsActive());
    CHECK(menu.IsSubscribed());
    CHECK(WindowsTestLog::Take() == "menu.off menu.hidden menu.shown menu.on ");
    test.Rotate();
    CHECK(menu.GetView() == upright);
}

TEST_CASE("Windows: whatever happens, the screen comes to rest in line with what is open")
{
    WindowsTest test;
    engine::Random random(22);
    int opened = 0, closed = 0, depth = 0;
    const auto transition = [&]() -> Transition
    {
        const auto type = VellTransitionType(random.Range(0, 2));
        switch (random.Range(0, 7))
        {
        case 0:
            return std::make_shared<VellTransitionWithFading>(type, VellTransitionDirection::FromRightToLeft);
        case 1:
            return std::make_shared<WindowSwipeTransitionBack>(VSwipeAnimationType::DownUp, 0.25f);
        case 2:
            return std::make_shared<ModalWindowTransition>(type, ModalOpenType::New);
        case 3:
            return std::make_shared<ModalWindowTransition>(type, ModalOpenType::Change);
        default:
            return nullptr;
        }
    };
    const auto step = [&](IWindowsManager& manager)
    {
        switch (random.Range(0, 14))
        {
        case 0:
            manager.Open<WindowsTestMenu>(transition());
            break;
        case 1:
            manager.OpenWith<WindowsTestPage>(random.Range(0, 9), transition());
            break;
        case 2:
        case 3:
            manager.Open<WindowsTestPopup>(transition(), true);
            break;
        case 4:
            // Already on top, it takes no other opener; a hook could bring it there inside the call.
            if (depth > 0 || (manager.GetTop() && manager.GetTop()->ScreenId() == "loading_screen")) break;
            {
                const auto opener = std::make_shared<int>();
                const int closedBefore = closed;
                manager.OpenWith<LoadingScreen>(Action([&closed, opener] { ++closed; }));
                // A hook may have brought it to the top inside the call: then it took nothing.
                if (opener.use_count() > 1 || closed > closedBefore) ++opened;
                break;
            }
        case 5:
        case 6:
            manager.Close<LoadingScreen>();
            break;
        case 7:
        case 8:
            manager.Back(transition());
            break;
        case 9:
            manager.Back(random.Range(1, 3));
            break;
        case 10:
            manager.Close<WindowsTestPopup>(random.Range(0, 2) == 0);
            break;
        case 11:
            manager.BackToSelectWindow<WindowsTestMenu>(transition());
            break;
        case 12:
            manager.CloseAll();
            break;
        case 13:
            test.Rotate();
            break;
        }
    };
    WindowsTestLog::OnHook = [&](IWindowsManager& manager)
    {
        if (depth > 0 || random.Range(0, 20) != 0) return;
        ++depth;
        step(manager);
        --depth;
    };
    constexpr int Steps = 100'000;
    for (int i = 0; i < Steps; ++i)
    {
        step(*test.Manager);
        test.Host.Frames(random.Range(0, 4) == 0 ? random.Range(1, 24) : 0);
        if (i % 50 != 0) continue;

        CAPTURE(i);
        const auto hook = std::exchange(WindowsTestLog::OnHook, nullptr);
        test.Host.Run(3);
        WindowsTestLog::OnHook = hook;
        WindowsTestLog::Take();
        test.Host.TakeErrors(); // going back to what isn't there is told
        REQUIRE_FALSE(test.Manager->IsMoving());
        IWindowController* top = test.Manager->GetTop();
        int subscribed = 0;
        for (const auto& child : test.Manager->Owner().Children())
        {
            if (!child->IsActive()) continue;
            REQUIRE(child->Place().AnchoredPosition() == engine::Vector2());
            auto* raycaster = child->Find<engine::TouchRaycaster>();
            subscribed += raycaster->IsEnabled();
            if (top && raycaster->IsEnabled()) REQUIRE(top->GetView() == child.get());
        }
        REQUIRE(test.Manager->Owner().Children().size() <= 5);
        const auto isSeen = [&](std::string_view name)
        {
            const engine::Object* view = test.Manager->Owner().FindChild(name);
            return view && view->IsActive();
        };
        const bool isMenuOpen = test.Manager->IsOpened<WindowsTestMenu>();
        const bool isPageOpen = test.Manager->IsOpened<WindowsTestPage>();
        const bool isLoadingOpen = test.Manager->IsOpened<LoadingScreen>();
        const int fullWindowsSeen = isSeen("menu") + isSeen("menu_wide") + isSeen("page") + isSeen("loading");
        if (isSeen("popup")) REQUIRE(test.Manager->IsOpened<WindowsTestPopup>());
        if (isSeen("page")) REQUIRE(isPageOpen);
        if (isSeen("menu") || isSeen("menu_wide")) REQUIRE(isMenuOpen);
        if (isSeen("loading")) REQUIRE(isLoadingOpen);
        if (!top) continue;
        REQUIRE((fullWindowsSeen > 0) == (isMenuOpen || isPageOpen || isLoadingOpen));
        REQUIRE(top->IsShown());
        REQUIRE(top->IsSubscribed());
        REQUIRE(top->GetView()->IsActive());
        REQUIRE(subscribed == 1);
        const engine::Object& view = *top->GetView();
        REQUIRE(view.FindChild("Content")->Place().AnchoredPosition() == engine::Vector2());
        REQUIRE(view.FindChild("Content")->Place().Scale() == engine::Vector3(1, 1, 1));
        REQUIRE_FALSE(view.FindChild("Dim")->IsActive());
        REQUIRE(view.FindChild("ContentDim")->Find<engine::CanvasGroup>()->Opacity() == 0);
        REQUIRE(view.FindChild("FullDim")->Find<engine::CanvasGroup>()->Opacity() == 0);
        for (const auto& child : test.Manager->Owner().Children())
            if (child->IsActive()) REQUIRE(child->SiblingIndex() <= top->GetView()->SiblingIndex());
    }
    WindowsTestLog::OnHook = nullptr;
    test.Manager->CloseAll();
    test.Host.Run(1);
    test.Host.TakeErrors();
    CHECK(closed == opened);
}

} // namespace ui
