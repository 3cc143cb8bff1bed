#include "engine/Screen.h"
#include "engine/draw/SpriteLibrary.h"
#include "game/GameModeController.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "platform/Application.h"
#include "profile/RoundSettings.h"
#include "run/MenuRun.h"
#include "services/Services.h"
#include "themes/ThemeManager.h"

#include <random>

namespace modules::daily_challenge
{

namespace
{

/// A player who knows the calendar, on 1 March 2026.
struct CalendarRun : run::MenuRun
{
    explicit CalendarRun(shell::Options options = {}, const std::function<void()>& prepare = {})
        : MenuRun(std::move(options), prepare)
    {
        Run(2);
        Daily().Data.SetTutorialShown(true);
    }

    static DailyChallengeController& Daily()
    {
        return *DailyChallengeContext::GetInstance<DailyChallengeController>();
    }
    static engine::DateTime Day(int month, int day)
    {
        return engine::DateTime::From({2026, month, day}).value();
    }
    static void Win(int month, int days)
    {
        for (int day = 1; day <= days; ++day)
            Daily().Data.UpdateProgressForDay(Day(month, day), 1);
    }
    void Open()
    {
        Tap("DailyChallengeTab");
        Run(0.6);
    }
    /// As after a win, with the star in the middle of the screen.
    void OpenWithStar()
    {
        Daily().OpenCalendar({-88, 0, 176, 180}, ShowCalendarPlacement::win_screen);
        Run(0.1);
    }
    static bool HasCup(int month) { return Daily().Data.GetProgressForMonth(Day(month, 1)).IsAwardReceived; }
};

} // namespace

TEST_CASE("Calendar: every way of turning pages arrives, also at the last month")
{
    CalendarRun game;
    game.Open();
    const auto turn = [&](auto move)
    {
        move();
        game.Run(0.5);
        return game.TextOf("Title");
    };
    CHECK(turn([&] { game.Drag({300, 300}, {100, 300}); }) == "March 2026");
    CHECK(turn([&] { game.Tap("PreviousButton"); }) == "February 2026");
    CHECK(turn([&] { game.Drag({100, 300}, {300, 300}); }) == "January 2026");
    CHECK(turn([&] { game.TurnWindow(); }) == "January 2026");
    CHECK(turn([&] { game.TurnWindow(); }) == "January 2026");
    CHECK(turn(
              [&]
              {
                  game.Tap("NextButton");
                  game.Run(0.1);
                  game.TurnWindow();
              }) == "February 2026");
    game.TurnWindow();
    CHECK(turn([&] { game.Tap("NextButton"); }) == "March 2026");
    CHECK_FALSE(game.IsReady("NextButton"));
    CHECK(game.HasLogged("dc_calendar_month_show"));
    CHECK(game.TakeErrors().empty());
    game.Tap("PreviousButton"); // the program may end in the middle of it
}

TEST_CASE("Calendar: a chosen day stays chosen when the window changes its shape")
{
    CalendarRun game;
    game.Open();
    game.Tap("PreviousButton");
    game.Run(0.5);
    const auto month = [&]
    {
        return game.Daily()
            .Windows.GetTop()
            ->GetView()
            ->FindBelow<DailyChallengeScrollController>()
            ->CurrentMonth();
    };
    game.Tap(engine::Vector2{95, 350}); // the second Monday
    game.Run(0.3);
    CHECK(month()->SelectedDay() == game.Day(2, 9));
    game.TurnWindow();
    game.Run(0.3);
    CHECK(month()->SelectedDay() == game.Day(2, 9));
}

TEST_CASE("Calendar: it follows the theme while it is open")
{
    const auto pictureOf = [](const char* theme, bool changesLater)
    {
        CalendarRun game({.Theme = theme});
        game.Win(2, 20);
        game.Daily().Data.UpdateProgressForDay(game.Day(2, 25), 0.5f);
        game.Open();
        game.Tap("PreviousButton");
        game.Run(1);
        if (changesLater) themes::ThemeManager::SetThemeStatic(1);
        game.Run(1);
        return game.Shot().Pixels;
    };
    CHECK(pictureOf("light", true) == pictureOf("dark", false));
}

TEST_CASE("Calendar: midnight brings a day, and the player goes on")
{
    CalendarRun game;
    game.SetClock(*engine::DateTime::From({2026, 3, 31, 23, 59, 58}));
    game.Run(0.5);
    game.Open();
    game.Run(4);
    CHECK(game.TextOf("Title") == "April 2026");
    game.Tap("PreviousButton");
    game.Run(0.5);
    CHECK(game.TextOf("Title") == "March 2026");
    game.Press(engine::Key::Back);
    game.Run(0.5);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(game.IsReady("NewGameButton"));
}

TEST_CASE("Calendar: with the clock far back it ends with today, which can be played")
{
    CalendarRun game;
    game.SetClock(*engine::DateTime::From({2025, 6, 15, 12}));
    game.Run(0.5);
    game.Open();
    CHECK(game.TextOf("Title") == "June 2025");
    CHECK_FALSE(game.IsReady("NextButton"));
    game.Tap("PlayButton");
    game.Run(1);
    CHECK(game.TopWindow() == "game_screen");
}

TEST_CASE("Calendar: the star of a won day arrives, whatever happens on its way")
{
    struct Case
    {
        std::string_view Name;
        double After;
        std::function<void(CalendarRun&)> Happens;
        std::string_view Window;
    };
    const auto nothing = [](CalendarRun&) {};
    const auto turn = [](CalendarRun& game) { game.TurnWindow(); };
    const auto goBack = [](CalendarRun& game) { game.Press(engine::Key::Back); };
    const Case cases[] = {
        {"nothing", 0.1, nothing, "dc_calendar"},
        {"turned while the ground opens", 0.2, turn, "dc_calendar"},
        {"turned in the air", 0.8, turn, "dc_calendar"},
        {"the back key in the air", 0.8, goBack, "dc_calendar"},
        {"left for long", 0.8, [](CalendarRun& game) { game.LeaveFor(1000); }, "dc_calendar"},
        {"closed", 0.8, [](CalendarRun& game) { game.Daily().AppStateSender.OnBackEscape(); }, "main_screen"},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        CalendarRun game;
        game.Win(3, 1);
        game.OpenWithStar();
        CHECK(game.Daily().Calendar.GetMonthsData().back().Days[0].IgnoreProgressForAnimation);
        CHECK(game.IsReady("Star"));
        game.Run(c.After);
        c.Happens(game);
        game.Run(2);
        CHECK_FALSE(game.Daily().Calendar.GetMonthsData().back().Days[0].IgnoreProgressForAnimation);
        CHECK(game.TopWindow() == c.Window);
        if (c.Window == "dc_calendar") game.Tap("MainTab");
        game.Run(0.5);
        CHECK(game.IsReady("NewGameButton"));
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("Calendar: it explains itself when the first star has been seen")
{
    CalendarRun game;
    game.Daily().Data.SetTutorialShown(false);
    game.Win(3, 1);
    game.OpenWithStar();
    game.Run(1.7);
    CHECK(game.TopWindow() == "dc_calendar");
    game.Run(1);
    CHECK(game.TopWindow() == "dc_tutorial");
}

TEST_CASE("Calendar: a level that was won as the program ended counts, and leads to a menu that answers")
{
    CalendarRun game;
    profile::UserProfileManager& profile = game.Profile();
    profile.SetDcSaveKey("1_3_2026");
    profile.RoundSettings.SetDefaultPoints();
    profile.RoundSettings.TargetPoints = 1;
    profile.RoundSettings.UserPoints = 1;
    profile.SetDefaultSaveKey();
    game.Open();
    game.Tap("PlayButton");
    game.Run(3);
    CHECK(game.Daily().Data.GetProgressForDay(game.Day(3, 1)) == 1);
    CHECK(game.TopWindow() == "main_screen");
    game.Tap("SettingsButton");
    game.Run(1);
    CHECK(game.TopWindow() == "settings");
}

TEST_CASE(
    "Calendar: who wants a month that the service lacks hears of it, also while others are on their way")
{
    CalendarRun game({},
        []
        {
            services::Services& services = *services::FindServices();
            services.Daily.SetOffer({.Missing = {"2_2026"}});
            services.Server.SetFault("/daily/mirror1/months/1_2026", {services::Fault::Kind::Delay, 2.5});
            services.Server.SetFault("/daily/mirror2/months/1_2026", {services::Fault::Kind::Delay, 2.5});
        });
    game.Open();
    game.Tap("PreviousButton");
    game.Run(0.5);
    REQUIRE(game.TextOf("Title") == "February 2026");
    game.Tap("PlayButton");
    game.Run(2);
    CHECK(game.TopWindow() == "dc_download_error");
}

TEST_CASE("Calendar: two cups come one after the other, and each can be collected after a second")
{
    CalendarRun game;
    game.Win(1, 31);
    game.Win(2, 28);
    game.Open();
    game.Run(1.5);
    for (const int month : {2, 1})
    {
        CAPTURE(month);
        CHECK(game.HasCup(month));
        CHECK(game.TopWindow() == "dc_get_award");
        game.Press(engine::Key::Back);
        game.Run(0.1);
        CHECK(game.TopWindow() == "dc_get_award");
        game.Run(1);
        game.Tap("CollectButton");
        game.Run(0.5);
        CHECK(game.TopWindow() == "dc_calendar");
        game.Run(2);
    }
    CHECK(game.TextOf("Title") == "January 2026");
    game.Tap("NextButton");
    game.Run(0.5);
    CHECK(game.TextOf("Title") == "February 2026");
    CHECK(game.TakeErrors().empty());
}

TEST_CASE("Calendar: a cup whose month has gone with the clock waits until it is back")
{
    CalendarRun game;
    game.Win(1, 31);
    game.Win(2, 28);
    game.Open();
    game.Run(2);
    CHECK(game.TopWindow() == "dc_get_award");
    game.SetClock(*engine::DateTime::From({2025, 12, 20, 12}));
    game.Run(0.5);
    game.Tap("CollectButton");
    game.Run(3);
    CHECK(game.TopWindow() == "dc_calendar");
    CHECK(game.TextOf("Title") == "December 2025");
    CHECK_FALSE(game.HasCup(1));
    game.Press(engine::Key::Back);
    game.Run(0.5);
    CHECK(game.TopWindow() == "main_screen");

    game.SetClock(*engine::DateTime::From({2026, 3, 1, 12}));
    game.Open();
    game.Run(2);
    CHECK(game.TopWindow() == "dc_get_award");
    CHECK(game.HasCup(1));
}

TEST_CASE("Calendar: a cup arrives, however often the window changes its shape")
{
    for (const double seconds : {0.1, 0.7, 1.6, 1.9, 2.4})
    {
        CAPTURE(seconds);
        CalendarRun game;
        game.Win(2, 28);
        game.Tap("DailyChallengeTab");
        game.Run(seconds);
        game.TurnWindow();
        game.Run(0.2);
        game.TurnWindow();
        game.Run(3);
        game.Tap("CollectButton");
        game.Run(0.5);
        CHECK(game.TopWindow() == "dc_calendar");
        CHECK(game.TextOf("Title") == "February 2026");
        CHECK(game.IsReady("CupPicture"));
        game.Tap("NextButton");
        game.Run(0.5);
        CHECK(game.TextOf("Title") == "March 2026");
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("Calendar: without a network the player is told once, and the cup comes when it is back")
{
    CalendarRun game;
    platform::Application::Current().SetNetwork(false);
    game.Open();
    game.Tap("PreviousButton");
    game.Run(3);
    CHECK(game.TextOf("Title") == "No connection");
    CHECK(game.IsReady("Offline"));
    game.Run(6);
    CHECK(game.TextOf("Title") == "February 2026");
    game.Tap("PreviousButton");
    game.Run(3);
    CHECK(game.TextOf("Title") == "January 2026");

    platform::Application::Current().SetNetwork(true);
    game.Run(5);
    CHECK(game.IsReady("CupPicture"));
}

TEST_CASE("Calendar: a cup that was won without a network comes later, too")
{
    CalendarRun game;
    platform::Application::Current().SetNetwork(false);
    game.Win(2, 28);
    game.Open();
    game.Run(4);
    CHECK(game.TextOf("Description") == "The cup is yours. You’ll see it once you’re online.");
    game.Tap("CollectButton");
    game.Run(1);
    CHECK_FALSE(game.IsReady("CupPicture"));
    platform::Application::Current().SetNetwork(true);
    game.Run(5);
    CHECK(game.IsReady("CupPicture"));
}

TEST_CASE(
    "Calendar: a long absence leaves it where it is, above the table after a win, and its game is its own")
{
    CalendarRun game;
    game.Open();
    game.Tap("PlayButton");
    game.Run(2);
    REQUIRE(game.TopWindow() == "game_screen");
    game.Get<game::GameModeController>().WinLevel();
    game.OpenWithStar();
    game.Run(2);
    game.LeaveFor(1000);
    game.Run(1);
    CHECK(ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Game);
    CHECK(game.TopWindow() == "dc_calendar");

    game.Tap("MainTab");
    game.Run(1);
    CHECK(game.TopWindow() == "main_screen");
    CHECK(ui::SceneHelper::Current().PrevSceneWindow().empty());
}

TEST_CASE("Calendar: a game may show its levels in place of stars")
{
    struct Previews final : IDailyChallengeLevelPreviewProvider
    {
        void GetCalendarDayLevelPreview(engine::DateTime, Answer answer) override
        {
            answer(engine::FindSprite("crown"));
        }
        void GetWinScreenLevelPreview(engine::DateTime, Answer answer) override
        {
            answer(engine::FindSprite("crown"));
        }
    };
    Previews previews;
    CalendarRun game;
    game.Daily().LevelPreviews = &previews;
    game.Win(3, 1);
    game.OpenWithStar();
    CHECK_FALSE(game.IsReady("DayPicture"));
    game.Run(2);
    CHECK(game.IsReady("DayPicture"));
}

TEST_CASE("Calendar: a picture that turns with the device waits until the star has arrived")
{
    CalendarRun game;
    auto& turning =
        game.Running().Scenes().Find()->AddChild("Turning").Add<core::CoreDeviceOrientationManager>();
    turning.SetCurrentSettings({engine::Orientation::Portrait, engine::Orientation::LandscapeLeft});
    game.Daily().Orientation = turning;
    game.Win(3, 1);
    game.OpenWithStar();
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    game.Rotate();
    CHECK_FALSE(screen.IsLandscape());
    game.Run(3);
    CHECK(screen.IsLandscape());
}

TEST_CASE("Calendar: whatever happens in whatever order, the back key leads to a menu that answers")
{
    for (unsigned visit = 0; visit < 12; ++visit)
    {
        CAPTURE(visit);
        std::mt19937 random(visit);
        const auto below = [&](unsigned count) { return int(random() % count); };
        CalendarRun game;
        const auto tap = [&](std::string_view name)
        {
            if (game.IsReady(name)) game.Tap(name);
        };
        const std::function<void()> happenings[] = {
            [&] { tap("DailyChallengeTab"); },
            [&] { tap("MainTab"); },
            [&] { tap("PlayButton"); },
            [&] { tap("PreviousButton"); },
            [&] { tap("CollectButton"); },
            [&] { game.Press(engine::Key::Back); },
            [&] {
                game.Drag({float(below(375)), 300}, {float(below(375)), 300});
            },
            [&] { game.TurnWindow(); },
            [&] { game.Win(1, 31); },
            [&] { game.Win(2, 28); },
            [&] { game.OpenWithStar(); },
            [&] { game.Daily().OpenCalendar(ShowCalendarPlacement::awards, game.Day(1, 1)); },
            [&] { platform::Application::Current().SetNetwork(below(2) == 0); },
            [&] {
                game.SetClock(*engine::DateTime::From({2026, 3 + below(2), 28, 23, 59, 59}));
            },
        };
        for (int step = 0; step < 60; ++step)
        {
            happenings[below(std::size(happenings))]();
            game.Run(below(3) == 0 ? 1.2 : 0.1);
        }
        for (int step = 0; step < 12 && !game.IsReady("NewGameButton"); ++step)
        {
            game.Press(engine::Key::Back);
            game.Run(4);
        }
        CHECK(game.TopWindow() == "main_screen");
        CHECK(game.TakeErrors().empty());
    }
}

TEST_CASE("Calendar: no cup stays in memory when it has closed")
{
    CalendarRun game;
    game.Open();
    game.Run(1);
    REQUIRE(game.IsReady("CupPicture"));
    auto& picture = *game.Daily().Windows.GetTop()->GetView()->FindChild("CupPicture")->Find<engine::Image>();
    CHECK(picture.Sprite());
    game.Tap("MainTab");
    game.Run(0.5);
    CHECK_FALSE(picture.Sprite());
}

} // namespace modules::daily_challenge
