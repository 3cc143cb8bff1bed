#pragma once

#include "platform/Bytes.h"

#include <filesystem>
#include <optional>
#include <vector>

namespace bindings
{

/// Which level is played on a day of the month.
struct DailyChallengeLevelData
{
    std::int32_t Day = 0;
    std::int32_t LevelId = 0;

    bool operator==(const DailyChallengeLevelData&) const = default;
};

namespace DailyChallengeLevelsParser
{

/// What is wrong is reported under the file's name. A bad row is left out; what is no list of a month gives
/// none.
std::optional<std::vector<DailyChallengeLevelData>> Parse(
    const std::filesystem::path& name, platform::BytesView package);

} // namespace DailyChallengeLevelsParser

} // namespace bindings
