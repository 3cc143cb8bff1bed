#pragma once

#include "engine/canvas/Text.h"
#include "profile/UserProfileManager.h"

namespace table
{

/// How many doublets each side has thrown.
struct DoubleDiceStatistics
{
    int LastMatchUser = 0;
    int LastMatchOpponent = 0;
    int AllTimeUser = 0;
    int AllTimeOpponent = 0;

    /// To be taken before the match is forgotten.
    static DoubleDiceStatistics Of(profile::UserProfileManager& profile);
};

/// Shows them below the players.
class DoubleDiceStatisticsWidget final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Counters", &DoubleDiceStatisticsWidget::m_counters); }

    void Show(const DoubleDiceStatistics& statistics);

private:
    /// In the order of the statistics.
    std::vector<engine::ObjectRef<engine::Text>> m_counters;
};

} // namespace table
