#include "modules/tournaments/screen/TournamentsTitle.h"

#include "engine/Type.h"

namespace modules::tournaments
{

void TournamentsTitle::OnLanguageChange()
{
    if (const auto* texts = FindLocalizationController())
        TextField()->SetText(texts->GetValueByKey(TournamentTitleKey));
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsTitle>;
