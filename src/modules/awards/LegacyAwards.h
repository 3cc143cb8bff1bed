#pragma once

#include "modules/awards/AwardsCatalog.h"

namespace modules::awards
{

// Awards as versions before 2.0.0 stored them, in JSON. Only read.

struct LegacyAward
{
    std::string id;
    AwardType award_type = AwardType::None;
    AwardState state = AwardState::None;
    std::int64_t received_timestamp = 0; ///< the digits yyyyMMddHHmmss
    bool is_watched = false;
    std::uint32_t award_id = 0; ///< 0 as long as the server wasn't asked

    using Fields =
        std::tuple<persistence::Member<&LegacyAward::id>, persistence::Member<&LegacyAward::award_type>,
            persistence::Member<&LegacyAward::state>, persistence::Member<&LegacyAward::received_timestamp>,
            persistence::Member<&LegacyAward::is_watched>, persistence::Member<&LegacyAward::award_id>>;
};

struct AwardChallenge : LegacyAward
{
    std::int32_t RequiredValue = 0;
    std::int32_t CurrentValue = 0;
    std::int32_t Month = 0;
    std::int32_t Year = 0;

    using Fields =
        persistence::MoreFields<LegacyAward::Fields, persistence::Member<&AwardChallenge::RequiredValue>,
            persistence::Member<&AwardChallenge::CurrentValue>, persistence::Member<&AwardChallenge::Month>,
            persistence::Member<&AwardChallenge::Year>>;
};

struct AwardsManagerData
{
    std::string VersionStr;
    std::vector<AwardChallenge> MedalsChallenges;
    std::vector<LegacyAward> MedalsEvents;

    using Fields = std::tuple<persistence::Member<&AwardsManagerData::VersionStr>,
        persistence::Member<&AwardsManagerData::MedalsChallenges>,
        persistence::Member<&AwardsManagerData::MedalsEvents>>;
};

// What the server is asked about them, and answers.

struct AwardsMigrationRequestModel
{
    Array<std::string> legacy_awards_ids;

    static constexpr std::uint16_t ContainerId = 6;
    static constexpr std::uint8_t ClassId = 12;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<Field<1, &AwardsMigrationRequestModel::legacy_awards_ids>>;
};

struct AwardsMigrationResponseAwardModel
{
    std::uint32_t award_id = 0;
    std::string legacy_award_id;

    static constexpr std::uint8_t ClassId = 13;
    using Fields = std::tuple<Field<1, &AwardsMigrationResponseAwardModel::award_id>,
        Field<2, &AwardsMigrationResponseAwardModel::legacy_award_id>>;
};

struct AwardsMigrationResponseModel
{
    Array<AwardsMigrationResponseAwardModel> awards;

    static constexpr std::uint16_t ContainerId = 7;
    static constexpr std::uint8_t ClassId = 14;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<Field<1, &AwardsMigrationResponseModel::awards>>;
};

} // namespace modules::awards
