#pragma once

#include "game/GameModeController.h"
#include "profile/ExtendedParams.h"

namespace table
{

/// The tournaments, as the end of a match needs them.
class ITournamentsWrapper
{
public:
    virtual ~ITournamentsWrapper() = default;

    virtual bool HasActiveAndVisibleTournament() const = 0;
    /// The template of their widget.
    virtual std::string WinScreenWidget() const = 0;
};

/// Which widgets stand below the players at the end of a game of this kind.
class WinScreenWidgetsProvider
{
public:
    /// Without tournaments none is on.
    WinScreenWidgetsProvider(const profile::ExtendedParams& params, game::GameModeType mode,
        const ITournamentsWrapper* tournaments);

    bool IsDoubletStatisticsWidgetActive() const;
    bool IsTournamentWidgetActive(bool isUserWon) const;
    /// Their templates, from above.
    std::vector<std::string> GetWidgets(bool isUserWon) const;

private:
    const profile::ExtendedParams& m_params;
    game::GameModeType m_mode;
    const ITournamentsWrapper* m_tournaments;
};

} // namespace table
