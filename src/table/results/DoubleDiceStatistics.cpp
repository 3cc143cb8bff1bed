/*
 * Copies the counts of doubles from the profile into the host's state, from where the widget
 * writes them into its counters. Take has to run before Show, which displays whatever was copied
 * last and doesn't look at the profile itself.
 */
#include "table/results/DoubleDiceStatistics.h"

#include "engine/Host.h"
#include "engine/Type.h"
#include "localization/CounterText.h"
#include "profile/RoundSettings.h"
#include "profile/SmallSettings.h"

namespace table
{

void DoubleDiceStatistics::Take(profile::UserProfileManager& profile)
{
    engine::Host::Current().State<DoubleDiceStatistics>() = {profile.RoundSettings.UserDoubleDiceCount,
        profile.RoundSettings.OpponentDoubleDiceCount, profile.ControlledRandomSettings.UserDoubleDiceCount,
        profile.ControlledRandomSettings.OpponentDoubleDiceCount};
}

void DoubleDiceStatisticsWidgetController::Show()
{
    const auto& statistics = GetHost().State<DoubleDiceStatistics>();
    // In the order of m_counters, which may hold no more than these four, or the loop would read
    // past the end.
    const int counts[] = {statistics.LastMatchUser, statistics.LastMatchOpponent, statistics.AllTimeUser,
        statistics.AllTimeOpponent};
    for (std::size_t i = 0; i < m_counters.size(); ++i)
        m_counters[i]->SetText(localization::CounterText(counts[i], "win_screen_counter", 2));
    TellShown();
}

} // namespace table

template struct engine::Registered<table::DoubleDiceStatisticsWidgetController>;
