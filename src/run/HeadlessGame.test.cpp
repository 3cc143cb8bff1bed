#include "run/HeadlessGame.h"

#include "core/di/ProjectContext.h"
#include "engine/Alarm.h"
#include "native_bridge/IConfigController.h"
#include "shell/launch/DeeplinkManager.h"

#include <doctest/doctest.h>

namespace run
{

TEST_CASE("HeadlessGame: a still screen is not drawn again, until something is touched")
{
    shell::Options options;
    options.Scene = "BoardDemo";
    HeadlessGame game(options);
    game.Run(1.5);
    game.Running().TakePictureChanged();
    game.Run(1);
    CHECK_FALSE(game.Running().TakePictureChanged());
    game.TurnWindow();
    CHECK(game.Running().TakePictureChanged());
}

TEST_CASE("HeadlessGame: a window that had no size for a while shows the same as before")
{
    HeadlessGame game({.Scene = "BoardDemo"});
    game.Run(1.5);
    const engine::Picture before = game.Shot();
    game.ResizeWindow({0, 0});
    game.ResizeWindow({float(before.Width), float(before.Height)});
    const bool isSame = game.Shot().Pixels == before.Pixels;
    CHECK(isSame);
}

TEST_CASE(
    "HeadlessGame: a still screen needs few frames, and nothing happens in those that are slept through")
{
    static std::atomic<int> rings = 0; // on any thread
    engine::Alarm::SetBell([] { ++rings; });
    struct Case
    {
        std::string_view Screen;
        std::vector<std::string_view> Taps;
    };
    const Case cases[] = {
        {"the menu, with its banners' countdowns", {}},
        {"the table, when it is the player's turn", {"NewGameButton", "NewGameButton"}},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Screen);
        HeadlessGame game({.SkipsLessons = true, .Scene = "Menu"});
        game.Run(6);
        for (const std::string_view name : c.Taps)
        {
            game.Tap(name);
            game.Run(4);
        }
        constexpr double Seconds = 20, Frame = 1.0 / 64;
        auto& alarm = game.Running().State<engine::Alarm>();
        double sleepsUntil = 0;
        int awake = 0;
        for (double now = 0; now < Seconds; now += Frame)
        {
            CAPTURE(now);
            engine::Alarm::Silence();
            const int before = rings;
            game.Run(Frame);
            const bool hasChanged = game.Running().TakePictureChanged();
            const double due = now + (hasChanged ? 0 : alarm.TakeSeconds());
            if (now < sleepsUntil && rings == before)
                CHECK(due + Frame >= sleepsUntil);
            else
            {
                ++awake;
                sleepsUntil = due;
            }
        }
        CHECK(awake < Seconds * 6);
    }
    engine::Alarm::SetBell(nullptr);
}

TEST_CASE("HeadlessGame: the player comes by a link, and sets the clock, which the world doesn't follow")
{
    const auto at = [](int day, int hour, engine::DateTimeKind kind) {
        return *engine::DateTime::From({2026, 3, day, hour}, kind);
    };
    const auto isAbout = [](engine::DateTime time, engine::DateTime expected)
    { return std::abs(time.SecondsSince(expected)) < 10; };
    using enum engine::DateTimeKind;

    HeadlessGame game({.Config = {{"favourite", "11"}, {"usual", "5"}}, .Scene = "Menu"});
    game.SetClock(at(8, 9, Local));
    game.OpenLink("rurorovavaravizuda://liveops?eventid=7");
    game.SetConfig("favourite", "12");
    game.Run(2);
    const auto& links = core::Need<shell::DeeplinkManager>();
    const auto& config = core::Need<native_bridge::IConfigController>();
    CHECK(links.IsLiveopsDeepLink());
    CHECK(config.GetConfigValue("favourite", 0) == 12);
    CHECK(config.GetConfigValue("usual", 0) == 5);
    CHECK(isAbout(game.Running().WorldClock().Now(), at(8, 9, Local)));
    CHECK(isAbout(platform::Surroundings::WorldTime(), at(8, 7, Utc)));

    game.SetClock(at(1, 9, Local));
    game.OpenLink("rurorovavaravizuda://tournaments");
    game.SetConfig("favourite", "13");
    game.Run(0.1);
    CHECK(links.IsTournamentDeepLink());
    CHECK(config.GetConfigValue("favourite", 0) == 13);
    CHECK(isAbout(game.Running().WorldClock().Now(), at(1, 9, Local)));
    CHECK(isAbout(platform::Surroundings::WorldTime(), at(8, 7, Utc)));
}

} // namespace run
