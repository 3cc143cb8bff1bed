#include "modules/tournaments/screen/TournamentsBannerView.h"

#include "core/VTime.h"
#include "engine/Type.h"
#include "localization/LocalizationController.h"
#include "localization/TextOf.h"

namespace modules::tournaments
{

void TournamentsBannerView::ShowTournament(const TournamentEvent& tournament)
{
    const bool isActive = tournament.State() == TournamentState::Active;
    m_active->SetActive(isActive);
    m_finished->SetActive(!isActive);
    m_badge->SetActive(isActive && tournament.HasNewPlace());
    if (!isActive)
    {
        m_points->SetText(localization::TextOf("tournaments_banner_results"));
        return;
    }
    m_timer->SetWords("tournaments_active_timer");
    m_timer->Start(core::VTime::Now().AddSeconds(double(tournament.SecondsLeft())), true);
    const auto* texts = localization::LocalizationControllerBase::Instance();
    const std::int64_t points = tournament.LocalTotalScore();
    m_points->SetText(localization::TextOf("tournaments_banner_score",
        texts ? texts->NumberFormatter().FormatNumber(points) : std::to_string(points)));
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsBannerView>;
template struct engine::Registered<modules::tournaments::TournamentsBannerRoundView>;
