#pragma once

#include "native_bridge/IConfigController.h"
#include "persistence/records/Fields.h"

#include <vector>

namespace modules::rateus
{

enum class RateUsMode
{
    Native = 0, ///< the phone's own dialog
    CustomRate = 1,
    FilteredRate = 2,
    FilteredRateForFirstPlacement = 3,
    FilteredRateFromSecondPlacement = 4,
};

/// What follows the answer of few stars.
enum class RateUsNoButtonMode
{
    Default = 0,
    OpenZendesk = 1,
    OpenFeedbackPopup = 2,
};

/// When the question comes, and how. A limit below 0, or no days, is none.
struct RateUsConfig
{
    bool IsEnabled = true;
    /// After so many wins the first questions are due, then another one after each interval.
    std::vector<int> Impressions;
    int Interval = 0;
    /// Levels before the last, whose failures are added up.
    int PrevLevelCounted = 0;
    int ActualLevelError = 0;
    int PrevLevelError = 0;
    int DaysAfterRate = 0;
    int DaysAfterCrash = 0;
    int DaysAfterAnr = 0;
    RateUsMode Mode = RateUsMode::Native;
    RateUsNoButtonMode NoButtonMode = RateUsNoButtonMode::Default;

    using Fields = std::tuple<persistence::Member<&RateUsConfig::IsEnabled>,
        persistence::Member<&RateUsConfig::Impressions>, persistence::Member<&RateUsConfig::Interval>,
        persistence::Member<&RateUsConfig::PrevLevelCounted>,
        persistence::Member<&RateUsConfig::ActualLevelError>,
        persistence::Member<&RateUsConfig::PrevLevelError>, persistence::Member<&RateUsConfig::DaysAfterRate>,
        persistence::Member<&RateUsConfig::DaysAfterCrash>, persistence::Member<&RateUsConfig::DaysAfterAnr>,
        persistence::Member<&RateUsConfig::Mode>, persistence::Member<&RateUsConfig::NoButtonMode>>;

    /// That of `settings/rate_us.json`.
    static RateUsConfig Load();
    /// With what the maker has changed.
    RateUsConfig With(const native_bridge::IConfigController& remote) const;
};

} // namespace modules::rateus
