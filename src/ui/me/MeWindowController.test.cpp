#include "ui/me/MeWindowController.h"

#include "engine/Screen.h"
#include "engine/Template.h"
#include "engine/canvas/Canvas.h"
#include "platform/phone/PhoneRun.h"
#include "ui/windows/WindowsManager.h"

namespace ui
{

/// Counts how often it was made, and comes and goes in 0.2 s.
struct MeWindowTestPage final : AbstractWindowContent, IShowAnimation, IHideAnimation
{
    void OnInit(const std::any&) override { Note("made "); }
    void OnSubscribe() override { Note("on "); }
    void OnUnsubscribe() override { Note("off "); }
    void ShowLogic() override { Note("shown "); }
    void HideLogic() override { Note("hidden "); }
    void OnUnload() override { Note("gone "); }
    void OnOrientationChanged() override {}
    void PlayShow(Action showLogic, Action onComplete) override
    {
        showLogic();
        Running = engine::Tween::Delay(0.2, std::move(onComplete)).TiedTo(*this);
    }
    void StopShow() override { Running.Kill(); }
    void PlayHide(Action hideLogic, Action onComplete) override
    {
        Running = engine::Tween::Delay(0.2,
            [=]
            {
                hideLogic();
                onComplete();
            }).TiedTo(*this);
    }
    void StopHide() override { Running.Kill(); }
    void Note(std::string_view what) { Calls.append(Owner().Name()).append(".").append(what); }

    engine::Tween Running;
    static inline std::string Calls;
};

namespace
{

struct MeWindowTest final : IMeWindowAppStateSender
{
    explicit MeWindowTest(const engine::Device& device)
    {
        Host.Running.State<engine::Screen>().SetModel(device);
        engine::DefineTemplate("page_a", "<Object><MeWindowTestPage/></Object>");
        engine::DefineTemplate("page_b", "<Object><MeWindowTestPage/></Object>");
        engine::DefineTemplate("me_test", "<Object><CanvasScaler/><Canvas/><WindowsManager/></Object>");
        Windows = engine::MakeFromTemplate("me_test", Host.Make()).Find<WindowsManager>();
        Windows->Initialize({MeSceneSettings()}, nullptr);
        MeWindowTestPage::Calls.clear();
        Elements.List = {{.ControlTemplate = "me/button", .Name = "A", .ContentTemplate = "page_a"},
            {.ControlTemplate = "me/button", .Name = "B", .ContentTemplate = "page_b"}};
    }
    engine::EventSource<>& RequestUpdate() override { return Update; }
    MeWindowElements GetElementsSettings() override { return Elements; }
    void OnTabBarClick(TabBarButtonType) override {}
    void OnClickSound() override {}
    void OnBack() override {}

    MeWindowController& Open()
    {
        Settings.AppStateSender = this;
        auto& window = Windows->OpenWith<MeWindowController>(Settings);
        Host.Run(0.5);
        return window;
    }
    engine::Object& Find(std::string_view name) const
    {
        return *Windows->GetTop()->GetView()->FindChild(name);
    }
    void Press(std::string_view row) const { Find(row).Find<engine::Button>()->Click(); }
    static std::string Take() { return std::exchange(MeWindowTestPage::Calls, {}); }

    platform::PhoneRun Phone;
    engine::TestHost& Host = Phone.Host;
    WindowsManager* Windows;
    MeWindowElements Elements;
    MeWindowSettings Settings;
    engine::Event<MeWindowTest> Update;
};

} // namespace

TEST_CASE("MeWindow: on a tablet one page goes before the next one comes, however quickly rows are pressed")
{
    MeWindowTest test(engine::Device::Tablet());
    test.Elements.Default = 0;
    test.Open();
    CHECK(test.Take() == "page_a.made page_a.shown page_a.on ");
    test.Press("B");
    CHECK(test.Take() == "page_a.off ");
    test.Host.Run(0.5);
    CHECK(test.Take() == "page_a.hidden page_b.made page_b.shown page_b.on ");
    test.Press("A");
    test.Host.Run(0.1);
    test.Press("B");
    test.Host.Run(0.5);
    CHECK(test.Find("page_b").IsActive());
    CHECK_FALSE(test.Find("page_a").IsActive());
    CHECK(test.Take().ends_with("page_b.on "));
}

TEST_CASE("MeWindow: opened again, rows that are still there keep their pages")
{
    for (const bool reopens : {false, true})
    {
        CAPTURE(reopens);
        MeWindowTest test(engine::Device::Phone());
        test.Settings.ShouldReopenContent = reopens;
        test.Open();
        test.Press("B");
        test.Host.Run(0.5);
        const engine::Object *row = &test.Find("B"), *page = &test.Find("page_b");
        test.Windows->CloseAll();
        test.Take();
        std::ranges::reverse(test.Elements.List);
        test.Elements.List.pop_back();
        test.Elements.List.push_back({.ControlTemplate = "me/button", .Name = "C", .Height = 70});
        test.Elements.List.push_back({.ControlTemplate = "me/button", .Name = "D", .GroupId = 1});
        test.Open();
        CHECK(&test.Find("B") == row);
        CHECK(&test.Find("page_b") == page);
        CHECK(page->IsActive() == reopens);
        CHECK(test.Take() == (reopens ? "page_b.shown page_b.on " : ""));
        CHECK(test.Find("C").Place().Size().Y == 70);
        CHECK(test.Find("C").Place().Position().Y > test.Find("D").Place().Position().Y);
        CHECK_FALSE(test.Windows->GetTop()->GetView()->FindChild("A"));
    }
}

TEST_CASE("MeWindow: its layout is the caller's, and a page may have a padding of its own")
{
    MeWindowTest test(engine::Device::Tablet());
    test.Elements.Default = 0;
    test.Elements.List[1].ContentPadding = {{0, 7, 9}};
    test.Settings.LayoutSettings = {
        .ListShare = {1, 0.5f, 0.25f}, .SortingOrder = 77, .FadeAnimationDuration = 2};
    const auto& window = test.Open();
    const auto* panels = test.Find("Panels").Find<engine::CanvasGroup>();
    CHECK(panels->Opacity() > 0);
    CHECK(panels->Opacity() < 0.5f);
    test.Host.Run(2);
    CHECK(panels->Opacity() == 1);
    CHECK(window.Owner().Find<engine::Canvas>()->Order() == 77);
    CHECK(test.Find("ListPanel").Place().Size().X == 768 / 2);
    CHECK(test.Find("ContentRoom").Place().Size().X == 768 / 2 - 2 * 16);
    test.Press("B");
    test.Host.Run(0.5);
    CHECK(test.Find("ContentRoom").Place().Size().X == 768 / 2 - 2 * 7);
    test.Host.Running.State<engine::Screen>().Turn(engine::Orientation::LandscapeLeft);
    test.Host.Run(0.5);
    CHECK(test.Find("ListPanel").Place().Size().X == 1024 / 4);
    CHECK(test.Find("ContentRoom").Place().Size().X == 1024 * 3 / 4 - 2 * 9);
}

} // namespace ui

template struct engine::Registered<ui::MeWindowTestPage>;
