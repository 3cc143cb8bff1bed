#pragma once

#include "persistence/records/Fields.h"

#include <cstdint>

namespace game
{

/// When the doubling cube is offered and taken. All are leads in pips: positive when the side is ahead.
struct CubeConfig
{
    std::int32_t BotOfferMin = 15;
    std::int32_t BotOfferMax = 30;
    std::int32_t BotAcceptMin = -30;
    std::int32_t BotAcceptMax = -15;
    std::int32_t UserOffer = 1;
    std::int32_t BotAcceptLimit = 45; ///< behind, the computer declines when the user has fewer pips to go

    bool IsValid() const
    {
        const auto isLead = [](std::int32_t pips) { return pips >= -50 && pips <= 50; };
        return isLead(BotOfferMin) && isLead(BotOfferMax) && isLead(BotAcceptMin) && isLead(BotAcceptMax) &&
               isLead(UserOffer) && isLead(BotAcceptLimit) && BotOfferMin <= BotOfferMax &&
               BotAcceptMin <= BotAcceptMax;
    }

    static constexpr std::uint8_t ClassId = 2;
    using Fields = std::tuple<persistence::Field<1, &CubeConfig::BotOfferMin>,
        persistence::Field<2, &CubeConfig::BotOfferMax>, persistence::Field<3, &CubeConfig::BotAcceptMin>,
        persistence::Field<4, &CubeConfig::BotAcceptMax>, persistence::Field<5, &CubeConfig::UserOffer>,
        persistence::Field<6, &CubeConfig::BotAcceptLimit>>;
};

} // namespace game
