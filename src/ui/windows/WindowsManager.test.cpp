#include "engine/canvas/FadingPainter.h"
#include "engine/input/Input.h"
#include "ui/windows/TestWindows.h"
#include "ui/windows/Transitions.h"

template struct engine::Registered<ui::WindowsTestView>;
template struct engine::Registered<ui::WindowsTestOtherView>;
template struct engine::Registered<ui::WindowsTestEventView>;
template struct engine::Registered<ui::WindowsTestMotion>;
template struct engine::Registered<ui::WindowsTestPopup>;
template struct engine::Registered<ui::WindowsTestCard>;

namespace ui
{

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
    bool& isFadeWanted = test.Host.Running.State<engine::PictureFade>().IsWanted;
    CHECK(std::exchange(isFadeWanted, false));
    auto& popup = test.Manager->Open<WindowsTestPopup>(true);
    CHECK(test.Manager->IsTopPopup());
    test.Host.Run(0.3);
    CHECK_FALSE(isFadeWanted);
    CHECK(WindowsTestLog::Take() == "menu.off menu.hidden popup.on ");
    CHECK(menu.IsShown());
    CHECK(popup.GetView()->SiblingIndex() > menu.GetView()->SiblingIndex());
    test.Manager->Back();
    test.Host.Run(0.3);
    CHECK(WindowsTestLog::Take() == "menu.shown popup.off menu.on ");
}

TEST_CASE("Windows: closing all leaves nothing of what lay under a window that closed alone")
{
    WindowsTest test;
    const auto& menu = test.Manager->Open<WindowsTestMenu>();
    test.Manager->Open<WindowsTestPopup>(true);
    test.Host.Run(0.6);
    test.Manager->CloseTopmost(false);
    test.Host.Run(0.3);
    CHECK(menu.IsShown());
    test.Manager->CloseAll();
    CHECK_FALSE(menu.IsShown());
    CHECK_FALSE(test.Manager->IsOpened<WindowsTestMenu>());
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
    int depth = 0;
    std::vector<std::shared_ptr<int>> openers;
    bool hasPackage = true;
    int removals = 0;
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
    const auto openOfPackage = [&](const Action& open)
    {
        if (!hasPackage) return;
        const int before = removals;
        try
        {
            open();
        }
        catch (const std::runtime_error&)
        {
            REQUIRE(removals > before); // by a hook, inside the call
        }
    };
    const auto step = [&](IWindowsManager& manager)
    {
        switch (random.Range(0, 21))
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
                const auto told = std::make_shared<int>();
                manager.OpenWith<LoadingScreen>(Action([told] { ++*told; }));
                if (told.use_count() > 1 || *told > 0) openers.push_back(told);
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
        case 14:
            openOfPackage([&] { manager.Open<WindowsTestEvent>(transition()); });
            break;
        case 15:
            openOfPackage(
                [&] { manager.OpenWith<WindowsTestCard>(std::string("data"), transition(), true); });
            break;
        case 16:
            hasPackage = false;
            ++removals;
            manager.RemoveSceneSettings(*test.Package);
            break;
        case 17:
            hasPackage = true;
            manager.AddUiSceneSettings(test.Package);
            break;
        case 18:
            if (random.Range(0, 4) == 0) manager.Unload();
            break;
        case 19:
            manager.BackToSelectWindow<WindowsTestEvent>(transition());
            break;
        case 20:
            test.Begin();
            hasPackage = true;
            if (random.Range(0, 2) == 0) manager.Open<WindowsTestMenu>(transition());
            break;
        }
    };
    WindowsTestLog::OnHook = [&](IWindowsManager& manager, std::string_view)
    {
        if (random.Range(0, 200) == 0) throw std::runtime_error("A hook fails");
        if (depth > 1 || random.Range(0, 10) != 0) return;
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
        REQUIRE(test.Manager->Owner().Children().size() <= 7);
        const auto isSeen = [&](std::string_view name)
        {
            const engine::Object* view = test.Manager->Owner().FindChild(name);
            return view && view->IsActive();
        };
        const bool isMenuOpen = test.Manager->IsOpened<WindowsTestMenu>();
        const bool isPageOpen = test.Manager->IsOpened<WindowsTestPage>();
        const bool isLoadingOpen = test.Manager->IsOpened<LoadingScreen>();
        const bool isEventOpen = test.Manager->IsOpened<WindowsTestEvent>();
        const int fullWindowsSeen =
            isSeen("menu") + isSeen("menu_wide") + isSeen("page") + isSeen("loading") + isSeen("event");
        if (isSeen("event")) REQUIRE(isEventOpen);
        if (isSeen("card")) REQUIRE(test.Manager->IsOpened<WindowsTestCard>());
        if (!hasPackage)
            for (const char* name : {"event", "card"})
                REQUIRE_FALSE(test.Manager->Owner().FindChild(name));
        if (isSeen("popup")) REQUIRE(test.Manager->IsOpened<WindowsTestPopup>());
        if (isSeen("page")) REQUIRE(isPageOpen);
        if (isSeen("menu") || isSeen("menu_wide")) REQUIRE(isMenuOpen);
        if (isSeen("loading")) REQUIRE(isLoadingOpen);
        if (!top) continue;
        REQUIRE((fullWindowsSeen > 0) == (isMenuOpen || isPageOpen || isLoadingOpen || isEventOpen));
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
    CHECK(openers.size() > 100);
    CHECK(std::ranges::all_of(openers, [](const auto& told) { return *told == 1; }));
}

} // namespace ui
