#pragma once

#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/packages/DailyChallengeResourceManager.h"

namespace modules::daily_challenge
{

/// The pictures of the months' cups. Both of the running month's are fetched ahead of time.
class DailyChallengeCupsProvider
{
public:
    DailyChallengeCupsProvider(DailyChallengeResourceManager& resources, awards::AwardsManager& awards);

    /// Calls back once, with null when there is no picture to be had now; perhaps inside the call.
    void LoadCupSprite(engine::DateTime month, awards::AwardResourceType type,
        std::function<void(const awards::AwardPicture&)> callback) const;
    /// While it is false, only a newer list of months can bring the cup's picture
    /// (`DailyChallengeResourceManager::OnContentUpdated`); then a newer catalogue or a better network.
    bool HasCup(engine::DateTime month) const { return CupOf(ToDateStringBackend(month)) != 0; }
    /// The large one, ahead of time. By the month's key.
    void CacheHResCupForMonth(const std::string& month) const;

    /// `CatalogUpdated` tells what has come of it.
    void UpdateAwardsCatalog() const { m_awards.Catalog.UpdateAwardsCatalog(); }
    /// True when the awards' catalogue is up to date.
    engine::EventSource<bool>& CatalogUpdated() const { return m_awards.Catalog.OnUpdated; }

private:
    /// 0 for a month without a cup.
    std::uint32_t CupOf(const std::string& month) const;
    void CacheCupsForCurrentMonth() const;

    DailyChallengeResourceManager& m_resources;
    awards::AwardsManager& m_awards;
    std::array<engine::Subscription, 2> m_subscriptions;
};

} // namespace modules::daily_challenge
