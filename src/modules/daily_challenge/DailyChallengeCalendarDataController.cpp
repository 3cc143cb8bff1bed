#include "modules/daily_challenge/DailyChallengeCalendarDataController.h"

#include "core/extensions/DateTimeExt.h"

namespace modules::daily_challenge
{

DailyChallengeCalendarDataController::DailyChallengeCalendarDataController(
    DailyChallengeDataController& data, engine::EventSource<>& dateChanged, int firstDayOfWeek)
    : m_data(data), m_firstDayOfWeek(firstDayOfWeek)
{
    RebuildAll();
    m_subscriptions.Listen(data.LevelComplete,
        [this](engine::DateTime date, float progress)
        {
            m_currentLevelDate = date;
            m_isLevelCompleted = IsComplete(progress);
        });
    m_subscriptions.Listen(data.ProgressChanged,
        [this](const DailyChallengeMonthData&, engine::DateTime date)
        {
            UpdateCurrentMonth(date);
            UpdateSelectedMonth(date);
            CalendarDataChanged.Raise();
        });
    m_subscriptions.Listen(data.UpdateAwardState,
        [this](const DailyChallengeMonthData&, engine::DateTime date) { UpdateCurrentMonth(date); });
    const auto rebuild = [this]
    {
        RebuildAll();
        CalendarDataChanged.Raise();
    };
    m_subscriptions.Listen(dateChanged, rebuild);
    m_subscriptions.Listen(data.MigrationCompleted, rebuild);
}

void DailyChallengeCalendarDataController::RebuildAll()
{
    m_months.clear();
    const engine::DateTime today = Today();
    constexpr int MostMonths = 50 * 12; // with more of them the clock is wrong
    const int before = std::min(MonthDifference(today, m_data.FirstMonthData()), MostMonths);
    for (int month = -before; month <= 0; ++month)
        UpdateCurrentMonth(core::AddMonths(FirstDayOfMonth(today), month));
    UpdateSelectedMonth(today);
}

void DailyChallengeCalendarDataController::UpdateCurrentMonth(engine::DateTime date)
{
    const DailyChallengeMonthData& stored = m_data.GetProgressForMonth(date);
    const engine::DateTime firstDay = FirstDayOfMonth(date), today = Today();
    const bool isRunning = MonthDifference(firstDay, today) == 0;
    const int passedDays = today.Calendar().Day;

    int index = IndexOf(date);
    if (index < 0)
    {
        index = int(m_months.size());
        m_months.push_back({stored.Key, firstDay});
    }
    DailyChallengeCalendarMonthData& month = m_months[std::size_t(index)];
    month.Days = DaysOf(firstDay, stored);
    month.IsAwardReceived = stored.IsAwardReceived;
    month.IsCompletedMonth = stored.IsCompletedMonth;
    month.IsCompletedAllAvailableDays =
        stored.IsCompletedMonth || (isRunning && stored.CompletedDays(passedDays) == passedDays);
}

std::vector<DailyChallengeCalendarDayData> DailyChallengeCalendarDataController::DaysOf(
    engine::DateTime firstDay, const DailyChallengeMonthData& stored) const
{
    std::vector<DailyChallengeCalendarDayData> days(
        std::size_t((firstDay.DayOfWeek() - m_firstDayOfWeek + 7) % 7));
    for (int day = 1; day <= stored.Count(); ++day)
    {
        const engine::DateTime date = firstDay.AddDays(day - 1);
        const bool isJustWon = m_isLevelCompleted && date == m_currentLevelDate.Date();
        days.push_back({date, stored.ProgressOf(day), DailyChallengeDayState::Day, isJustWon});
    }
    return days;
}

void DailyChallengeCalendarDataController::UpdateSelectedMonth(engine::DateTime date)
{
    FindMonthsForAnimation();
    m_openingMonthIndex = IndexOf(m_isLevelCompleted ? m_currentLevelDate : date);
}

void DailyChallengeCalendarDataController::FindMonthsForAnimation()
{
    m_monthIndicesForAnimation.clear();
    for (int i = 0; i < int(m_months.size()); ++i)
    {
        const DailyChallengeCalendarMonthData& month = m_months[std::size_t(i)];
        if (month.IsCompletedMonth && !month.IsAwardReceived) m_monthIndicesForAnimation.push_back(i);
    }
}

int DailyChallengeCalendarDataController::IndexOf(engine::DateTime date) const
{
    const auto found =
        std::ranges::find(m_months, ToDateStringBackend(date), &DailyChallengeCalendarMonthData::DateKey);
    return found == m_months.end() ? -1 : int(found - m_months.begin());
}

std::optional<engine::DateTime> DailyChallengeCalendarDataController::TakeWonDay()
{
    const engine::DateTime day = std::exchange(m_currentLevelDate, {});
    return std::exchange(m_isLevelCompleted, false) ? std::optional(day) : std::nullopt;
}

void DailyChallengeCalendarDataController::ShowWonDay()
{
    for (DailyChallengeCalendarMonthData& month : m_months)
        for (DailyChallengeCalendarDayData& day : month.Days)
            day.IgnoreProgressForAnimation = false;
}

void DailyChallengeCalendarDataController::ResetCalendarSelectedMonth()
{
    TakeWonDay();
    ShowWonDay();

    FindMonthsForAnimation();
    const auto open = std::find_if(m_months.rbegin(), m_months.rend(),
        [](const DailyChallengeCalendarMonthData& month) { return !month.IsCompletedAllAvailableDays; });
    m_openingMonthIndex =
        int(open == m_months.rend() ? m_months.size() : std::size_t(m_months.rend() - open)) - 1;
}

void DailyChallengeCalendarDataController::SetCalendarSelectedMonth(engine::DateTime date)
{
    m_isLevelCompleted = false;
    m_monthIndicesForAnimation.clear();
    const int index = IndexOf(date);
    m_openingMonthIndex = index < 0 ? int(m_months.size()) - 1 : index;
}

} // namespace modules::daily_challenge
