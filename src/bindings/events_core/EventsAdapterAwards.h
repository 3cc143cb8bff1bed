#pragma once

#include "modules/awards/AwardsManager.h"
#include "modules/events_core/EventsAdapters.h"

namespace bindings
{

/// Events give medals, and show them small.
class EventsAdapterAwards final : public modules::events_core::IEventsAdapterAwards
{
public:
    explicit EventsAdapterAwards(modules::awards::AwardsManager& awards) : m_awards(awards) {}

    void CacheAward(std::uint32_t award) override { m_awards.CacheSprite(award, Thumbnail); }
    void ClaimAward(std::uint32_t award, bool isSyncRequired) override
    {
        m_awards.ClaimAward({award, modules::awards::AwardType::Event, isSyncRequired});
    }
    void GetAwardSprite(std::uint32_t award, std::function<void(Picture)> callback) override
    {
        m_awards.ProvideSprite(award, Thumbnail, std::move(callback));
    }

private:
    static constexpr auto Thumbnail = modules::awards::AwardResourceType::Thumbnail;

    modules::awards::AwardsManager& m_awards;
};

} // namespace bindings
