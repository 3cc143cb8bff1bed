#pragma once

#include "engine/Subscriptions.h"
#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/packages/DailyChallengeResourceManager.h"

namespace modules::daily_challenge
{

/// Keeps a cup among the player's awards for each month so far, with the days that are won.
class DailyChallengeAwardsManager
{
public:
    DailyChallengeAwardsManager(awards::AwardsManager& awards, DailyChallengeDataController& data,
        DailyChallengeResourceManager& resources);

private:
    void AddAwardsToAwardModule();
    void OnMonthProgressChanged(const DailyChallengeMonthData& month);

    awards::AwardsManager& m_awards;
    const DailyChallengeDataController& m_data;
    DailyChallengeResourceManager& m_resources;
    engine::Subscriptions m_subscriptions;
};

} // namespace modules::daily_challenge
