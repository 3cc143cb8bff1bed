#pragma once

#include "modules/daily_challenge/DailyChallengeUtils.h"
#include "persistence/records/Fields.h"

namespace modules::daily_challenge
{

struct DailyChallengeMonthData
{
    std::string Key;
    bool IsAwardReceived = false;
    bool IsCompletedMonth = false;
    std::vector<float> _days; ///< the first one is day 1

    int Count() const { return int(_days.size()); }
    /// -1 for a day that the month doesn't have.
    float ProgressOf(int day) const { return day >= 1 && day <= Count() ? _days[std::size_t(day - 1)] : -1; }
    /// How many of the first days are won.
    int CompletedDays(int upToDay) const
    {
        return int(std::count_if(_days.begin(), _days.begin() + std::clamp(upToDay, 0, Count()), IsComplete));
    }
    int CompletedDays() const { return CompletedDays(Count()); }

    using Fields = std::tuple<persistence::Member<&DailyChallengeMonthData::Key>,
        persistence::Member<&DailyChallengeMonthData::IsAwardReceived>,
        persistence::Member<&DailyChallengeMonthData::IsCompletedMonth>,
        persistence::Member<&DailyChallengeMonthData::_days>,
        persistence::Member<&DailyChallengeMonthData::Count>>;
};

/// All that is stored of the player's progress. Dates are stored by `core::ToBinaryDate`.
struct DailyChallengeCommonData
{
    std::string InstallDateRaw;
    std::string FirstMonthRaw;
    bool IsTutorialShown = false;
    bool IsCompletedFileMigrationFor270 = false;
    persistence::Dictionary<std::string, DailyChallengeMonthData> Months;

    using Fields = std::tuple<persistence::Member<&DailyChallengeCommonData::InstallDateRaw>,
        persistence::Member<&DailyChallengeCommonData::FirstMonthRaw>,
        persistence::Member<&DailyChallengeCommonData::IsTutorialShown>,
        persistence::Member<&DailyChallengeCommonData::IsCompletedFileMigrationFor270>,
        persistence::Member<&DailyChallengeCommonData::Months>>;
};

} // namespace modules::daily_challenge
