#include "table/results/DoubleDiceStatistics.h"

#include "engine/Type.h"

namespace table
{

DoubleDiceStatistics DoubleDiceStatistics::Of(profile::UserProfileManager& profile)
{
    return {profile.RoundSettings.UserDoubleDiceCount, profile.RoundSettings.OpponentDoubleDiceCount,
        profile.ControlledRandomSettings.UserDoubleDiceCount,
        profile.ControlledRandomSettings.OpponentDoubleDiceCount};
}

void DoubleDiceStatisticsWidget::Show(const DoubleDiceStatistics& statistics)
{
    const int counts[] = {statistics.LastMatchUser, statistics.LastMatchOpponent, statistics.AllTimeUser,
        statistics.AllTimeOpponent};
    for (std::size_t i = 0; i < m_counters.size(); ++i)
        m_counters[i]->SetText(fmt::to_string(counts[i]));
}

} // namespace table

template struct engine::Registered<table::DoubleDiceStatisticsWidget>;
