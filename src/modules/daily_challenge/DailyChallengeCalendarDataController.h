#pragma once

#include "engine/Subscriptions.h"
#include "modules/daily_challenge/DailyChallengeCalendarMonthData.h"
#include "modules/daily_challenge/DailyChallengeDataController.h"

namespace modules::daily_challenge
{

/// What the calendar shows: all months since the player's first one, oldest first, and which of them it opens
/// on.
class DailyChallengeCalendarDataController
{
public:
    /// `dateChanged` tells that a new day has begun. The week begins with `firstDayOfWeek`, 0 for Sunday.
    DailyChallengeCalendarDataController(
        DailyChallengeDataController& data, engine::EventSource<>& dateChanged, int firstDayOfWeek);

    const std::vector<DailyChallengeCalendarMonthData>& GetMonthsData() const { return m_months; }
    /// 0 for Sunday.
    int GetFirstDayOfWeek() const { return m_firstDayOfWeek; }
    /// -1 when there is no such month.
    int OpeningMonthIndex() const { return m_openingMonthIndex; }
    /// The player has turned to another month.
    void SetOpeningMonthIndex(int index) { m_openingMonthIndex = index; }

    /// The day that the last level has won. The caller lets its star fly; until `ShowWonDay` it looks open.
    std::optional<engine::DateTime> TakeWonDay();
    void ShowWonDay();
    /// The months that are won and whose cup the player hasn't seen yet.
    std::vector<int> TakeMonthsForAnimation() { return std::exchange(m_monthIndicesForAnimation, {}); }

    /// Forgets the last level, and opens on the latest month with something to play.
    void ResetCalendarSelectedMonth();
    void SetCalendarSelectedMonth(engine::DateTime date);

    engine::Event<DailyChallengeCalendarDataController> CalendarDataChanged;

private:
    void RebuildAll();
    void UpdateCurrentMonth(engine::DateTime date);
    std::vector<DailyChallengeCalendarDayData> DaysOf(
        engine::DateTime firstDay, const DailyChallengeMonthData& stored) const;
    void UpdateSelectedMonth(engine::DateTime date);
    void FindMonthsForAnimation();
    int IndexOf(engine::DateTime date) const;

    DailyChallengeDataController& m_data;
    int m_firstDayOfWeek;
    std::vector<DailyChallengeCalendarMonthData> m_months;
    std::vector<int> m_monthIndicesForAnimation;
    int m_openingMonthIndex = -1;
    bool m_isLevelCompleted = false;
    engine::DateTime m_currentLevelDate;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::daily_challenge
