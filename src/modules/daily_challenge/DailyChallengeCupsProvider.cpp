#include "modules/daily_challenge/DailyChallengeCupsProvider.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"

namespace modules::daily_challenge
{

using awards::AwardResourceType;

DailyChallengeCupsProvider::DailyChallengeCupsProvider(
    DailyChallengeResourceManager& resources, awards::AwardsManager& awards)
    : m_resources(resources), m_awards(awards),
      m_subscriptions{resources.OnContentUpdated.Subscribe([this] { CacheCupsForCurrentMonth(); }),
          CatalogUpdated().Subscribe([this](bool) { CacheCupsForCurrentMonth(); })}
{
}

void DailyChallengeCupsProvider::LoadCupSprite(engine::DateTime month, AwardResourceType type,
    std::function<void(const awards::AwardPicture&)> callback) const
{
    using Analytics = DailyChallengeAnalytics;
    const std::string key = ToDateStringBackend(month);
    if (!m_resources.ContentExists(key))
        Analytics::DailyChallengeError(Analytics::ErrorCode::NoExpectedData,
            std::to_string(month.Calendar().Month), Analytics::ErrorType::cup);

    const std::uint32_t cup = CupOf(key);
    if (cup == 0) return callback(nullptr);
    m_awards.ProvideSprite(cup, type, std::move(callback));
}

void DailyChallengeCupsProvider::CacheHResCupForMonth(const std::string& month) const
{
    if (const std::uint32_t cup = CupOf(month)) m_awards.CacheSprite(cup, AwardResourceType::Fullscreen);
}

std::uint32_t DailyChallengeCupsProvider::CupOf(const std::string& month) const
{
    const DailyChallengeContent* content = m_resources.GetContentByDate(month);
    return content ? content->award_id : 0;
}

void DailyChallengeCupsProvider::CacheCupsForCurrentMonth() const
{
    const std::uint32_t cup = CupOf(ToDateStringBackend(Today()));
    if (cup == 0) return;

    m_awards.CacheSprite(cup, AwardResourceType::Thumbnail);
    m_awards.CacheSprite(cup, AwardResourceType::Fullscreen);
}

} // namespace modules::daily_challenge
