#pragma once

#include "modules/awards/AwardsCatalog.h"

#include <fmt/format.h>

namespace modules::awards
{

// Awards as versions before 2.0.0 stored them, in JSON.

struct LegacyAward
{
    std::string id;
    AwardType award_type = AwardType::None;
    AwardState state = AwardState::None;
    std::int64_t received_timestamp = 0; ///< the digits yyyyMMddHHmmss
    bool is_watched = false;
    std::uint32_t award_id = 0; ///< 0 as long as the server wasn't asked
    bool is_migrated = false;

    using Fields = std::tuple<persistence::Member<&LegacyAward::id>,
        persistence::Member<&LegacyAward::award_type>, persistence::Member<&LegacyAward::state>,
        persistence::Member<&LegacyAward::received_timestamp>, persistence::Member<&LegacyAward::is_watched>,
        persistence::Member<&LegacyAward::award_id>, persistence::Member<&LegacyAward::is_migrated>>;
};

struct AwardChallenge : LegacyAward
{
    std::int32_t RequiredValue = 0;
    std::int32_t CurrentValue = 0;
    std::int32_t Month = 0;
    std::int32_t Year = 0;

    /// "0321" for March 2021.
    static std::string IdOf(int year, int month) { return fmt::format("{:02}{:02}", month, year % 100); }

    using Fields =
        persistence::MoreFields<LegacyAward::Fields, persistence::Member<&AwardChallenge::RequiredValue>,
            persistence::Member<&AwardChallenge::CurrentValue>, persistence::Member<&AwardChallenge::Month>,
            persistence::Member<&AwardChallenge::Year>>;
};

/// The numbers of its enumerations mean nothing here any more; they are kept.
struct AwardEvent : LegacyAward
{
    bool IsPostcard = false;
    std::int64_t StartDateLong = 0;
    std::int64_t EndDateLong = 0;
    std::int32_t EventId = 0;
    std::int32_t FrameType = 0;
    std::int32_t EventState = 0;
    std::int32_t EventType = 0;

    using Fields = persistence::MoreFields<LegacyAward::Fields, persistence::Member<&AwardEvent::IsPostcard>,
        persistence::Member<&AwardEvent::StartDateLong>, persistence::Member<&AwardEvent::EndDateLong>,
        persistence::Member<&AwardEvent::EventId>, persistence::Member<&AwardEvent::FrameType>,
        persistence::Member<&AwardEvent::EventState>, persistence::Member<&AwardEvent::EventType>>;
};

struct AwardsManagerData
{
    static constexpr const char* Key = "AwardsManager.Data";

    std::string VersionStr;
    std::vector<AwardChallenge> MedalsChallenges;
    std::vector<AwardEvent> MedalsEvents;
    ActiveOptions Options = ActiveOptions::None;
    bool IsChallengesMigrated = false;
    bool IsEventsMigrated = false;
    std::int32_t TotalUnwatched = 0;
    bool IsMigratedTo200 = false;

    using Fields = std::tuple<persistence::Member<&AwardsManagerData::VersionStr>,
        persistence::Member<&AwardsManagerData::MedalsChallenges>,
        persistence::Member<&AwardsManagerData::MedalsEvents>,
        persistence::Member<&AwardsManagerData::Options>,
        persistence::Member<&AwardsManagerData::IsChallengesMigrated>,
        persistence::Member<&AwardsManagerData::IsEventsMigrated>,
        persistence::Member<&AwardsManagerData::TotalUnwatched>,
        persistence::Member<&AwardsManagerData::IsMigratedTo200>>;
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
