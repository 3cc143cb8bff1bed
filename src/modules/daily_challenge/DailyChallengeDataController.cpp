#include "modules/daily_challenge/DailyChallengeDataController.h"

#include "core/VTime.h"
#include "core/extensions/BinaryDate.h"
#include "core/extensions/DateTimeExt.h"

namespace modules::daily_challenge
{

namespace
{

constexpr const char* DailyChallengeDataKey = "DailyChallenge_Data";

engine::DateTime FirstMonthFor(const DailyChallengeSettings& settings)
{
    if (!settings.UseStaticData) return core::AddMonths(core::VTime::Now(), -settings.MonthBeforeInstallDate);

    const auto fixed = engine::DateTime::From({settings.InstallDateYear, settings.InstallDateMonth, 1});
    return fixed && *fixed <= Today() ? *fixed : Today();
}

std::optional<engine::DateTime> FromRaw(const std::string& text)
{
    const auto number = persistence::ParseValue<std::int64_t>(text);
    return number ? core::FromBinaryDate(*number) : std::nullopt;
}

} // namespace

DailyChallengeDataController::DailyChallengeDataController(
    const DailyChallengeSettings& settings, persistence::IDataProvider& dataProvider)
    : m_settings(settings), m_dataProvider(dataProvider),
      m_commonData(dataProvider.GetValue(DailyChallengeDataKey, DailyChallengeCommonData()))
{
    if (const auto firstMonth = FromRaw(m_commonData.FirstMonthRaw))
    {
        m_firstMonth = *firstMonth;
        return;
    }

    m_firstMonth = FirstMonthFor(settings);
    m_commonData.FirstMonthRaw = std::to_string(core::ToBinaryDate(m_firstMonth));
    m_commonData.InstallDateRaw = std::to_string(core::ToBinaryDate(core::VTime::Now()));
}

engine::DateTime DailyChallengeDataController::FirstMonthData() const
{
    return m_firstMonth.Date() <= Today() ? m_firstMonth : FirstMonthFor(m_settings);
}

void DailyChallengeDataController::SetTutorialShown(bool isShown)
{
    m_commonData.IsTutorialShown = isShown;
    SaveData();
}

float DailyChallengeDataController::GetProgressForDay(engine::DateTime day)
{
    return MonthOf(day).ProgressOf(day.Calendar().Day);
}

const DailyChallengeMonthData& DailyChallengeDataController::GetProgressForMonth(engine::DateTime date)
{
    return MonthOf(date);
}

DailyChallengeMonthData& DailyChallengeDataController::MonthOf(engine::DateTime date)
{
    const std::string key = ToDateStringBackend(date);
    DailyChallengeMonthData& month = m_commonData.Months[key];
    const int days = DaysInMonth(date);
    if (month.Count() != days)
    {
        month.Key = key;
        month._days.resize(std::size_t(days)); // stored with the next change: there may be hundreds
    }
    return month;
}

void DailyChallengeDataController::UpdateProgressForDay(engine::DateTime date, float progress)
{
    constexpr float SmallestStep = 1e-6f;
    if (date.Date() > Today()) return;

    DailyChallengeMonthData& month = MonthOf(date);
    float& stored = month._days[std::size_t(date.Calendar().Day - 1)];
    const float accepted = std::clamp(progress, 0.f, 1.f);
    if (IsComplete(stored) || !(std::abs(accepted - stored) > SmallestStep)) return;

    stored = accepted;
    const bool isDayWon = IsComplete(accepted);
    const bool isMonthWon = isDayWon && !month.IsCompletedMonth &&
                            std::ranges::all_of(month._days, [](float day) { return day >= 1; });
    if (isMonthWon)
    {
        month.IsCompletedMonth = true;
        CompletedMonth.Raise(date);
    }
    SaveData();
    if (isDayWon) m_dataProvider.ForceSave(); // as the finished match is: else the day could be lost alone

    LevelComplete.Raise(date, accepted);
    ProgressChanged.Raise(MonthOf(date), date);
}

void DailyChallengeDataController::SetCommonDailyChallengeDataAfterMigration(
    const DailyChallengeCommonData& data)
{
    const std::string firstMonth = m_commonData.FirstMonthRaw;
    m_commonData = data;
    if (const auto migrated = FromRaw(data.FirstMonthRaw))
        m_firstMonth = *migrated;
    else
        m_commonData.FirstMonthRaw = firstMonth;
    SaveData();
    MigrationCompleted.Raise();
}

bool DailyChallengeDataController::TakeFileMigrationFor270()
{
    if (std::exchange(m_commonData.IsCompletedFileMigrationFor270, true)) return false;
    SaveData();
    return true;
}

void DailyChallengeDataController::UpdateAwardStateForMonth(engine::DateTime date, bool isReceived)
{
    MonthOf(date).IsAwardReceived = isReceived;
    SaveData();
    UpdateAwardState.Raise(MonthOf(date), date);
}

std::vector<engine::DateTime> DailyChallengeDataController::GetCompletedMonthsDates() const
{
    std::vector<engine::DateTime> dates;
    for (const auto& [key, month] : m_commonData.Months)
        if (const auto date = FromDateStringBackend(key); date && month.IsCompletedMonth)
            dates.push_back(*date);
    return dates;
}

std::map<engine::DateTime, int> DailyChallengeDataController::GetAllMonthProgress() const
{
    std::map<engine::DateTime, int> progress;
    for (const auto& [key, month] : m_commonData.Months)
        if (const auto date = FromDateStringBackend(key))
            progress[*date] = month.IsCompletedMonth ? month.Count() : month.CompletedDays();
    return progress;
}

int DailyChallengeDataController::GetAvailableDays() const
{
    const engine::DateTime today = Today();
    const std::string currentMonth = ToDateStringBackend(today);
    int available = 0;
    for (const auto& [key, month] : m_commonData.Months)
    {
        if (month.IsCompletedMonth) continue;

        const int days = key == currentMonth ? std::min(today.Calendar().Day, month.Count()) : month.Count();
        available += days - month.CompletedDays(days);
    }
    return available;
}

int DailyChallengeDataController::GetCompletedDaysForMonth(engine::DateTime date) const
{
    const auto* month = m_commonData.Months.Find(ToDateStringBackend(date));
    return month ? month->CompletedDays() : 0;
}

int DailyChallengeDataController::GetCompletedCupsCount() const
{
    return int(std::ranges::count_if(
        m_commonData.Months, [](const auto& entry) { return entry.second.IsAwardReceived; }));
}

void DailyChallengeDataController::SaveData()
{
    m_dataProvider.SetValue(DailyChallengeDataKey, m_commonData);
}

} // namespace modules::daily_challenge
