#pragma once

#include "modules/awards/AwardsManager.h"
#include "modules/common/IPlayerAwards.h"

namespace bindings
{

/// Modules give medals, and show them small.
class PlayerAwards final : public modules::common::IPlayerAwards
{
public:
    explicit PlayerAwards(modules::awards::AwardsManager& awards) : m_awards(awards) {}

    void CacheAward(std::uint32_t award) override { m_awards.CacheSprite(award, Thumbnail); }
    void ClaimAward(std::uint32_t award) override
    {
        m_awards.ClaimAward({.AwardId = award, .Type = modules::awards::AwardType::Event});
    }
    void GetAwardSprite(std::uint32_t award, std::function<void(const Picture&)> callback) override
    {
        m_awards.ProvideSprite(award, Thumbnail, std::move(callback));
    }

private:
    static constexpr auto Thumbnail = modules::awards::AwardResourceType::Thumbnail;

    modules::awards::AwardsManager& m_awards;
};

} // namespace bindings
