#pragma once

#include "engine/DateTime.h"
#include "persistence/records/Fields.h"

namespace modules::awards
{

// What is known of the player's awards, and stored. The numbers are stored and sent.

enum class AwardType
{
    None = 0,
    Challenge = 1, ///< the cup of a month of the daily challenge, with its progress
    Event = 2,     ///< the medal of an event or a tournament
};

enum class AwardState
{
    None = 0,
    Hidden = 1,
    Locked = 2, ///< a cup that isn't won yet
    Wait = 3,
    Accepted = 4,
};

enum class AwardsTabType
{
    None = 0,
    Challenges = 1,
    Events = 2,
};

/// Flags: the tabs that the screen has.
enum class ActiveOptions
{
    None = 0,
    Challenges = 1,
    Events = 2,
};

/// Of a medal.
enum class MedalSubType : std::uint16_t
{
    None = 0,
    Gold = 100,
    Silver = 200,
    Bronze = 300,
    White = 400,
};

/// What more is known of a medal, by its key.
using AdditionalParams = persistence::Dictionary<std::uint16_t, std::uint32_t>;
constexpr std::uint16_t CrownTypeKey = 1; ///< a `MedalSubType`
constexpr std::uint16_t RankKey = 2;      ///< the player's place

struct AwardModel
{
    std::uint32_t AwardId = 0;
    AwardType Type = AwardType::None;
    AwardState State = AwardState::None;
    /// In seconds since 1970 on the device's own clock.
    std::uint64_t ReceivedTimestamp = 0;
    /// The player has seen it among the awards.
    bool IsWatched = false;
    /// The player's profile on the server lacks it still.
    bool IsSyncRequired = false;

    /// 1970 where the seconds name no date.
    engine::DateTime ReceivedDate() const;
    bool IsUnwatched() const { return State == AwardState::Accepted && !IsWatched; }

    using Fields = std::tuple<persistence::Field<1, &AwardModel::AwardId>,
        persistence::Field<2, &AwardModel::Type>, persistence::Field<3, &AwardModel::State>,
        persistence::Field<4, &AwardModel::ReceivedTimestamp>, persistence::Field<5, &AwardModel::IsWatched>,
        persistence::Field<6, &AwardModel::IsSyncRequired>>;
};

struct AwardChallengeModel : AwardModel
{
    std::int32_t RequiredValue = 0; ///< the days of the month
    std::int32_t CurrentValue = 0;

    static constexpr std::uint8_t ClassId = 20;
    using Fields = persistence::MoreFields<AwardModel::Fields,
        persistence::Field<7, &AwardChallengeModel::RequiredValue>,
        persistence::Field<8, &AwardChallengeModel::CurrentValue>>;
};

struct AwardEventModel : AwardModel
{
    awards::AdditionalParams AdditionalParams;

    static constexpr std::uint8_t ClassId = 21;
    using Fields = persistence::MoreFields<AwardModel::Fields,
        persistence::Field<7, &AwardEventModel::AdditionalParams>>;
};

} // namespace modules::awards
