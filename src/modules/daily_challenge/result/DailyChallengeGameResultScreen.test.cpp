#include "modules/daily_challenge/result/DailyChallengeGameResultScreen.h"

#include "engine/Template.h"
#include "run/MenuRun.h"
#include "shell/menu/SettingsWindowController.h"
#include "ui/windows/WindowsManager.h"

namespace modules::daily_challenge
{

/// Has nothing to show until its module has heard of something.
struct LateWidget final : ui::AbstractWidgetController
{
    engine::CanvasGroup& Group() const override { return *Owner().Find<engine::CanvasGroup>(); }
    engine::Object& ContentParent() const override { return Owner(); }
    bool GetWidgetStateOnShow() const override { return false; }
    void Show() override { Owner().SetActive(false); }
    void Hide() override {}
    void Come()
    {
        Owner().SetActive(true);
        TellShown();
    }
    static void Describe(auto&) {}
};

namespace
{

struct DailyResult
{
    explicit DailyResult(const std::string& language = "en") : Game({.Language = language}) {}

    template <class Window>
    void Show(float progress, const std::vector<std::string>& widgets = {Widget})
    {
        Game.Get<ui::WindowsManager>().OpenWith<Window>(
            DailyChallengeGameResultScreenSettings{*engine::DateTime::From({2026, 3, 20}), progress, widgets,
                [this](const engine::Rect& star)
                {
                    ++CalendarsOpened;
                    Star = star;
                },
                [this] { ++Restarts; }});
        Game.Run(2);
    }
    /// Impatiently.
    void PressBackTwice()
    {
        Game.Press(engine::Key::Back);
        Game.Run(0.2);
        Game.Press(engine::Key::Back);
        Game.Run(2);
    }
    engine::Rect PlaceOf(std::string_view name) const
    {
        const auto corners = Game.Get<ui::WindowsManager>().Owner().FindChild(name)->Place().WorldCorners();
        return engine::Rect::Between(corners[0], corners[2]);
    }

    static inline const std::string Widget = "tournaments/widget";
    run::MenuRun Game;
    int CalendarsOpened = 0, Restarts = 0;
    engine::Rect Star;
};

} // namespace

TEST_CASE("Daily results: a star goes to the calendar once, from where it was seen")
{
    for (const char* language : {"en", "ar"})
    {
        CAPTURE(language);
        DailyResult result(language);
        result.Show<DailyChallengeWinScreen>(1);
        CHECK(result.PlaceOf("TournamentsWidget").Max().Y < result.PlaceOf("Description").Min().Y);
        result.PressBackTwice();
        CHECK(result.CalendarsOpened == 1);
        CHECK(result.Star.Width == 132);
    }
}

TEST_CASE("Daily results: a win is celebrated once, however often its window comes back")
{
    DailyResult result;
    result.Show<DailyChallengeWinScreen>(1);
    auto& windows = result.Game.Get<ui::WindowsManager>();
    const auto confetti = [&] {
        return windows.GetTop()->GetView()->FindChild("WinnerEffect")->Find<engine::CanvasGroup>()->Opacity();
    };
    CHECK(confetti() > 0);
    windows.Open<shell::SettingsWindowController>();
    result.Game.Run(1);
    windows.Back();
    result.Game.Run(0.1);
    REQUIRE(result.Game.TopWindow() == "dc_win_screen");
    CHECK(confetti() == 0);
    result.PressBackTwice();
    CHECK(result.CalendarsOpened == 1);
    CHECK(std::ranges::count_if(result.Game.Log(),
              [](const std::string& line) { return line.find("(dc_win_screen, ") != line.npos; }) == 1);
}

TEST_CASE("Daily results: widgets that don't fit scroll, and the star comes back when it goes on")
{
    DailyResult result;
    result.Show<DailyChallengeWinScreen>(1, std::vector(6, result.Widget));
    const engine::Rect star = result.PlaceOf("Star");
    result.Game.Drag({187, 500}, {187, 420});
    result.Game.Run(1);
    result.Game.Drag({187, 500}, {187, 100});
    result.Game.Run(1);
    CHECK(result.PlaceOf("Star").Y > star.Top() + 200);
    CHECK(result.PlaceOf("Star").Width < star.Width / 2);
    CHECK(result.Game.IsReady("SeeAllButton"));
    result.PressBackTwice();
    CHECK(result.Star == star);
}

TEST_CASE("Daily results: a widget that comes later finds room, too")
{
    DailyResult result;
    engine::DefineTemplate("late_widget", "<Object Size=\"327 100\"><CanvasGroup/><LateWidget/></Object>");
    result.Show<DailyChallengeWinScreen>(1, {"late_widget"});
    const float alone = result.PlaceOf("Description").Y;
    result.Game.Get<ui::WindowsManager>().Owner().FindBelow<LateWidget>()->Come();
    result.Game.Run(0.1);
    CHECK(result.PlaceOf("Description").Y > alone + 50);
}

TEST_CASE("Daily results: a lost level leads to the calendar or into the next attempt")
{
    DailyResult result;
    result.Show<DailyChallengeLoseScreen>(0.256f);
    CHECK(result.Game.TextOf("Percent") == "25%");
    SUBCASE("back")
    {
        result.PressBackTwice();
        CHECK(result.CalendarsOpened == 1);
        CHECK(result.Restarts == 0);
    }
    SUBCASE("once more")
    {
        result.Game.Tap("RestartButton");
        result.PressBackTwice();
        CHECK(result.CalendarsOpened == 0);
        CHECK(result.Restarts == 1);
    }
}

} // namespace modules::daily_challenge

template struct engine::Registered<modules::daily_challenge::LateWidget>;
