#pragma once

#include "persistence/records/Fields.h"

namespace modules::daily_challenge
{

struct DailyChallengeSettings
{
    /// By which the service knows this program.
    std::uint32_t AppId = 332244;

    /// A new player's calendar begins so many months earlier...
    std::int32_t MonthBeforeInstallDate = 3;
    /// ...or with the fixed month below, whenever the player came.
    bool UseStaticData = false;
    std::int32_t InstallDateYear = 2021;
    std::int32_t InstallDateMonth = 1;

    // In seconds: for the list of mirrors, for the date, and for months and their packages.
    std::int32_t RequestTimeoutConfigs = 15;
    std::int32_t RequestServerTimeTimeout = 5;
    std::int32_t RequestTimeoutContent = 60;

    /// All levels come with the program: no package is fetched or waited for.
    bool UseLocalQpx = false;

    using Fields = std::tuple<persistence::Member<&DailyChallengeSettings::AppId>,
        persistence::Member<&DailyChallengeSettings::MonthBeforeInstallDate>,
        persistence::Member<&DailyChallengeSettings::UseStaticData>,
        persistence::Member<&DailyChallengeSettings::InstallDateYear>,
        persistence::Member<&DailyChallengeSettings::InstallDateMonth>,
        persistence::Member<&DailyChallengeSettings::RequestTimeoutConfigs>,
        persistence::Member<&DailyChallengeSettings::RequestServerTimeTimeout>,
        persistence::Member<&DailyChallengeSettings::RequestTimeoutContent>,
        persistence::Member<&DailyChallengeSettings::UseLocalQpx>>;
};

/// Those of `settings/daily_challenge.json`.
DailyChallengeSettings LoadDailyChallengeSettings();

} // namespace modules::daily_challenge
