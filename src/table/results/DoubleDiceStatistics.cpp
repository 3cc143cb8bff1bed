#include "table/results/DoubleDiceStatistics.h"

#include "core/di/ProjectContext.h"
#include "engine/Host.h"
#include "engine/Type.h"
#include "game/GameModeController.h"
#include "localization/CounterText.h"

namespace table
{

void DoubleDiceStatistics::Take(profile::UserProfileManager& profile)
{
    engine::Host::Current().State<DoubleDiceStatistics>() = {profile.RoundSettings.UserDoubleDiceCount,
        profile.RoundSettings.OpponentDoubleDiceCount, profile.ControlledRandomSettings.UserDoubleDiceCount,
        profile.ControlledRandomSettings.OpponentDoubleDiceCount};
}

bool DoubleDiceStatisticsWidget::IsShown()
{
    const auto* mode = core::ProjectContext::GetInstance<game::GameModeController>();
    return core::ProjectContext::GetInstance<profile::ExtendedParams>()->IsDoubleDiceStatEnabled() &&
           !(mode && mode->GameModeType() == game::GameModeType::DailyChallenge);
}

void DoubleDiceStatisticsWidget::Update()
{
    Owner().SetActive(IsShown());
    const auto& statistics = GetHost().State<DoubleDiceStatistics>();
    const int counts[] = {statistics.LastMatchUser, statistics.LastMatchOpponent, statistics.AllTimeUser,
        statistics.AllTimeOpponent};
    for (std::size_t i = 0; i < m_counters.size(); ++i)
        m_counters[i]->SetText(localization::CounterText(counts[i], "win_screen_counter", 2));
}

} // namespace table

template struct engine::Registered<table::DoubleDiceStatisticsWidget>;
