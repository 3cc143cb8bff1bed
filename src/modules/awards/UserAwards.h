#pragma once

#include "modules/awards/AwardsCatalog.h"

namespace modules::awards
{

// What the player's profile on the server holds. Times are seconds since 1970.

struct UserAwardsResponseAwardModel
{
    std::uint32_t id = 0;
    std::string type; ///< "dc" for a cup
    std::uint64_t obtained_at = 0;
    AdditionalParams additional_params;

    static constexpr std::uint8_t ClassId = 9;
    using Fields = std::tuple<Field<1, &UserAwardsResponseAwardModel::id>,
        Field<2, &UserAwardsResponseAwardModel::type>, Field<3, &UserAwardsResponseAwardModel::obtained_at>,
        Field<4, &UserAwardsResponseAwardModel::additional_params>>;
};

struct UserAwardsResponseModel
{
    Array<UserAwardsResponseAwardModel> awards;
    /// Whoever hands it back gets no answer while nothing has changed since.
    std::int64_t timestamp = 0;

    static constexpr std::uint16_t ContainerId = 3;
    static constexpr std::uint8_t ClassId = 6;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields =
        std::tuple<Field<1, &UserAwardsResponseModel::awards>, Field<2, &UserAwardsResponseModel::timestamp>>;
};

struct UserClaimedAwardModel
{
    std::uint32_t id = 0;
    std::uint64_t obtained_at = 0;
    AdditionalParams additional_params;

    bool operator==(const UserClaimedAwardModel&) const = default;

    static constexpr std::uint8_t ClassId = 11;
    using Fields = std::tuple<Field<1, &UserClaimedAwardModel::id>,
        Field<2, &UserClaimedAwardModel::obtained_at>, Field<3, &UserClaimedAwardModel::additional_params>>;
};

/// What is sent; the server answers with those that it has taken.
struct UserClaimedAwardsModel
{
    Array<UserClaimedAwardModel> awards;

    static constexpr std::uint16_t ContainerId = 4;
    static constexpr std::uint8_t ClassId = 7;
    static constexpr auto SerializedBy = persistence::Edition::First;
    using Fields = std::tuple<Field<1, &UserClaimedAwardsModel::awards>>;
};

} // namespace modules::awards
