#include "modules/daily_challenge/result/DailyChallengeGameResultScreen.h"

#include "run/MenuRun.h"
#include "ui/windows/WindowsManager.h"

namespace modules::daily_challenge
{

namespace
{

struct DailyResult
{
    explicit DailyResult(const std::string& language = "en") : Game({.Language = language}) {}

    template <class Window>
    void Show(float progress)
    {
        Game.Get<ui::WindowsManager>().OpenWith<Window>(DailyChallengeGameResultScreenSettings{
            *engine::DateTime::From({2026, 3, 20}), progress, {"tournaments/widget"},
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
