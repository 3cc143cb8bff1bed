/*
 * Declares one stored record of five counters, with a field table that ties each counter to its
 * number in the file.
 */
#pragma once

#include "persistence/records/Fields.h"

namespace profile
{

using persistence::Field;

/// Running numbers for analytics.
struct AnalyticsData
{
    std::int32_t TutorialNumber = 0;
    std::int32_t LevelNum = 0;
    std::int32_t GameNumberComplete = 0;
    std::int32_t MatchNumberComplete = 0;
    std::int32_t SettingsNumber = 0;

    static constexpr std::string_view FileName = "AnalyticsData";
    // If this id or ClassId changes, files saved before need an OlderFormOf beside the record to
    // stay readable.
    static constexpr std::uint16_t ContainerId = 6;
    static constexpr std::uint8_t ClassId = 10;
    // These numbers are stored: never reuse one.
    using Fields = std::tuple<Field<0, &AnalyticsData::TutorialNumber>, Field<1, &AnalyticsData::LevelNum>,
        Field<2, &AnalyticsData::GameNumberComplete>, Field<3, &AnalyticsData::MatchNumberComplete>,
        Field<4, &AnalyticsData::SettingsNumber>>;
};

} // namespace profile
