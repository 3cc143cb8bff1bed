#pragma once

#include "modules/awards/ClaimAwardModel.h"
#include "persistence/records/Edition.h"

namespace modules::awards
{

/// All that is stored of the player's awards, with the rules by which they change.
struct AwardsDataModel
{
    /// Of the data.
    std::string VersionStr;
    ActiveOptions Options = ActiveOptions::None;
    bool IsChallengesMigrated = false;
    bool IsEventsMigrated = false;
    bool IsDataMigratedFromLegacy = false;
    bool IsDataMigratedToAwardsApi = false;
    std::int32_t TotalUnwatched = 0;
    // Each id once, in the order in which they were won.
    std::vector<AwardChallengeModel> ChallengeModels;
    std::vector<AwardEventModel> EventModels;

    // Null when nothing has changed. What is answered is valid until the next change.

    /// A cup that is there stays as it is; a medal takes parameters when they are more than it has.
    AwardModel* Claim(const ClaimAwardModel& claimed);
    /// A cup that was won doesn't change any more. `isSeen`: the player needn't be told when it is won now.
    AwardModel* SetProgress(const ChallengeAwardValueModel& progress, bool isSeen = false);

    AwardChallengeModel* FindChallenge(std::uint32_t id);
    AwardEventModel* FindEvent(std::uint32_t id);

    static constexpr std::uint16_t ContainerId = 10;
    static constexpr std::uint8_t ClassId = 1;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<persistence::Field<1, &AwardsDataModel::VersionStr>,
        persistence::Field<2, &AwardsDataModel::Options>,
        persistence::Field<3, &AwardsDataModel::IsChallengesMigrated>,
        persistence::Field<4, &AwardsDataModel::IsEventsMigrated>,
        persistence::Field<5, &AwardsDataModel::IsDataMigratedFromLegacy>,
        persistence::Field<6, &AwardsDataModel::IsDataMigratedToAwardsApi>,
        persistence::Field<7, &AwardsDataModel::TotalUnwatched>,
        persistence::Field<8, &AwardsDataModel::ChallengeModels>,
        persistence::Field<9, &AwardsDataModel::EventModels>>;
};

} // namespace modules::awards
