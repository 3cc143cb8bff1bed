#pragma once

#include "modules/awards/AwardsCatalog.h"

namespace modules::awards
{

/// What a player has won, as devices hand it to each other: when, in seconds since 1970, by the award's id.
struct AwardsSyncData
{
    Dictionary<std::uint32_t, std::uint64_t> ChallengeAwardsDict;
    Dictionary<std::uint32_t, std::uint64_t> EventAwardsDict;

    static constexpr std::uint16_t ContainerId = 11;
    static constexpr std::uint8_t ClassId = 2;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<Field<1, &AwardsSyncData::ChallengeAwardsDict>,
        Field<2, &AwardsSyncData::EventAwardsDict>>;
};

} // namespace modules::awards
