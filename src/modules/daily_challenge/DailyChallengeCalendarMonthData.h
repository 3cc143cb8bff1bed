#pragma once

#include "engine/DateTime.h"

#include <string>
#include <vector>

namespace modules::daily_challenge
{

enum class DailyChallengeDayState
{
    Empty, ///< fills the week before the first day
    Day,
};

struct DailyChallengeCalendarDayData
{
    engine::DateTime Date;
    float Progress = 0;
    DailyChallengeDayState State = DailyChallengeDayState::Empty;
    /// Just won: it looks open until its star has flown there.
    bool IgnoreProgressForAnimation = false;
};

/// A page of the calendar.
struct DailyChallengeCalendarMonthData
{
    std::string DateKey;
    engine::DateTime Month; ///< its first day
    std::vector<DailyChallengeCalendarDayData> Days;
    bool IsAwardReceived = false;
    bool IsCompletedMonth = false;
    /// Also true for the running month when nothing is left to play today.
    bool IsCompletedAllAvailableDays = false;
};

} // namespace modules::daily_challenge
