#pragma once

#include "engine/Event.h"
#include "modules/daily_challenge/DailyChallengeCommonData.h"
#include "modules/daily_challenge/DailyChallengeSettings.h"
#include "persistence/providers/IDataProvider.h"

namespace modules::daily_challenge
{

/// The player's progress on every day of every month met so far. Each change is stored at once, and a won day
/// is on the disk before `LevelComplete`.
class DailyChallengeDataController
{
public:
    DailyChallengeDataController(
        const DailyChallengeSettings& settings, persistence::IDataProvider& dataProvider);

    const DailyChallengeCommonData& Data() const { return m_commonData; }
    /// Some moment of the month that the calendar begins with. While the clock stands before it, the months
    /// are those of a player who comes now.
    engine::DateTime FirstMonthData() const;

    bool IsTutorialShown() const { return m_commonData.IsTutorialShown; }
    void SetTutorialShown(bool isShown);

    /// The next two make the month when it is new.
    float GetProgressForDay(engine::DateTime day);
    const DailyChallengeMonthData& GetProgressForMonth(engine::DateTime date);

    /// Nothing happens for a day to come and for one that is won already.
    void UpdateProgressForDay(engine::DateTime date, float progress);
    /// Takes the place of all that is stored: the game has brought it from an earlier version.
    void SetCommonDailyChallengeDataAfterMigration(const DailyChallengeCommonData& data);
    /// True when the packages of earlier versions are still to be taken over. Asked for once.
    bool TakeFileMigrationFor270();

    /// Whether the player has got the month's cup.
    void UpdateAwardStateForMonth(engine::DateTime date, bool isReceived);

    /// The first days of the months that are won.
    std::vector<engine::DateTime> GetCompletedMonthsDates() const;
    /// How many days are won, by the first day of each month.
    std::map<engine::DateTime, int> GetAllMonthProgress() const;
    /// How many days can still be won today.
    int GetAvailableDays() const;
    int GetCompletedDaysForMonth(engine::DateTime date) const;
    int GetCompletedCupsCount() const;

    /// Raised for each accepted progress, in this order; a day's progress comes with it.
    engine::Event<DailyChallengeDataController, engine::DateTime> CompletedMonth;
    engine::Event<DailyChallengeDataController, engine::DateTime, float> LevelComplete;
    engine::Event<DailyChallengeDataController, const DailyChallengeMonthData&, engine::DateTime>
        ProgressChanged;

    engine::Event<DailyChallengeDataController, const DailyChallengeMonthData&, engine::DateTime>
        UpdateAwardState;
    /// Everything may be different.
    engine::Event<DailyChallengeDataController> MigrationCompleted;

private:
    DailyChallengeMonthData& MonthOf(engine::DateTime date);
    void SaveData();

    DailyChallengeSettings m_settings;
    persistence::IDataProvider& m_dataProvider;
    DailyChallengeCommonData m_commonData;
    engine::DateTime m_firstMonth;
};

} // namespace modules::daily_challenge
