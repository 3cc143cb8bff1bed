#pragma once

#include "persistence/records/Collections.h"
#include "persistence/records/Fields.h"

#include <algorithm>

namespace game
{

/// When the strength of the computer follows the user's: after how many games, and which share of games won,
/// in percent, leaves it as it is.
struct AdaptiveBotConfig
{
    std::int32_t GamesToCalibrate = 2;
    std::int32_t WinRateMin = 40;
    std::int32_t WinRateMax = 70;
    std::int32_t StartDifficulty = 0;

    bool IsValid() const
    {
        return GamesToCalibrate > 0 && 0 <= WinRateMin && WinRateMin <= WinRateMax && WinRateMax <= 100 &&
               0 <= StartDifficulty && StartDifficulty <= 2;
    }

    static constexpr std::uint8_t ClassId = 3;
    using Fields = std::tuple<persistence::Field<1, &AdaptiveBotConfig::GamesToCalibrate>,
        persistence::Field<2, &AdaptiveBotConfig::WinRateMin>,
        persistence::Field<3, &AdaptiveBotConfig::WinRateMax>,
        persistence::Field<4, &AdaptiveBotConfig::StartDifficulty>>;
};

/// How many games have to be won before the user may choose each stronger opponent.
struct ManualBotConfig
{
    persistence::Array<std::int32_t> GamesToWin = {2, 10};

    bool IsValid() const
    {
        return GamesToWin.size() == 2 &&
               std::ranges::all_of(GamesToWin, [](std::int32_t games) { return games >= 1 && games <= 100; });
    }

    static constexpr std::uint8_t ClassId = 4;
    using Fields = std::tuple<persistence::Field<1, &ManualBotConfig::GamesToWin>>;
};

} // namespace game
