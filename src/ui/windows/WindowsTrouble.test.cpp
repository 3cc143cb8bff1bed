/*
 * Brings the window manager into awkward moments and checks that it comes out of them in order:
 * windows that open others while all are unloaded, a package that goes, hooks and transitions that
 * throw, windows closed by their own hooks. Test cases build a WindowsTest, open windows through
 * its Manager and let its Host run. Many of them interfere through WindowsTestLog::OnHook, which
 * is given hook names such as "page.off". Errors gather in the host until TakeErrors fetches them,
 * and CheckIsOnTop says what a settled manager looks like.
 */
#include "engine/input/Input.h"
#include "ui/windows/TestWindows.h"
#include "ui/windows/Transitions.h"

namespace ui
{

namespace
{

/// The only one with input, and seen.
void CheckIsOnTop(WindowsTest& test, std::string_view screenId)
{
    // Comes first because callers check right after Open or Back, when a window may still be on
    // its way.
    test.Host.Run(1);
    const IWindowController* top = test.Manager->GetTop();
    // Ends the test case on null, as the checks below go through the pointer.
    REQUIRE(top);
    CHECK(top->ScreenId() == screenId);
    CHECK(top->IsSubscribed());
    CHECK(top->GetView()->IsActive());
    CHECK(top->GetView()->Find<engine::TouchRaycaster>()->IsEnabled());
    CHECK_FALSE(test.Manager->IsMoving());
}

} // namespace

// Three openers, each with Unload and with a destroyed owner, make six runs. The opener answers
// the closing of a window by opening another; once Unload is through, neither a top window nor a
// child of the owner may be left.
TEST_CASE("Windows: what is opened while all are unloaded goes too")
{
    enum class Opener
    {
        CloseAction,
        EndlessCloseAction,
        Listener,
    };
    for (const Opener opener : {Opener::CloseAction, Opener::EndlessCloseAction, Opener::Listener})
        for (const bool withScene : {false, true})
        {
            CAPTURE(int(opener));
            CAPTURE(withScene);
            WindowsTest test;
            WindowsManager& manager = *test.Manager;
            int closed = 0;
            Action closeAction;
            // Declared empty first, because the lambda hands itself on: in the endless case each
            // loading screen that closes asks for another with the same action.
            closeAction = [&]
            {
                ++closed;
                if (opener == Opener::CloseAction) manager.Open<WindowsTestPage>();
                if (opener == Opener::EndlessCloseAction) manager.OpenWith<LoadingScreen>(closeAction);
            };
            const auto listener = manager.WindowClosed().Subscribe(
                [&](IWindowController& window)
                {
                    // The page is left out, or the one opened here would ask for another when it
                    // closes, and this opener would have no end either.
                    if (opener == Opener::Listener && window.ScreenId() != "page")
                        manager.Open<WindowsTestPage>().GetView()->SetActive(true);
                });
            manager.Open<WindowsTestMenu>();
            manager.OpenWith<LoadingScreen>(closeAction);
            test.Host.Run(1);
            if (withScene)
            {
                // The owner goes without a call of Unload here. No check follows, so these runs
                // pass when nothing throws or crashes.
                manager.Owner().Destroy();
                test.Host.Frames();
                continue;
            }

            manager.Unload();
            test.Host.Frames();
            CHECK(manager.GetTop() == nullptr);
            CHECK(manager.Owner().Children().empty());
            // Not exactly one, since the endless action passes itself on and may be counted more
            // often.
            CHECK(closed >= 1);
            // Who would go on for ever is stopped, and told.
            CHECK(test.Host.TakeErrors().empty() == (opener != Opener::EndlessCloseAction));
        }
}

// doctest runs the case anew for each SUBCASE, with a fresh menu at the bottom. However the event
// window went, the last line wants the menu on top.
TEST_CASE("Windows: a package that goes takes its windows out of the row")
{
    WindowsTest test;
    WindowsManager& manager = *test.Manager;
    manager.Open<WindowsTestMenu>();
    test.Host.Run(1);
    SUBCASE("on top")
    {
        manager.Open<WindowsTestEvent>();
        test.Host.Run(1);
        manager.RemoveSceneSettings(*test.Package);
        // The menu beneath doesn't come up by itself, so there is no top window until it is opened
        // again.
        CHECK(manager.GetTop() == nullptr);
        manager.Open<WindowsTestMenu>();
    }
    SUBCASE("under a pop-up")
    {
        manager.Open<WindowsTestEvent>();
        test.Host.Run(1);
        manager.Open<WindowsTestPopup>(true);
        test.Host.Run(1);
        manager.RemoveSceneSettings(*test.Package);
        CheckIsOnTop(test, "popup");
        // Back finds the menu next, not the place where the event window was.
        CHECK(manager.Back()->ScreenId() == "menu");
    }
    SUBCASE("under a full window, where it is unloaded")
    {
        manager.Open<WindowsTestEvent>();
        test.Host.Run(1);
        manager.Open<WindowsTestPage>();
        test.Host.Run(1);
        manager.RemoveSceneSettings(*test.Package);
        CheckIsOnTop(test, "page");
        CHECK(manager.Back()->ScreenId() == "menu");
    }
    SUBCASE("while one of its hooks opens another")
    {
        manager.Open<WindowsTestEvent>();
        test.Host.Run(1);
        WindowsTestLog::OnHook = [&](IWindowsManager&, std::string_view hook)
        {
            // Opens the menu in the midst of the removal, which must not take the newcomer along.
            if (hook == "event.hidden") manager.Open<WindowsTestMenu>();
        };
        manager.RemoveSceneSettings(*test.Package);
    }
    CheckIsOnTop(test, "menu");
}

TEST_CASE("Windows: a one-off window that was covered comes back with what it was opened with")
{
    WindowsTest test;
    test.Manager->Open<WindowsTestMenu>();
    {
        // This string is gone before Back needs it, so the check of Shown at the end holds only if
        // the text was kept elsewhere.
        const std::string gone = "pages";
        test.Manager->OpenWith<WindowsTestCard>(gone, true);
    }
    test.Host.Run(1);
    test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(1);
    // Makes sure that covering the card has closed it, or Back would prove nothing about its
    // arguments.
    CHECK_FALSE(test.Manager->IsOpened<WindowsTestCard>());
    test.Manager->Back();
    CheckIsOnTop(test, "card");
    CHECK(dynamic_cast<WindowsTestCard*>(test.Manager->GetTop())->Shown == "pages");
}

// Twelve runs, each with one place that throws whenever it is reached; "none" is the counter-check
// that an undisturbed walk reports nothing. The error has to end up in the host, as one thrown out
// of Open, Back or Rotate would end the test case.
TEST_CASE("Windows: an error in a window is told, and all go on")
{
    struct FaultyTransition final : IWindowTransition
    {
        Action Transition(engine::Object&, engine::Object&, Action) override
        {
            // Neither calls the action it is given nor returns one, so the change of windows has
            // to be finished without its help.
            throw std::runtime_error("transition");
        }
    };
    for (const std::string_view faulty : {"menu.on", "menu.off", "menu.shown", "menu.hidden", "page.on",
             "page.off", "page.shown", "page.hidden", "popup.on", "popup.off", "transition", "none"})
    {
        CAPTURE(faulty);
        WindowsTest test;
        WindowsTestLog::OnHook = [&](IWindowsManager&, std::string_view hook)
        {
            if (hook == faulty) throw std::runtime_error(std::string(hook));
        };
        const Transition transition = faulty == "transition" ? std::make_shared<FaultyTransition>() : nullptr;
        test.Manager->Open<WindowsTestMenu>();
        CheckIsOnTop(test, "menu");
        test.Manager->Open<WindowsTestPage>(transition);
        CheckIsOnTop(test, "page");
        test.Manager->Open<WindowsTestPopup>(transition, true);
        CheckIsOnTop(test, "popup");
        test.Rotate();
        CheckIsOnTop(test, "popup");
        test.Manager->Back(transition);
        CheckIsOnTop(test, "page");
        test.Manager->Back(transition);
        CheckIsOnTop(test, "menu");
        test.Rotate();
        CheckIsOnTop(test, "menu");
        CHECK(test.Host.TakeErrors().empty() == (faulty == "none"));
    }
}

// Four moments, four ways to close and a hook that then throws or doesn't make 32 runs.
TEST_CASE("Windows: one that its own hook closes while it comes is not seen")
{
    const std::pair<const char*, std::function<void(WindowsTest&)>> closers[] = {
        {"back", [](WindowsTest& test) { test.Manager->Back(1); }},
        {"close all", [](WindowsTest& test) { test.Manager->CloseAll(); }},
        {"unload", [](WindowsTest& test) { test.Manager->Unload(); }},
        {"set up anew", [](WindowsTest& test) { test.Begin(); }},
    };
    for (const std::string_view when : {"page.showing", "page.comes", "popup.showing", "popup.comes"})
        for (const auto& [name, close] : closers)
            for (const bool fails : {false, true})
            {
                CAPTURE(when);
                CAPTURE(name);
                CAPTURE(fails);
                WindowsTest test;
                test.Manager->Open<WindowsTestMenu>();
                test.Host.Run(1);
                bool isClosed = false;
                WindowsTestLog::OnHook = [&](IWindowsManager&, std::string_view hook)
                {
                    // Acts once only, as closing may bring the same hook up again. For other hooks
                    // || stops at the first test, so they leave the flag alone.
                    if (hook != when || std::exchange(isClosed, true)) return;
                    close(test);
                    // Thrown after the closing, so the error comes from a window that is already
                    // on its way out.
                    if (fails) throw std::runtime_error("A hook fails");
                };
                if (when.starts_with("page"))
                    test.Manager->Open<WindowsTestPage>();
                else
                    test.Manager->Open<WindowsTestPopup>(true);
                test.Host.Run(1);
                CHECK(test.Host.TakeErrors().empty() != fails);
                // The extra parentheses are needed because doctest can't take an || apart.
                for (const auto& child : test.Manager->Owner().Children())
                    CHECK((child->Name() == "menu" || !child->IsActive()));
                // The manager must still be of use after all this, even when it was unloaded.
                test.Manager->Open<WindowsTestMenu>();
                CheckIsOnTop(test, "menu");
            }
}

TEST_CASE("Windows: a window that unloads all as it goes back brings back none")
{
    WindowsTest test;
    test.Manager->Open<WindowsTestMenu>();
    test.Manager->OpenWith<LoadingScreen>(Action([] {}), true);
    test.Manager->Open<WindowsTestPage>();
    test.Host.Run(1);
    WindowsTestLog::OnHook = [&](IWindowsManager& manager, std::string_view hook)
    {
        // Runs in the midst of Back, which has a menu and a loading screen to return to. What is
        // left of Back must not bring up either.
        if (hook == "page.off") manager.Unload();
    };
    test.Manager->Back(
        std::make_shared<VellTransition>(VellTransitionType::Back, VellTransitionDirection::FromRightToLeft));
    test.Host.Run(1);
    CHECK(test.Manager->GetTop() == nullptr);
    CHECK(test.Manager->Owner().Children().empty());
}

TEST_CASE("Windows: the back key stays with the window on top")
{
    WindowsTest test;
    WindowsManager& manager = *test.Manager;
    manager.OpenWith<LoadingScreen>(Action([] {}));
    test.Host.Run(1);
    manager.Open<WindowsTestPopup>(true);
    test.Host.Run(1);
    int backs = 0;
    // Set when the pop-up has already come, so the action belongs to it and not to the loading
    // screen below.
    manager.SetOnEscape([&] { ++backs; });
    SUBCASE("when the one below closes")
    {
        manager.Close<LoadingScreen>();
    }
    SUBCASE("when something is closed that isn't open")
    {
        manager.Close<WindowsTestMenu>();
    }
    SUBCASE("when it is asked for again")
    {
        manager.Open<WindowsTestPopup>(true);
    }
    SUBCASE("when it is turned")
    {
        test.Rotate();
    }
    test.Host.Run(1);
    // Required, since calling an empty action would throw.
    REQUIRE(manager.OnEscape());
    manager.OnEscape()();
    CHECK(backs == 1);

    // Another window on top drops the action at once, and it doesn't return when the change is
    // through.
    manager.Open<WindowsTestMenu>();
    CHECK_FALSE(manager.OnEscape());
    test.Host.Run(1);
    CHECK_FALSE(manager.OnEscape());
}

TEST_CASE("Windows: a loading screen that its close action opens again is seen")
{
    WindowsTest test;
    test.Manager->Open<WindowsTestMenu>();
    test.Host.Run(1);
    int closed = 0;
    test.Manager->OpenWith<LoadingScreen>(Action(
        [&]
        {
            // The first Close counts 1 and opens a second screen, whose action only counts; the
            // second Close makes it 2 and leaves the menu.
            ++closed;
            test.Manager->OpenWith<LoadingScreen>(Action([&] { ++closed; }));
        }));
    test.Host.Run(1);
    test.Manager->Close<LoadingScreen>();
    CheckIsOnTop(test, "loading_screen");
    CHECK(closed == 1);
    test.Manager->Close<LoadingScreen>();
    CheckIsOnTop(test, "menu");
    CHECK(closed == 2);
}

TEST_CASE("Windows: one that switched its own input off stays so until it asks, or is covered")
{
    WindowsTest test;
    // The return type is spelled out because a deduced one would drop the reference.
    const auto open = [&](bool isPopup) -> IWindowController&
    {
        if (isPopup) return test.Manager->Open<WindowsTestPopup>(true);
        return test.Manager->Open<WindowsTestMenu>();
    };
    test.Manager->OpenWith<LoadingScreen>(Action([] {}));
    for (const bool isPopup : {false, true})
    {
        CAPTURE(isPopup);
        IWindowController& window = open(isPopup);
        test.Host.Run(1);
        window.Unsubscribe();
        test.Rotate();
        test.Host.Run(1);
        CHECK_FALSE(window.IsSubscribed());
        // In the second round this screen is no longer open, so closing nothing must leave the
        // input off as well.
        test.Manager->Close<LoadingScreen>();
        test.Host.Run(1);
        CHECK_FALSE(window.IsSubscribed());
        window.Subscribe();
        test.Rotate();
        CheckIsOnTop(test, window.ScreenId());
        // Off once more, but now a page covers the window; after Back, CheckIsOnTop expects the
        // input to be on again.
        window.Unsubscribe();
        test.Manager->Open<WindowsTestPage>();
        test.Host.Run(1);
        test.Manager->Back();
        CheckIsOnTop(test, window.ScreenId());
    }
}

} // namespace ui
