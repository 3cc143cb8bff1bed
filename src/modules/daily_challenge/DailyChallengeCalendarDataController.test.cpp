#include "modules/daily_challenge/DailyChallengeCalendarDataController.h"

#include "modules/daily_challenge/FirstDayOfWeek.h"
#include "modules/daily_challenge/TestProgress.h"

namespace modules::daily_challenge
{

namespace
{

struct DailyCalendar : TestProgress
{
    static engine::DateTime Day(int month, int day) { return TestProgress::Day(2026, month, day); }
    void WinFebruary()
    {
        for (int day = 1; day <= 28; ++day)
            Data.UpdateProgressForDay(Day(2, day), 1);
    }

    void BeginDay(int month, int day, int year = 2026)
    {
        Test.Time.SetUtcNow(
            engine::DateTime(TestProgress::Day(year, month, day).Ticks(), engine::DateTimeKind::Utc));
        DateChanged.Raise();
    }

    engine::Event<DailyCalendar> DateChanged;
    DailyChallengeCalendarDataController Calendar{Data, DateChanged, FirstDayOfWeek({"en", "gb"})};
};

} // namespace

TEST_CASE("FirstDayOfWeek: by country")
{
    const std::pair<localization::LocalizationLanguage, int> cases[] = {{{"en", "gb"}, 1}, {{"en", "us"}, 0},
        {{"ar", "us"}, 0}, {{"ar", "eg"}, 6}, {{"ar"}, 6}, {{"de"}, 1}, {{}, 0}};
    for (const auto& [language, day] : cases)
        CHECK_MESSAGE(FirstDayOfWeek(language) == day, language.ToText());
}

TEST_CASE_FIXTURE(DailyCalendar, "Daily calendar: months and their days")
{
    const auto& months = Calendar.GetMonthsData();
    REQUIRE(months.size() == 4);
    CHECK(months[0].DateKey == "12_2025");
    CHECK(Calendar.OpeningMonthIndex() == 3);

    const auto& march = months[3].Days;
    REQUIRE(march.size() == 6 + 31);
    CHECK(march[5].State == DailyChallengeDayState::Empty);
    CHECK(march[6].State == DailyChallengeDayState::Day);
    CHECK(march[6].Date == Day(3, 1));

    BeginDay(4, 1);
    CHECK(months.size() == 5);
    CHECK(Calendar.OpeningMonthIndex() == 4);
}

TEST_CASE_FIXTURE(DailyCalendar, "Daily calendar: ends with today's month, however wrong the clock")
{
    for (const int year : {2000, 2025, 2090, 9999})
    {
        CAPTURE(year);
        BeginDay(6, 15, year);
        const auto& months = Calendar.GetMonthsData();
        CHECK(months.back().DateKey == fmt::format("6_{}", year));
        CHECK(Calendar.OpeningMonthIndex() == int(months.size()) - 1);
    }
}

TEST_CASE_FIXTURE(DailyCalendar, "Daily calendar: shows the progress that an earlier version has left")
{
    DailyChallengeCommonData earlier = Data.Data();
    earlier.FirstMonthRaw = std::to_string(Day(2, 1).Ticks());
    earlier.Months["2_2026"]._days[4] = 1;
    Data.SetCommonDailyChallengeDataAfterMigration(earlier);
    const auto& months = Calendar.GetMonthsData();
    REQUIRE(months.size() == 2);
    CHECK(months[0].Days[6 + 4].Progress == 1);
}

TEST_CASE_FIXTURE(DailyCalendar, "Daily calendar: opens where the won day waits for its star")
{
    Data.UpdateProgressForDay(Day(3, 1), 1);
    CHECK(Calendar.GetMonthsData()[3].IsCompletedAllAvailableDays);
    CHECK_FALSE(Calendar.GetMonthsData()[3].IsCompletedMonth);

    WinFebruary();
    const auto& lastDay = Calendar.GetMonthsData()[2].Days.back();
    CHECK(Calendar.OpeningMonthIndex() == 2);
    CHECK(Calendar.TakeMonthsForAnimation() == std::vector{2});
    CHECK(lastDay.IgnoreProgressForAnimation);

    Calendar.ResetCalendarSelectedMonth();
    CHECK(Calendar.OpeningMonthIndex() == 1);
    CHECK_FALSE(lastDay.IgnoreProgressForAnimation);

    Data.UpdateAwardStateForMonth(Day(2, 1), true);
    Calendar.ResetCalendarSelectedMonth();
    CHECK(Calendar.TakeMonthsForAnimation().empty());
}

} // namespace modules::daily_challenge
