#pragma once

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/TestHost.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "ui/windows/AbstractWindowController.h"
#include "ui/windows/AbstractWindowViewController.h"
#include "ui/windows/LoadingScreen.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

/// What the hooks of the test's windows have told, and what they do next.
struct WindowsTestLog
{
    static inline std::string Calls;
    static inline std::function<void(IWindowsManager&, std::string_view hook)> OnHook;

    static std::string Take() { return std::exchange(Calls, {}); }
    static void Note(IWindowsManager& manager, const std::string& hook)
    {
        Calls += hook + " ";
        Call(manager, hook);
    }
    static void Call(IWindowsManager& manager, std::string_view hook)
    {
        if (OnHook) OnHook(manager, hook);
    }
};

struct WindowsTestView : AbstractWindowView
{
};
struct WindowsTestOtherView : AbstractWindowView
{
};
struct WindowsTestEventView : AbstractWindowView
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

template <class View>
struct WindowsTestController : AbstractWindowController<View>
{
    void Note(const char* hook) { WindowsTestLog::Note(this->Manager(), this->ScreenId() + "." + hook); }
    void Call(const char* hook) { WindowsTestLog::Call(this->Manager(), this->ScreenId() + "." + hook); }
    void OnSubscribe() override { Note("on"); }
    void OnUnsubscribe() override { Note("off"); }
    void OnShow(bool playAnimation, Action onComplete) override
    {
        Call("showing");
        AbstractWindowController<View>::OnShow(playAnimation, std::move(onComplete));
        Call("comes");
    }
    void AfterShow() override { Note("shown"); }
    void AfterHide() override { Note("hidden"); }
    void OnUnload() override { WindowsTestLog::Call(this->Manager(), "unloaded"); }
};

struct WindowsTestMenu final : WindowsTestController<WindowsTestView>
{
    std::string ScreenId() const override { return "menu"; }
};

/// One-off.
struct WindowsTestPage final : WindowsTestController<WindowsTestOtherView>, IOpen<int>
{
    std::string ScreenId() const override { return "page"; }
    void Open(const int& value) override { Value = value; }
    int Value = 0;
};

/// Of a package that comes and goes. One-off.
struct WindowsTestEvent final : WindowsTestController<WindowsTestEventView>
{
    std::string ScreenId() const override { return "event"; }
};

struct WindowsTestPopup final : AbstractWindowViewController
{
    std::string ScreenId() const override { return "popup"; }
    void OnSubscribe() override { WindowsTestLog::Note(Manager(), "popup.on"); }
    void OnUnsubscribe() override { WindowsTestLog::Note(Manager(), "popup.off"); }
    void ShowLogic(const Action& onComplete) override
    {
        WindowsTestLog::Call(Manager(), "popup.showing");
        AbstractWindowViewController::ShowLogic(onComplete);
        WindowsTestLog::Call(Manager(), "popup.comes");
    }
};

/// Of the package, too: a one-off pop-up that shows what it was opened with.
struct WindowsTestCard final : AbstractWindowViewController, IOpen<std::string>
{
    std::string ScreenId() const override { return "card"; }
    void Open(const std::string& value) override { Value = value; }
    void ShowLogic(const Action& onComplete) override
    {
        Shown = Value.value();
        AbstractWindowViewController::ShowLogic(onComplete);
    }
    void AfterHide() override { WindowsTestLog::Call(Manager(), "card.hidden"); }
    void OnUnload() override { WindowsTestLog::Call(Manager(), "card.unloaded"); }
    std::optional<std::string> Value;
    std::string Shown;
};

/// A canvas with a manager, whose windows come in two packages.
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
        define("event", "<WindowsTestEventView IsOneOff=\"true\"/>");
        define("card", "<WindowsTestCard IsOneOff=\"true\"/>");
        const DevicePrefabs event{{"event"}, {"card"}, {}};
        Package = std::make_shared<UiSceneSettings>(event, event);
        engine::DefineTemplate("canvas", "<Object><CanvasScaler/><Canvas/><WindowsManager/></Object>");
        Manager = engine::MakeFromTemplate("canvas", Host.Make()).Find<WindowsManager>();
        Begin();
        WindowsTestLog::Take();
    }
    ~WindowsTest() { WindowsTestLog::OnHook = nullptr; }

    /// Sets the manager up, perhaps anew.
    void Begin()
    {
        const DevicePrefabs prefabs{{"menu", "menu_wide", "page"}, {"popup", "loading"}, {}};
        Manager->Initialize({std::make_shared<UiSceneSettings>(prefabs, prefabs), Package}, nullptr);
    }

    void Rotate()
    {
        auto& screen = Host.Running.State<engine::Screen>();
        screen.Turn(
            screen.IsLandscape() ? engine::Orientation::Portrait : engine::Orientation::LandscapeLeft);
    }

    engine::TestHost Host;
    WindowsManager* Manager;
    std::shared_ptr<UiSceneSettingsBase> Package;
};

} // namespace ui
