#include "core/ApplicationUtils.h"
#include "modules/holidays/HolidayRun.h"

namespace modules::holidays
{

using engine::DateTime;

TEST_CASE("Holiday: whenever the program ends, the holiday goes on, and its award is there")
{
    for (int changes = 0;; ++changes)
    {
        CAPTURE(changes);
        HolidayRun run;
        run.BeginAndLoad();
        run.Win(2);
        platform::WorkQueues::Current().WaitForAll();
        run.Files->StopAfter(changes);
        run.Win(2);
        run.End();
        const bool hasStopped = run.Files->HasStopped();
        run.Files->Restart();
        run.Game.Claimed.clear(); // nor were the awards stored in time
        platform::Application::Current().SetNetwork(false);
        run.BeginAndLoad();

        const bool isWon = run.Progress() == "won";
        CHECK((isWon || run.Progress() == "level 3 0.0" || run.Progress() == "level 4 0.0"));
        CHECK((run.Event()->State() == HolidayState::Completed) == isWon);
        CHECK(run.Game.Claimed.contains(run.AwardId) == isWon);
        if (hasStopped) continue;
        CHECK(isWon);
        break;
    }
}

TEST_CASE("Holiday: a level that was won on a full disk is stored when there is room again")
{
    HolidayRun run;
    run.BeginAndLoad();
    run.Files->SetFault(
        [](auto change, const auto&)
        {
            const bool fails = change == platform::MemoryFiles::Change::Write;
            return fails ? std::make_error_code(std::errc::no_space_on_device) : std::error_code();
        });
    run.Win(1);
    run.Host.Run(1);
    run.Files->SetFault(nullptr);
    run.Game.BeginSession(); // the player has come back
    run.Host.Run(1);
    run.BeginAndLoad();
    CHECK(run.Progress() == "level 2 0.0");
}

TEST_CASE("Holiday: the medal that was won stays the same, whatever the list says later")
{
    HolidayRun run;
    run.BeginAndLoad();
    run.Win(4);
    run.Entry.Awards = {{78}};
    run.All.Events.SetEvent(run.Entry);
    for (const bool isRestarted : {false, true})
    {
        CAPTURE(isRestarted);
        isRestarted ? run.Begin() : run.Game.BeginSession();
        run.Host.Run(3);
        CHECK(run.Event()->Config().Awards.at(0).AwardId == run.AwardId);
        CHECK(run.Game.Claimed == std::set<std::uint32_t>{run.AwardId});
    }
}

TEST_CASE("Holiday: levels that change while they are played")
{
    struct Case
    {
        std::string_view Name;
        int Won;
        std::string_view NewLevels;
        std::string_view Progress;
        holidays::LevelsMode Mode = {};
    };
    const Case cases[] = {
        {"more of them", 1, "1 2! 3 4! 5 6!", "level 2 0.5"},
        {"another one in the place of the current one", 1, "1 7! 3 4!", "level 7 0.0"},
        {"as many as are won", 2, "1 2!", "won"},
        {"fewer than are won", 3, "1!", "won"},
        {"the current one is the last now", 2, "1 2 3!", "level 3 0.5"},
        {"won before", 4, "1 2 3 4 5 6!", "won"},
        {"of another kind", 1, "1 8!", "level 2 0.5", LevelsMode::AnyLevel},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        HolidayRun run;
        run.BeginAndLoad();
        run.Event()->SetEventScreenShown();
        run.Win(c.Won);
        if (c.Won < 4) run.Event()->SetCurrentLevel(c.Won, 0.5f);
        run.SetLevels(c.NewLevels, c.Mode);
        run.Game.BeginSession();
        run.Host.Run(3);
        REQUIRE(run.Event()->Packages.PrepareScreen());
        CHECK(run.Progress() == c.Progress);
        CHECK(run.Game.Claimed.contains(run.AwardId) == (c.Progress == "won"));
    }
}

TEST_CASE("Holiday: before the first visit the first level may become another one")
{
    HolidayRun run;
    run.BeginAndLoad();
    REQUIRE(run.Event()->CurrentLevelIndex() == 0);
    run.SetLevels("7 8!");
    run.Game.BeginSession();
    run.Host.Run(3);
    REQUIRE(run.Event()->Packages.PrepareScreen());
    run.Event()->RequestLevel(run.Host.Make("PlayButton"));
    run.Controller->PublicApi.Levels.EventLevelCompleted(run.Game.Requested, 60);
    CHECK(run.Progress() == "level 8 0.0");
}

TEST_CASE("Holiday: a newer picture that is of no use doesn't take the last one's place")
{
    HolidayRun run;
    run.BeginAndLoad();
    REQUIRE(run.Event()->Packages.PrepareScreen());
    for (const std::string& content :
        {std::string("nonsense"), engine::ReadAsset("packages/kite_day_banner.bundle")})
    {
        run.SetPackage(EventPackageType::Resources, content);
        run.Game.BeginSession();
        run.Host.Run(3);
        run.BeginAndLoad();
        CHECK(run.Event()->Packages.PrepareScreen());
    }
}

TEST_CASE("Holiday: a player who waits hurries all that is needed")
{
    HolidayRun run;
    run.All.Server.SetFault("/events/api/v2/coord", {services::Fault::Kind::Status, 500});
    run.BeginAndLoad();
    run.All.Server.SetFault("/events/api/v2/coord", {});
    run.Host.Run(3);
    CHECK_FALSE(run.Event()->Packages.PrepareScreen()); // the list of mirrors waits for its next attempt
    const auto waiting = run.Event()->Packages.ResourcesLoaded().Subscribe([](auto) {});
    run.Event()->Packages.DownloadResources();
    run.Host.Run(3);
    CHECK(run.Event()->Packages.PrepareScreen());
}

TEST_CASE("Holiday: any game of the right kind counts for a holiday that takes any")
{
    HolidayRun run;
    run.SetLevels("1 2!", LevelsMode::AnyLevel);
    run.BeginAndLoad();
    const auto& levels = run.Controller->PublicApi.Levels;
    levels.AnyLevelCompleted({"12", 2, -1});
    levels.AnyLevelLose({"12", 3, -1});
    levels.EventLevelCompleted({run.Event()->Key()}, 60);
    CHECK(run.Progress() == "level 1 0.0");
    levels.AnyLevelCompleted({"12", 3, -1});
    CHECK(run.Progress() == "level 2 0.0");
    levels.AnyLevelCompleted({"13", 3, -1});
    CHECK(run.Progress() == "won");
}

TEST_CASE("Holiday: a holiday that takes any game can be won, also when levels have gone unseen")
{
    HolidayRun run;
    run.SetLevels("1 2! 3 4!", LevelsMode::AnyLevel);
    run.BeginAndLoad();
    run.Win(3);
    run.SetLevels("1 2!", LevelsMode::AnyLevel);
    run.Game.BeginSession();
    run.Host.Run(3);
    REQUIRE(run.Event()->Packages.PrepareScreen());
    CHECK(run.Progress() == "won");
}

TEST_CASE("Holiday: the game reads files of the holiday's levels")
{
    HolidayRun run;
    run.BeginAndLoad();
    const auto text = [&](std::string_view file)
    { return run.Controller->PublicApi.Levels.GetStringFromLevelPack(run.Event()->Key(), file); };
    CHECK(text(Constants::BalanceName).value().find("kite_bunting") != std::string::npos);
    CHECK(text("another") == "");

    run.Config.Receive({{"events_core_enabled", 0}});
    const auto event = run.Event()->Key();
    run.Begin();
    CHECK_FALSE(run.Controller->PublicApi.Levels.GetStringFromLevelPack(event, Constants::BalanceName));
}

TEST_CASE("Holiday: files and levels without content are told by their names")
{
    HolidayRun run;
    run.SetLevels(EventBalance());
    run.BeginAndLoad();
    const auto hasTold = [&](std::string_view what)
    {
        return std::ranges::any_of(
            run.Host.TakeTexts(), [&](const auto& text) { return text.find(what) != text.npos; });
    };
    CHECK(hasTold(R"("object":"balance","message":"event_id:5 error:segments_null")"));

    run.End();
    const auto folder = core::ApplicationUtils::OpsSaveDirectory() / Constants::ModuleDirectory;
    REQUIRE_FALSE(run.Files->Write(folder / "events/5", {}));
    run.Begin();
    CHECK(hasTold(R"("reason":"no_data","object":"Vellmont.Event.Preparation.EventPersistantData",)"
                  R"("message":"data bytes are empty")"));
}

TEST_CASE("Holiday: reminders of a week's holiday")
{
    struct Case
    {
        std::string_view Name;
        DateTime::Fields Now;
        DateTime::Fields Start;
        double Days;
        std::string_view Reminders;
    };
    const Case cases[] = {
        {"early on the first day", {2026, 3, 2, 6, 10}, {2026, 3, 2}, 7,
            "2. 08:30 start_, 8. 17:58 1dayleft_, 3. 17:58 day_2_, 5. 17:58 3daysleft_"},
        {"in the afternoon", {2026, 3, 2, 14, 20}, {2026, 3, 2}, 7,
            "2. 15:20 start_, 8. 17:58 1dayleft_, 3. 17:58 day_2_, 5. 17:58 3daysleft_"},
        {"too late for that day", {2026, 3, 2, 19, 59}, {2026, 3, 2}, 7,
            "8. 17:58 1dayleft_, 3. 17:58 day_2_, 5. 17:58 3daysleft_"},
        {"the hour after is tomorrow", {2026, 3, 2, 23, 30}, {2026, 3, 2}, 1.9, "3. 17:58 1dayleft_"},
        {"ends just after the reminder's time", {2026, 3, 4, 12}, {2026, 3, 1, 18}, 7,
            "8. 17:58 1dayleft_, 5. 17:58 3daysleft_"},
        {"of the last days, the second counts more", {2026, 3, 1, 22}, {2026, 3, 1, 10}, 5,
            "5. 17:58 1dayleft_, 2. 17:58 day_2_"},
        {"on its last evening", {2026, 3, 8, 20}, {2026, 3, 2}, 7, ""},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        HolidayRun run(*DateTime::From(c.Start), c.Days);
        run.Host.Time.SetUtcNow(*DateTime::From(c.Now, engine::DateTimeKind::Utc));
        run.BeginAndLoad();
        const auto reminders = [&]
        {
            std::vector<std::string> texts;
            for (const auto& reminder : run.Controller->PublicApi.Events.GetNotifications())
            {
                const auto time = core::FromUnixTimestamp(reminder.TimeUnixSec).Calendar();
                texts.push_back(fmt::format("{}. {:02}:{:02} {}", time.Day, time.Hour, time.Minute,
                    reminder.NotificationId.substr(std::string_view("holiday_notiffication_").size())));
            }
            return fmt::format("{}", fmt::join(texts, ", "));
        };
        CHECK(reminders() == c.Reminders);
        run.Win(4);
        CHECK(reminders() == "");
    }
}

TEST_CASE("Holiday: who leaves again and again is told once that it has begun")
{
    const DateTime start = *DateTime::From({2026, 3, 2}, engine::DateTimeKind::Utc);
    constexpr double Days = 6; // another of its reminders is due on the first evening
    HolidayRun run(start, Days);
    run.Host.Time.SetUtcNow(start);
    run.BeginAndLoad();
    const auto at = [&](int hour, int minute)
    { run.Host.Time.SetUtcNow(start.AddSeconds(hour * 3600 + minute * 60)); };
    const auto plannedForToday = [&]
    {
        std::string planned;
        for (const auto& reminder : run.Controller->PublicApi.Events.GetNotifications())
            if (const auto time = core::FromUnixTimestamp(reminder.TimeUnixSec); time < start.AddDays(1))
                planned += fmt::format("{:02}:{:02} ", time.Calendar().Hour, time.Calendar().Minute);
        return planned;
    };
    at(10, 0);
    CHECK(plannedForToday() == "11:00 ");
    at(10, 30);
    run.Game.BeginSession();
    CHECK(plannedForToday() == "11:30 "); // the first one hasn't come
    at(11, 0);
    run.Game.BeginSession();
    at(12, 0);
    CHECK(plannedForToday() == "13:00 "); // nor the second one: its time was over in the game
    at(14, 0);
    run.Game.BeginSession();
    CHECK(plannedForToday() == "");
    run.BeginAndLoad();
    at(15, 0);
    CHECK(plannedForToday() == "");
}

TEST_CASE("Holiday: a clock that is set back or ahead costs no progress")
{
    HolidayRun run;
    run.BeginAndLoad();
    run.Win(1);
    const DateTime now = run.Host.Time.UtcNow();
    for (const double days : {-30, 0, 6, -1})
    {
        CAPTURE(days);
        run.Host.Time.SetUtcNow(now.AddDays(days));
        run.Game.BeginSession();
        run.Host.Run(1);
        CHECK(run.Progress() == "level 2 0.0");
        run.BeginAndLoad();
        CHECK(run.Progress() == "level 2 0.0");
    }
    run.Host.Time.SetUtcNow(now.AddDays(8));
    run.BeginAndLoad();
    CHECK(run.Event()->State() == HolidayState::Finished);
    run.Host.Time.SetUtcNow(now.AddDays(10));
    run.BeginAndLoad();
    CHECK(run.Progress() == "over");
}

} // namespace modules::holidays
