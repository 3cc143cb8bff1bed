#include "modules/daily_challenge/DailyChallengeAwardsManager.h"

namespace modules::daily_challenge
{

namespace
{

awards::ClaimAwardModel ClaimOf(const DailyChallengeContent& content, const DailyChallengeMonthData& month)
{
    return {.AwardId = content.award_id,
        .Type = awards::AwardType::Challenge,
        .IsSyncRequired = month.IsCompletedMonth};
}

awards::ChallengeAwardValueModel ValuesOf(
    const DailyChallengeContent& content, const DailyChallengeMonthData& month)
{
    return {content.award_id, month.IsCompletedMonth ? month.Count() : month.CompletedDays(), month.Count()};
}

} // namespace

DailyChallengeAwardsManager::DailyChallengeAwardsManager(awards::AwardsManager& awards,
    DailyChallengeDataController& data, DailyChallengeResourceManager& resources)
    : m_awards(awards), m_data(data), m_resources(resources)
{
    m_subscriptions.Listen(resources.OnContentUpdated, [this] { AddAwardsToAwardModule(); });
    m_subscriptions.Listen(data.MigrationCompleted, [this] { AddAwardsToAwardModule(); });
    m_subscriptions.Listen(data.ProgressChanged,
        [this](const DailyChallengeMonthData& month, engine::DateTime) { OnMonthProgressChanged(month); });
    m_subscriptions.Listen(awards.OnShowChallengesAwardsRetry,
        [this]
        {
            if (m_resources.Content().empty()) m_resources.DownloadContent();
        });
}

void DailyChallengeAwardsManager::AddAwardsToAwardModule()
{
    std::vector<awards::ClaimAwardModel> claims;
    std::vector<awards::ChallengeAwardValueModel> values;
    for (const DailyChallengeContent& content : m_resources.Content())
    {
        const auto date = FromDateStringBackend(content.date);
        const auto* month = m_data.Data().Months.Find(content.date);
        const bool isStillToCome = date && MonthDifference(*date, Today()) > 0;
        if (content.award_id == 0 || !month || isStillToCome) continue;

        claims.push_back(ClaimOf(content, *month));
        values.push_back(ValuesOf(content, *month));
    }
    m_awards.ClaimAwards(claims);
    m_awards.SetChallengeAwardsValues(values);
}

void DailyChallengeAwardsManager::OnMonthProgressChanged(const DailyChallengeMonthData& month)
{
    const DailyChallengeContent* content = m_resources.GetContentByDate(month.Key);
    if (!content || content->award_id == 0) return;

    m_awards.ClaimAward(ClaimOf(*content, month));
    m_awards.SetChallengeAwardValues(ValuesOf(*content, month));
}

} // namespace modules::daily_challenge
