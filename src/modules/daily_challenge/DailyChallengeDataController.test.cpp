#include "modules/daily_challenge/TestProgress.h"

namespace modules::daily_challenge
{

namespace
{

constexpr const char* Key = "DailyChallenge_Data";

} // namespace

TEST_CASE_FIXTURE(TestProgress, "DailyChallengeDataController: which progress counts")
{
    struct Case
    {
        std::string_view Name;
        engine::DateTime Date;
        float Before, Reported, After;
        bool IsAccepted;
    };
    const Case cases[] = {
        {"more than all", Day(2026, 3, 1), 0, 1.7f, 1, true},
        {"less than nothing", Day(2026, 2, 2), 0.5f, -0.2f, 0, true},
        {"hardly any change", Day(2026, 2, 3), 0.5f, 0.5000005f, 0.5f, false},
        {"a won day", Day(2026, 2, 4), 1, 0.3f, 1, false},
        {"a day as good as won", Day(2026, 2, 5), 0.9999995f, 1, 0.9999995f, false},
        {"tomorrow", Day(2026, 3, 2), 0, 1, 0, false},
    };
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        Data.UpdateProgressForDay(c.Date, c.Before);
        std::string events;
        const auto level = Data.LevelComplete.Subscribe([&](engine::DateTime, float) { events += "level "; });
        const auto change = Data.ProgressChanged.Subscribe(
            [&](const DailyChallengeMonthData&, engine::DateTime) { events += "change"; });
        Data.UpdateProgressForDay(c.Date, c.Reported);
        CHECK(events == (c.IsAccepted ? "level change" : ""));
        CHECK(Data.GetProgressForDay(c.Date) == c.After);
    }
}

TEST_CASE_FIXTURE(TestProgress, "DailyChallengeDataController: a month is won once, with its last day")
{
    int completed = 0;
    const auto month = Data.CompletedMonth.Subscribe([&](engine::DateTime) { ++completed; });
    for (int day = 1; day <= 28; ++day)
    {
        CHECK(completed == 0);
        Data.UpdateProgressForDay(Day(2026, 2, day), 1);
    }
    Data.UpdateProgressForDay(Day(2026, 2, 28), 1);
    CHECK(completed == 1);
    CHECK(Data.GetCompletedMonthsDates() == std::vector{Day(2026, 2, 1)});

    Data.GetProgressForMonth(Day(2026, 1, 1));
    Data.GetProgressForMonth(Day(2026, 3, 1));
    CHECK(Data.GetAvailableDays() == 31 + 1);
    Data.UpdateAwardStateForMonth(Day(2026, 2, 1), true);

    const DailyChallengeDataController restarted({}, Provider);
    CHECK(restarted.GetCompletedCupsCount() == 1);
    CHECK(restarted.GetAllMonthProgress() ==
          std::map<engine::DateTime, int>{{Day(2026, 1, 1), 0}, {Day(2026, 2, 1), 28}, {Day(2026, 3, 1), 0}});
}

TEST_CASE_FIXTURE(TestProgress, "DailyChallengeDataController: the stored record")
{
    CHECK_FALSE(Provider.HasKey(Key));
    CHECK(Data.FirstMonthData().Date() == Day(2025, 12, 1));

    SUBCASE("as it is written")
    {
        Data.UpdateProgressForDay(Day(2026, 2, 2), 0.5f);
        std::string zeros;
        for (int day = 3; day <= 28; ++day)
            zeros += ",0";
        const auto text = Provider.GetValue(Key, std::string());
        CHECK_MESSAGE(
            text.ends_with(R"("IsTutorialShown":false,"IsCompletedFileMigrationFor270":false,"Months":)"
                           R"({"2_2026":{"Key":"2_2026","IsAwardReceived":false,)"
                           R"("IsCompletedMonth":false,"_days":[0,0.5)" +
                           zeros + R"(],"Count":28}}})"),
            text);
    }
    SUBCASE("a month of the wrong length keeps its days")
    {
        Provider.SetValue(
            Key, std::string(R"({"FirstMonthRaw":"638396640000000000","Months":{"2_2026":{"Key":"2_2026",)"
                             R"("_days":[1,0.25],"Count":9}}})"));
        DailyChallengeDataController damaged({}, Provider);
        CHECK(damaged.FirstMonthData() == Day(2024, 1, 1));
        CHECK(damaged.GetProgressForMonth(Day(2026, 2, 9)).Count() == 28);
        CHECK(damaged.GetProgressForDay(Day(2026, 2, 2)) == 0.25f);
        CHECK(damaged.GetCompletedDaysForMonth(Day(2026, 2, 1)) == 1);
    }
}

TEST_CASE("DailyChallengeUtils: keys of months")
{
    CHECK(ToDateStringBackend(TestProgress::Day(2024, 3, 31)) == "3_2024");
    CHECK(FromDateStringBackend("3_2024") == TestProgress::Day(2024, 3, 1));
    for (const char* key : {"", "3-2024", "3_2024_1", "a_2024", "13_2024", "1_0"})
        CHECK_MESSAGE(!FromDateStringBackend(key), key);
}

} // namespace modules::daily_challenge
