#pragma once

#include "localization/components/LocalizedSdfComponent.h"

namespace modules::tournaments
{

/// What the current tournament is called: its package says it.
inline constexpr const char* TournamentTitleKey = "tournaments_title";

class TournamentsTitle final : public localization::LocalizedSdfComponent
{
protected:
    void OnLanguageChange() override;
};

} // namespace modules::tournaments
