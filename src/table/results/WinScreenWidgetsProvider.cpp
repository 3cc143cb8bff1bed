#include "table/results/WinScreenWidgetsProvider.h"

namespace table
{

using game::GameModeType;

WinScreenWidgetsProvider::WinScreenWidgetsProvider(
    const profile::ExtendedParams& params, GameModeType mode, const ITournamentsWrapper* tournaments)
    : m_params(params), m_mode(mode), m_tournaments(tournaments)
{
}

bool WinScreenWidgetsProvider::IsDoubletStatisticsWidgetActive() const
{
    return m_mode != GameModeType::DailyChallenge && m_params.IsDoubleDiceStatEnabled();
}

bool WinScreenWidgetsProvider::IsTournamentWidgetActive(bool isUserWon) const
{
    const bool isModule = m_mode == GameModeType::DailyChallenge || m_mode == GameModeType::LiveOps ||
                          m_mode == GameModeType::EventsCore;
    return m_tournaments && m_tournaments->HasActiveAndVisibleTournament() && (isUserWon || !isModule);
}

std::vector<std::string> WinScreenWidgetsProvider::GetWidgets(bool isUserWon) const
{
    std::vector<std::string> widgets;
    if (IsDoubletStatisticsWidgetActive()) widgets.push_back("table/doublets_widget");
    if (IsTournamentWidgetActive(isUserWon)) widgets.push_back(m_tournaments->WinScreenWidget());
    return widgets;
}

} // namespace table
