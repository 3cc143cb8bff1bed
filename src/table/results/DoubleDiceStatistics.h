#pragma once

#include "engine/canvas/Text.h"
#include "profile/UserProfileManager.h"

namespace table
{

/// How many doublets each side has thrown, up to the end of the last game.
struct DoubleDiceStatistics
{
    int LastMatchUser = 0;
    int LastMatchOpponent = 0;
    int AllTimeUser = 0;
    int AllTimeOpponent = 0;

    /// When a game has ended, before its match may be forgotten.
    static void Take(profile::UserProfileManager& profile);
};

/// Shows them below the players, except in a daily challenge.
class DoubleDiceStatisticsWidget final : public engine::Component
{
public:
    static void Describe(auto& type) { type("Counters", &DoubleDiceStatisticsWidget::m_counters); }

    void Update();

private:
    static bool IsShown();

    /// In the order of the statistics.
    std::vector<engine::ObjectRef<engine::Text>> m_counters;
};

} // namespace table
