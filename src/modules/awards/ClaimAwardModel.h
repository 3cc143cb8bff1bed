#pragma once

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/awards/AwardModels.h"

namespace modules::awards
{

/// An award that the player has won: `{.AwardId = id, .Type = AwardType::Event}`.
struct ClaimAwardModel
{
    std::uint32_t AwardId = 0;
    AwardType Type = AwardType::None;
    /// The player's profile on the server gets it, too.
    bool IsSyncRequired = true;
    /// Of a medal: `{{CrownTypeKey, std::uint32_t(MedalSubType::Gold)}, {RankKey, 1}}`.
    awards::AdditionalParams AdditionalParams = {};
    std::uint64_t ReceivedTime = std::uint64_t(core::ToUnixTimestamp64(core::VTime::Now()));
    bool IsWatched = false;
};

/// How far the player is with a cup.
struct ChallengeAwardValueModel
{
    std::uint32_t AwardId = 0;
    std::int32_t CurrentValue = 0;
    std::int32_t RequiredValue = 0;
};

} // namespace modules::awards
